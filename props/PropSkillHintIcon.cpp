#include "props/PropSkillHintIcon.h"

#include "engine/graphics/Camera.h"
#include "engine/ui/drawing/RawImage.h"
#include "player/PlayerManager.h"
#include "player/input/TouchControllerManager.h"
#include "ui/hud/ModelViewer.h"

REGISTER_COMPONENT(PropSkillHintIcon) {
    Field("look", &PropSkillHintIcon::look);
    Field("picture", &PropSkillHintIcon::picture);
}

// Not at its creation: the HUD is made before the scene's PlayerManager.
void PropSkillHintIcon::OnStart() {
    SkillHintIcon::OnStart();
    if (PlayerManager::instance)
        PlayerManager::instance->PlayerEvent.Add(this, &PropSkillHintIcon::OnPlayerEvent);
}

// This icon lies over the touch button. While the HUD is away, the button needs one of its own.
static void ShowOwnIconOfButton(bool show) {
    if (TouchControllerManager::instance) TouchControllerManager::instance->ShowPropButtonIcon(show);
}

void PropSkillHintIcon::OnEnable() { ShowOwnIconOfButton(false); }
void PropSkillHintIcon::OnDisable() { ShowOwnIconOfButton(true); }

void PropSkillHintIcon::OnPlayerEvent(PlayerEventType event, const std::any&, const std::any&) {
    if (event != PlayerEventType::GetBossItem && event != PlayerEventType::RemoveItemSkill) return;
    bool isCarried = event == PlayerEventType::GetBossItem;
    look->SetActive(isCarried);
    if (isCarried) {
        picture->camera = ModelViewer::Instance()->viewCamera;
        BreathAnimation();
    }
    if (Ref<TouchControllerManager> controls = TouchControllerManager::instance) {
        controls->ShowButton(TouchControllerManager::ButtonType::PropButton, isCarried);
    }
}
