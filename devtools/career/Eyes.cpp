#include "devtools/career/Eyes.h"

#include "core/save/CurrentPlot.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Scenes.h"
#include "engine/data/Format.h"
#include "engine/ui/controls/Control.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/framework/UIManager.h"

namespace Eyes {

Ref<BaseUIForm> TopForm() {
    Ref<BaseUIForm> form = UIManager::CurrentFocusPanel();
    return form && form->IsShow() ? form : nullptr;
}

bool CanUse(Ref<Control> control) { return control && control->IsRunning() && control->IsInteractable(); }

std::vector<Ref<Control>> UsableControls() {
    std::vector<Ref<Control>> controls =
        TopForm() ? TopForm()->object->GetAllBelow<Control>() : Scenes::FindAll<Control>();
    std::erase_if(controls, [](const Ref<Control>& control) { return !CanUse(control); });
    return controls;
}

Ref<Control> FindControl(const std::string& path) {
    for (const Ref<Control>& control : UsableControls()) {
        if (control->object->Path().ends_with("/" + path)) return control;
    }
    return nullptr;
}

// None while another one is on its way.
static Ref<SceneStartSetting> SettledScene() {
    return SceneSwitchManager::IsLoadingScene() ? nullptr : SceneStartSetting::instance;
}

bool IsAtTitle() { return SettledScene() && SettledScene()->sceneType == SceneType::HomeScene; }
bool IsInRestRoom() { return SettledScene() && SettledScene()->sceneType == SceneType::RestScene; }
bool IsInBattle() { return SettledScene() && SettledScene()->IsBattleScene(); }

bool IsFree() {
    return IsInRestRoom() && !TopForm() && !KorvaleSystem::IsShow() &&
           PlayerInputManager::PlayerActionEnabled();
}

const GamePlotData& Plot() { return CurrentPlot(); }
int Chapter() { return Plot().Chapter(); }

std::string Whereabouts() {
    std::string text = "in " + Scenes::ActiveName();
    if (HasCurrentPlot()) text += Format(", story index {0}", Plot().StoryPlotIndex());
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) {
        text += Format(", at {0:0.0} {1:0.0} {2:0.0}", player->Position().x, player->Position().y,
                       player->Position().z);
    }
    if (!PlayerInputManager::PlayerActionEnabled()) text += ", held";
    if (KorvaleSystem::IsShow()) text += ", in the app";
    if (TopForm()) text += ", before " + TopForm()->GetType().Name();
    text += ". Controls:";
    for (const Ref<Control>& control : UsableControls()) {
        std::string name = " " + control->object->Parent()->Name() + "/" + control->object->Name();
        if (!text.ends_with(name)) text += name;
    }
    return text;
}

}   // namespace Eyes
