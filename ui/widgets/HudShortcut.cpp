#include "engine/Component.h"
#include "engine/input/Bindings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"
#include "ui/widgets/ButtonDescriptor.h"

#include <algorithm>

// Lets a key and a button of the pad click the HUD's button beside it, and has its badge name them.
class HudShortcut : public Component {
public:
    std::string action;   // of the input map

    void OnStart() override {
        actionId = Input::ActionNumber(action);
        badge = object->GetBelow<ButtonDescriptor>(Which::All);
        badge->actionName = action;
        badge->RefreshUI();
        Input::BindingsChanged.Add(this, &HudShortcut::GiveWay);
        Input::ControllerChanged.Add(this, [this](Input::Controller) { GiveWay(); });
        GiveWay();
    }
    void OnUpdate() override {
        if (!PlayerInputManager::GetButtonDown(actionId)) return;
        if (PlayerInputManager::PlayerActionEnabled() && !UIManager::FocusAtFrameStart())
            Get<Button>()->Click();
    }

private:
    // A key that the player has chosen for the fighter does that alone.
    void GiveWay() {
        bool isShownFree = true;
        for (const Input::Binding& own : Input::Bindings(actionId)) {
            bool isFree = std::ranges::none_of(Input::AllBindings(), [&](const Input::Binding& other) {
                return other.element == own.element && Input::IsInUse(other) &&
                       Input::FindAction(other.action)->category == InputConsts::Gameplay;
            });
            Input::SetBindingEnabled(own.id, isFree);
            bool isOfPad = own.element.controller == Input::Controller::Gamepad;
            if (isOfPad == PlayerInputManager::UseGamepad()) isShownFree = isFree;
        }
        CanvasGroup::Of(*badge->object).alpha = isShownFree ? 1.0f : 0.0f;
    }

    Ref<ButtonDescriptor> badge;
    int actionId = -1;
};

REGISTER_COMPONENT(HudShortcut) { Field("action", &HudShortcut::action); }
