#include "ui/widgets/ContinueHint.h"

#include "engine/input/Keys.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(ContinueHint) {}

std::string ContinueHint::TextKey() {
    switch (Input::LastController()) {
        case Input::Controller::Touch: return "CommentaryDesk.Labels.AnyKey.Touch";
        case Input::Controller::Gamepad: return "CommentaryDesk.Labels.AnyKey.Gamepad";
        default: return "CommentaryDesk.Labels.AnyKey";
    }
}

void ContinueHint::OnCreate() {
    Input::ControllerChanged.Add(this, &ContinueHint::OnControllerChanged);
    OnControllerChanged(Input::LastController());
}

void ContinueHint::OnControllerChanged(Input::Controller) { Get<Label>()->SetKey(TextKey()); }
