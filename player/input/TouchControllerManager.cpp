#include "player/input/TouchControllerManager.h"

#include "engine/input/Keys.h"
#include "social/MicroblogPrepostButton.h"

REGISTER_COMPONENT(TouchControllerManager) {
    Operation("ShowTouchController", &TouchControllerManager::ShowTouchController);
}

void TouchControllerManager::OnCreate() {
    instance = this;
    Input::ControllerChanged.Add(this, &TouchControllerManager::OnControllerChanged);
    Refresh();
}

void TouchControllerManager::ShowTouchController(bool show, bool byScene) {
    if (byScene) {
        isShownByScene = show;
        if (show) hideRequests = 0;
    } else if (isShownByScene) {
        hideRequests += show ? -1 : 1;
    }
    Refresh();
}

// The stick and the menu button are the same in every scene.
void TouchControllerManager::ResetAllButtons(SceneType) {}

Ref<MicroblogPrepostButton> TouchControllerManager::ShowMicroblogPrepostButton(bool show) {
    Ref<MicroblogPrepostButton> button = object->GetBelow<MicroblogPrepostButton>(Which::All);
    if (button) button->object->SetActive(show);
    return button;
}

void TouchControllerManager::Refresh() {
    bool usesTouch = Input::LastController() == Input::Controller::Touch;
    if (Ref<SceneObject> controls = object->Child(0)) {
        controls->SetActive(isShownByScene && hideRequests <= 0 && usesTouch);
    }
}
