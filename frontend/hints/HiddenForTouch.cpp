#include "engine/Component.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"

namespace {

// Hides its object while the player uses the touch screen, which has controls of its own.
class HiddenForTouch : public Component {
public:
    void OnCreate() override {
        Input::ControllerChanged.Add(this, &HiddenForTouch::OnControllerChanged);
        OnControllerChanged(Input::LastController());
    }

private:
    void OnControllerChanged(Input::Controller controller) {
        object->SetActive(controller != Input::Controller::Touch);
    }
};
REGISTER_COMPONENT(HiddenForTouch) {}

}   // namespace
