#include "props/PropSkillHintIcon.h"

#include "player/PlayerManager.h"
#include "player/input/TouchControllerManager.h"

REGISTER_COMPONENT(PropSkillHintIcon) { Field("look", &PropSkillHintIcon::look); }

void PropSkillHintIcon::OnCreate() {
    if (PlayerManager::instance)
        PlayerManager::instance->PlayerEvent.Add(this, &PropSkillHintIcon::OnPlayerEvent);
}

void PropSkillHintIcon::OnPlayerEvent(PlayerEventType event, const std::any&, const std::any&) {
    if (event != PlayerEventType::GetBossItem && event != PlayerEventType::RemoveItemSkill) return;
    bool isCarried = event == PlayerEventType::GetBossItem;
    if (look) look->SetActive(isCarried);
    if (isCarried) BreathAnimation();
    if (Ref<TouchControllerManager> controls = TouchControllerManager::instance) {
        controls->ShowButton(TouchControllerManager::ButtonType::PropButton, isCarried);
    }
}
