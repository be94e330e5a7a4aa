#include "engine/ui/controls/InputField.h"
#include "player/input/PlayerInputManager.h"

// Beside a field for text: a gamepad can't write, and whoever reaches for the keys means to.
class ActiveInputFieldOnControllerChanged : public Component {
public:
    void OnCreate() override {
        Get<InputField>()->SetInteractable(!PlayerInputManager::UseGamepad());
        Input::ControllerChanged.Add(this, [this](Input::Controller) { Follow(); });
    }

private:
    void Follow() {
        Ref<InputField> field = Get<InputField>();
        field->SetInteractable(!PlayerInputManager::UseGamepad());
        if (field->interactable && object->IsActiveInHierarchy() && !field->IsEditing()) field->Edit();
    }
};

REGISTER_COMPONENT(ActiveInputFieldOnControllerChanged) {}
