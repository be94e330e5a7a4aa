#include "engine/Component.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"
#include "ui/widgets/ButtonDescriptor.h"

// Lets a key and a button of the pad click the HUD's button beside it, and has its badge name them.
class HudShortcut : public Component {
public:
    std::string action;   // of the input map

    void OnStart() override {
        actionId = Input::ActionNumber(action);
        Ref<ButtonDescriptor> badge = object->GetBelow<ButtonDescriptor>(Which::All);
        badge->actionName = action;
        badge->RefreshUI();
    }
    void OnUpdate() override {
        if (!PlayerInputManager::GetButtonDown(actionId)) return;
        if (PlayerInputManager::PlayerActionEnabled() && !UIManager::FocusAtFrameStart())
            Get<Button>()->Click();
    }

private:
    int actionId = -1;
};

REGISTER_COMPONENT(HudShortcut) { Field("action", &HudShortcut::action); }
