#include "frontend/hints/RestroomViewControlHintPanel.h"

#include "engine/Timers.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Keys.h"
#include "player/PlayerManager.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(RestroomViewControlHintPanel) {
    Field("hint", &RestroomViewControlHintPanel::hint);
    Field("mouseIcon", &RestroomViewControlHintPanel::mouseIcon);
    Field("gamepadIcon", &RestroomViewControlHintPanel::gamepadIcon);
    Field("touchIcon", &RestroomViewControlHintPanel::touchIcon);
    Field("offset", &RestroomViewControlHintPanel::offset);
    Field("showDuration", &RestroomViewControlHintPanel::showDuration);
}

void RestroomViewControlHintPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    if (Ref<UnitBase> unit = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr) {
        player = unit->object;
    }
    Input::ControllerChanged.Add(this, &RestroomViewControlHintPanel::OnControllerChanged);
    KorvaleSystem::OnOpened.Add(this, [this] { Close(); });
    ShowIcon();
}

void RestroomViewControlHintPanel::ShowIcon() {
    const bool isTouch = Input::LastController() == Input::Controller::Touch;
    touchIcon->SetActive(isTouch);
    mouseIcon->SetActive(!isTouch && !PlayerInputManager::UseGamepad());
    gamepadIcon->SetActive(PlayerInputManager::UseGamepad());
}

void RestroomViewControlHintPanel::OnShow() {
    BaseUIForm::OnShow();
    if (parentForm) return Close();   // a form that was opened before the first talk would be dead below it
    // It is only a note: the map and the app open all the same.
    UIManager::ForceFocusPanel(nullptr);
    PlaceHint();
    Timers::AfterReal(
        showDuration, [this] { Close(); }, this);
}

void RestroomViewControlHintPanel::PlaceHint() {
    Ref<Camera> camera = Camera::Main();
    if (!camera || !player) return;
    Vec3 onScreen = camera->ToScreen(player->Position());
    hint->SetAnchoredPosition(Get<Rect>()->FromScreen({onScreen.x, onScreen.y}) + offset);
}
