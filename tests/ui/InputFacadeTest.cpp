#include "tests/ui/FormTest.h"

#include "engine/input/Bindings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "ui/widgets/ButtonDescriptor.h"

using Input::Key;
using Input::PadElement;

class InputFacadeTest : public UITest {
public:
    static void UsePad(const std::string& name) {
        Input::Feed::ConnectGamepad(1, name, "1");
        Input::Feed::Press(PadElement::Up);
        Frames(1);
        Input::Feed::Release(PadElement::Up);
        Frames(1);
    }
};

TEST_F(InputFacadeTest, VibrationSuitsThePad) {
    PlayerInputManager::SetVibration(1, 1);
    EXPECT_EQ(Input::RumbleLevel(0), 0);   // nobody holds a pad
    UsePad("Sony Pad");
    struct {
        int motor;
        float level, sent;
    } cases[] = {{1, 0.3f, 0.5f}, {1, 0.45f, 0.5f}, {1, 0.6f, 0.6f}, {0, 0.3f, 0.25f}, {0, 1.2f, 1}};
    for (auto [motor, level, sent] : cases) {
        PlayerInputManager::SetVibration(level, 1, 0, motor);
        EXPECT_FLOAT_EQ(Input::RumbleLevel(motor), sent) << level;
    }
}

TEST_F(InputFacadeTest, ANewVibrationEndsAFadeOut) {
    UsePad("Pad");
    PlayerInputManager::SetVibration(0.8f, 0.1f, 1);
    Run(0.6f);
    float faded = Input::RumbleLevel(0);
    EXPECT_GT(faded, 0);
    EXPECT_LT(faded, 0.8f);
    PlayerInputManager::SetVibration(0.7f, 0.5f);
    Run(0.4f);
    EXPECT_FLOAT_EQ(Input::RumbleLevel(0), 0.7f);
    Run(0.2f);
    EXPECT_EQ(Input::RumbleLevel(0), 0);
}

TEST_F(InputFacadeTest, AKeyChosenForTheFighterWorksNoButtonOfTheHud) {
    Ref<SceneObject> button = Make(R"({ "template": "HudButton", "HudShortcut": { "action": "Map" } })");
    int clicks = 0;
    button->Get<Button>()->onClick.Add([&] { ++clicks; });
    Frames(1);
    Press(Key::M);
    EXPECT_EQ(clicks, 1);
    Input::ListenForBinding({Input::Controller::Keyboard, InputConsts::Jump});
    Press(Key::M);
    Press(Key::M);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button->GetBelow<ButtonDescriptor>()->Get<CanvasGroup>()->alpha, 0);
    Input::LoadDefaultBindings(Input::Controller::Keyboard);
    Press(Key::M);
    EXPECT_EQ(clicks, 2);
}

TEST_F(InputFacadeTest, TheLowerButtonOfAnXboxPadConfirms) {
    Instantiate("PlayerInputManager");
    EXPECT_TRUE(PlayerInputManager::IsABRevert());
    UsePad("Xbox Series X Controller");
    EXPECT_FALSE(PlayerInputManager::IsABRevert());
}

TEST_F(InputFacadeTest, HintsSpeakOfTheTouchScreenToThoseWhoUseIt) {
    Instantiate("PlayerInputManager");
    Ref<Label> label = Make(R"({ "Label": {}, "DeviceText": {} })")->Get<Label>();
    EXPECT_EQ(label->Key(), "CommentaryDesk.Labels.AnyKey");
    Input::Feed::Touch(1, {10, 10});
    Frames(1);
    EXPECT_EQ(label->Key(), "CommentaryDesk.Labels.AnyKey.Touch");
    EXPECT_EQ(PlayerInputManager::GetActionButtonDescription(InputConsts::Jump).sprite.Path(), "icons/up");
}

TEST_F(InputFacadeTest, HintsShowTheButtonInUse) {
    Instantiate("PlayerInputManager");
    Ref<ButtonDescriptor> hint = Make(R"({ "template": "ButtonHint",
        "ButtonDescriptor": { "actionName": "UISubmit" } })")
                                     ->Get<ButtonDescriptor>();
    Ref<ButtonDescriptor> padHint = Make(R"({ "template": "ButtonHint",
        "ButtonDescriptor": { "actionName": "Jump", "gamepadOnly": true } })")
                                        ->Get<ButtonDescriptor>();
    auto shown = [&] {
        return hint->iconImage->object->IsActive() ? hint->iconImage->sprite.Path() : hint->descLabel->Text();
    };
    EXPECT_EQ(shown(), "Enter");
    EXPECT_FALSE(padHint->object->IsActive());

    UsePad("Pad");
    EXPECT_EQ(shown(), "pad/B");
    EXPECT_TRUE(padHint->object->IsActive());
    int swaps = 0;
    int listener = PlayerInputManager::OnABRevertChanged.Add([&](bool) { ++swaps; });
    PlayerInputManager::SetIsABRevert(true);   // as it is
    EXPECT_EQ(swaps, 0);
    PlayerInputManager::SetIsABRevert(false);
    EXPECT_EQ(swaps, 1);
    EXPECT_EQ(shown(), "pad/A");
    PlayerInputManager::OnABRevertChanged.Remove(listener);

    auto describe = [](int action, Input::Pole pole) {
        return PlayerInputManager::GetActionButtonDescription(action, ControllerCategory::KeyboardMouse,
                                                              pole);
    };
    EXPECT_EQ(describe(InputConsts::ExtraCancel, Input::Pole::Positive).description, "Esc");
    EXPECT_FALSE(describe(InputConsts::ExtraCancel, Input::Pole::Negative).isFound);
}

TEST_F(InputFacadeTest, WhoIsFrozenStaysFrozen) {
    PlayerInputManager::SetPlayerActionEnabled(false);
    UsePad("Pad");
    Input::Feed::Press(PadElement::A);
    Frames(1);
    EXPECT_FALSE(PlayerInputManager::GetButton(InputConsts::Jump));
    PlayerInputManager::SetUIActionEnabled(false);
    EXPECT_FALSE(UI::IsInputOn());
    PlayerInputManager::SetUIActionEnabled(true);
    EXPECT_TRUE(UI::IsInputOn());
}
