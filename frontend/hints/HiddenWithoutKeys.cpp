#include "engine/Component.h"
#include "engine/ResetAtStop.h"
#include "engine/input/Gamepads.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"

namespace {

// Hides its object from players who have used nothing but the touch screen: they have no keys to choose.
class HiddenWithoutKeys : public Component {
public:
    void OnCreate() override {
        Input::ControllerChanged.Add(this, &HiddenWithoutKeys::OnControllerChanged);
        Refresh();
    }

private:
    void OnControllerChanged(Input::Controller controller) {
        hasKeys = hasKeys || controller != Input::Controller::Touch;
        Refresh();
    }
    void Refresh() {
        bool usesTouch = Input::LastController() == Input::Controller::Touch;
        object->SetActive(!usesTouch || hasKeys || !Input::Gamepads().empty());
    }

    static inline bool hasKeys = false;
    static inline const ResetAtStop reset{hasKeys};
};
REGISTER_COMPONENT(HiddenWithoutKeys) {}

}   // namespace
