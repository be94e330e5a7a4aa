/*
 * Feeds made-up keys, touches and pad movements into the input and checks what the actions report.
 * What is fed takes effect with the next frame, so the order is to feed, run a frame and ask;
 * calls such as TakePointer or SetCategoryEnabled act at once. The actions and their keys come
 * from the test's input asset, and a script file drives the last test instead of single calls.
 */
#include "tests/support/EngineTest.h"

#include "engine/input/Bindings.h"
#include "engine/input/Feed.h"
#include "engine/input/Gamepads.h"
#include "engine/input/Input.h"

#include <unistd.h>
#include <cstdio>
#include <fstream>

using Input::Controller;
using Input::Key;
using Input::MouseElement;
using Input::PadElement;
using Input::Pole;
using Phase = Input::Pointer::Phase;
namespace Feed = Input::Feed;

namespace {

// The actions of tests/assets/input.json.
enum Action { Yes = 0, No = 1, Strafe = 5, Hit = 6, Jump = 7 };
// Plain enums, so that they pass as the ints that the input takes; their numbers have to match the
// asset.
enum Category { Menu = 1, Play = 2 };

// Used for connecting a pad and again for restoring its buttons, so that both mean the same model.
const char* const padModel = "030000004c050000cc09000000010000";

class InputTest : public EngineTest {
public:
    // What of an action holds in the next frame: "down held", "held", "up", "".
    static std::string Next(int action, Pole pole = Pole::Positive) {
        // Each call uses up a frame, so two calls in a row look at two frames and not twice at
        // one.
        Frames(1);
        std::string state;
        if (Input::WentDown(action, pole)) state += "down ";
        if (Input::IsHeld(action, pole)) state += "held";
        if (Input::WentUp(action, pole)) state += "up";
        return state;
    }
    static void ConnectPad(const std::string& name = "Pad") { Feed::ConnectGamepad(1, name, padModel); }
};

class WayWatch : public Component {
public:
    std::vector<float> ways;   // of the first pointer, from each update to the next

    void OnUpdate() override {
        // Noted in each update, of which a long frame has several; without a pointer nothing is
        // noted.
        if (!Input::Pointers().empty()) ways.push_back(Input::Pointers().front().movement.x);
    }
};
REGISTER_COMPONENT(WayWatch) {}

}   // namespace

TEST_F(InputTest, APressShorterThanAFrameIsSeenAsPressAndRelease) {
    Feed::Press(Key::J);
    Feed::Release(Key::J);
    Feed::Press(Key::J);
    // A frame takes over one change of a key at most, so the three changes fed at once are spread
    // over three frames and none is lost.
    EXPECT_EQ(Next(Hit), "down held");
    EXPECT_EQ(Next(Hit), "up");
    EXPECT_EQ(Next(Hit), "down held");
    EXPECT_EQ(Next(Hit), "held");
}

TEST_F(InputTest, KeysPadsAndOnScreenControlsFeedOneAction) {
    ConnectPad();
    Feed::Press(Key::A);
    EXPECT_EQ(Next(Strafe, Pole::Negative), "down held");
    EXPECT_EQ(Input::Axis(Strafe), -1);
    Feed::Release(Key::A);
    Feed::Tilt(PadElement::LeftStickX, 0.1f);
    Frames(1);
    EXPECT_EQ(Input::Axis(Strafe), 0) << "a resting stick trembles";
    Feed::Tilt(PadElement::LeftStickX, 1);
    EXPECT_EQ(Next(Strafe), "down held");
    EXPECT_EQ(Input::LastController(), Controller::Gamepad);
    // The stick goes back to the middle first, so that the -0.25 can come from the virtual axis
    // alone.
    Feed::Tilt(PadElement::LeftStickX, 0);
    Input::SetVirtualAxis(Strafe, -0.25f);
    Frames(1);
    EXPECT_EQ(Input::Axis(Strafe), -0.25f);
}

TEST_F(InputTest, ACategoryThatIsOffReadsAsNotPressedAndAButtonHasToBePressedAnew) {
    Feed::Press(Key::J);
    Feed::Press(Key::D);
    EXPECT_EQ(Next(Hit), "down held");
    Input::SetCategoryEnabled(Play, false);
    EXPECT_FALSE(Input::WentDown(Hit)) << "at once";
    // Switching the category off ends the press, so whoever waits for the release still gets it.
    EXPECT_EQ(Next(Hit), "up");
    EXPECT_EQ(Input::Axis(Strafe), 0);
    // The keys themselves are still down; it is the actions of the category that no longer see
    // them.
    EXPECT_TRUE(Input::AnyHeld());
    Input::SetCategoryEnabled(Play, true);
    EXPECT_EQ(Next(Hit), "");
    EXPECT_EQ(Input::Axis(Strafe), 1) << "walking goes on after a dialog";
    Feed::Release(Key::J);
    Feed::Press(Key::J);
    // This frame takes over the release and the next one the new press.
    Frames(1);
    EXPECT_EQ(Next(Hit), "down held");
}

TEST_F(InputTest, HeldKeysAreReleasedWhenTheWindowLosesTheFocus) {
    Feed::MoveMouse({10, 10});
    Feed::Press(Key::Space);
    Feed::Press(MouseElement::Left);
    Feed::Touch(7, {50, 50});
    // Lets the presses settle into being held, so that the next frame has nothing but the release
    // to report.
    Frames(2);
    Feed::LoseFocus();
    EXPECT_EQ(Next(Jump), "up");
    for (const Input::Pointer& pointer : Input::Pointers()) EXPECT_EQ(pointer.phase, Phase::Ended);
    Frames(1);
    EXPECT_FALSE(Input::AnyHeld());
}

TEST_F(InputTest, AHeldButtonRepeatsAlsoInAPause) {
    Time::SetPaused(true);
    Feed::Press(Key::Return);
    int ticks = 0;
    for (int i = 0; i < 36; ++i) {   // 0.72 s: at once, after 0.4 s, then each 0.1 s
        Frames(1);
        ticks += Input::Repeats(Yes);
    }
    // The ticks come at 0, 0.4, 0.5, 0.6 and 0.7 seconds.
    EXPECT_EQ(ticks, 5);
}

TEST_F(InputTest, FingersGetTheLowestFreeNumberAndTheMouseCountsAsOne) {
    Feed::MoveMouse({5, 5});
    Feed::Press(MouseElement::Left);
    Feed::Touch(100, {10, 20});
    Feed::Touch(200, {30, 40});
    Feed::LiftFinger(200);
    Frames(1);
    // The mouse is number 0 and the fingers 1 and 2. The lifted finger still counts as begun in
    // this frame and ends in the next.
    ASSERT_EQ(Input::Pointers().size(), 3u);
    EXPECT_FALSE(Input::Pointers()[0].isTouch);
    EXPECT_EQ(Input::Pointers()[2].id, 2);
    EXPECT_EQ(Input::Pointers()[2].phase, Phase::Began) << "a tap within one frame";
    Feed::Touch(100, {15, 25});
    Feed::Release(MouseElement::Left);
    Frames(1);
    // From (10, 20) to (15, 25).
    EXPECT_EQ(Input::Pointers()[1].movement, Vec2(5, 5));
    EXPECT_EQ(Input::Pointers()[2].phase, Phase::Ended);
    Frames(1);
    Feed::Touch(300, {0, 0});
    Frames(1);
    // Released, the mouse has given back number 0, and the new finger takes it. The list is not
    // sorted by number, so the lowest one stands last here.
    EXPECT_EQ(Input::Pointers().back().id, 0);
}

TEST_F(InputTest, ADragIsAsFastInEachPartOfALongFrame) {
    Ref<WayWatch> watch = MakeObject<WayWatch>();
    Feed::Touch(1, {0, 0});
    Frames(1);
    // Four times the usual frame of 0.02, so the engine makes four updates of it, and the way of
    // 40 is shared out as 10 for each. The leading 0 is from the frame of the touch.
    Engine::SetFixedFrameTime(0.08);
    Feed::Touch(1, {40, 0});
    Frames(1);
    EXPECT_EQ(watch->ways, (std::vector<float>{0, 10, 10, 10, 10}));
}

TEST_F(InputTest, APressOnAControlDoesNotHitTheBoss) {
    Feed::MoveMouse({10, 10});
    Feed::Press(MouseElement::Left);
    EXPECT_EQ(Next(Hit), "down held");
    Input::TakePointer(0);
    EXPECT_FALSE(Input::WentDown(Hit));
    // Not "up": a press that was taken away ends without a release that the game could react to.
    EXPECT_EQ(Next(Hit), "");
    Feed::Release(MouseElement::Left);
    Frames(1);
    Feed::Press(MouseElement::Left);
    EXPECT_EQ(Next(Hit), "down held");
}

TEST_F(InputTest, TwoFingersPinchAndOnePans) {
    Input::SetGestures(true);
    Feed::Touch(1, {100, 100});
    Frames(1);
    Feed::Touch(1, {140, 100});
    Frames(1);
    EXPECT_EQ(Input::Pan(), Vec2(40, 0));
    Feed::Touch(2, {240, 100});
    // This frame fixes the distance to start from, 240 - 140 = 100. The next move makes it 340 -
    // 140 = 200, a factor of 2.
    Frames(1);
    Feed::Touch(2, {340, 100});
    Frames(1);
    EXPECT_FLOAT_EQ(Input::PinchFactor(), 2);
    // With two fingers down nothing pans, although the middle between them has moved.
    EXPECT_EQ(Input::Pan(), Vec2(0, 0));
    Input::SetGestures(false);
    // 1 is the neutral factor, so it can be multiplied in without a question.
    EXPECT_EQ(Input::PinchFactor(), 1);
}

TEST_F(InputTest, WhatIsTypedFeedsNoAction) {
    Input::SetTyping(true);
    Feed::Type("剑j");
    Feed::Press(Key::J);
    Feed::Press(Key::Return);
    EXPECT_EQ(Next(Hit), "");
    EXPECT_EQ(Input::TypedText(), "剑j");
    // Return still works as Yes while typing, unlike the J that belongs to the text.
    EXPECT_TRUE(Input::IsHeld(Yes));
}

TEST_F(InputTest, ANewKeyTakesThePlaceOfTheOldOneAndSurvivesStoring) {
    // -1 is no action, so a callback that never comes is noticed.
    int boundTo = -1;
    Input::ListenForBinding({Controller::Keyboard, Jump, Pole::Positive, nullptr,
                             [&](auto& binding) { boundTo = binding.action; }});
    // Keyboard and mouse listen at the same time; the first key answers the keyboard's wait alone.
    Input::ListenForBinding({Controller::Mouse, Jump});
    Feed::Press(Key::J);
    EXPECT_EQ(Next(Jump), "") << "the press that binds is no jump";
    EXPECT_EQ(boundTo, Jump);
    // The mouse is still waiting, and the press of its left button further down would otherwise be
    // bound to Jump.
    Input::StopListening();
    Input::RemoveBinding(Input::Bindings(Jump)[0].id);   // Space
    Feed::Release(Key::J);
    Frames(1);

    std::vector<Input::BindingMap> stored = Input::StoreBindings();
    // Back to the defaults, where J hits again, so that the restored maps have something to
    // change.
    Input::LoadDefaultBindings(Controller::Keyboard);
    Feed::Press(Key::J);
    EXPECT_EQ(Next(Hit), "down held");
    Feed::Release(Key::J);
    Frames(1);
    for (auto& map : stored)
        EXPECT_TRUE(Input::RestoreBindings(map.controller, map.hardware, map.text)) << map.text;
    Feed::Press(Key::J);
    EXPECT_EQ(Next(Jump), "down held");
    EXPECT_FALSE(Input::IsHeld(Hit));
    Feed::Press(MouseElement::Left);
    EXPECT_EQ(Next(Hit), "down held") << "the mouse keeps its own map";
    // J also jumps now, so it has to be up before Space can show that its removal was stored too.
    Feed::Release(Key::J);
    Feed::Press(Key::Space);
    Frames(1);
    EXPECT_FALSE(Input::IsHeld(Jump));
}

TEST_F(InputTest, ALayoutSwapsYesAndNoOnAllPadsAndKeepsThePlayersButtons) {
    ConnectPad("Sony Pad");
    // The pad's binding comes last in the list, after those of the other controllers.
    EXPECT_EQ(Input::Bindings(Yes).back().element, Input::Element(PadElement::B)) << "the one to begin with";
    EXPECT_EQ(Input::Glyph(Input::Bindings(Hit).back()), "□");
    Input::RestoreBindings(Controller::Gamepad, padModel, "Play: Hit = Left Trigger; Strafe =");
    // The layout moves Yes from B to A, while the Hit that the player put on the left trigger
    // stays there.
    Input::UseLayout("Plain");
    Feed::Press(PadElement::A);
    Feed::Tilt(PadElement::LeftTrigger, 0.8f);
    EXPECT_EQ(Next(Yes), "down held");
    EXPECT_TRUE(Input::IsHeld(Hit));
    EXPECT_TRUE(Input::IsHeld(Jump));
    Feed::DisconnectGamepad(1);
    // Unplugging counts as a release, so nothing stays held by a pad that is gone.
    EXPECT_EQ(Next(Yes), "up");
    EXPECT_EQ(Input::LastController(), Controller::Keyboard);
}

TEST_F(InputTest, RumbleFadesOnRealTime) {
    Time::SetPaused(true);
    Input::Rumble(0, 0.8f, 0.2f, 0.2f);
    Input::Rumble(1, 0.5f, 0.1f);
    Run(0.1f);
    // Full strength lasts 0.2 and the fade another 0.2: still 0.8 at 0.1, half of it at 0.3 and
    // nothing at 0.5. The second motor has no fade and stops after its 0.1.
    EXPECT_FLOAT_EQ(Input::RumbleLevel(0), 0.8f);
    EXPECT_EQ(Input::RumbleLevel(1), 0);
    Run(0.2f);
    EXPECT_NEAR(Input::RumbleLevel(0), 0.4f, 0.01f);
    Run(0.2f);
    EXPECT_EQ(Input::RumbleLevel(0), 0);
}

namespace {

// Plays a script from its first frame on.
class InputScriptTest : public EngineTest {
public:
    // Settings runs before the engine starts, so the script is on disk by then. It and the path
    // are static because the members of this class don't exist yet at that point.
    InputScriptTest() : EngineTest(Settings()) {}
    ~InputScriptTest() override { std::remove(path.c_str()); }

    // The process number keeps test runs that go on at the same time from sharing a file.
    static inline const std::string path = testing::TempDir() + "input-" + std::to_string(getpid()) + ".txt";

private:
    static EngineSettings Settings() {
        // The stream is a temporary that closes at the end of this statement, so the text is
        // written out completely before the path is handed on.
        std::ofstream(path) << "# a short fight\n"
                               "0.1   Strafe -0.5     for 0.3\n"
                               "+0.1  Hit             x3 every 0.1 for 0.04\n"
                               "0.6   key Left Shift\n"
                               "0.8   drag 0 0 100% 50% for 0.2\n"
                               "0.9   Fly\n";
        EngineSettings settings = TestSettings();
        settings.inputScript = path;
        return settings;
    }
};

}   // namespace

TEST_F(InputScriptTest, PlaysActionsKeysAndPointersAtTheirTimes) {
    ExpectError(path + ":6: not an input: 0.9   Fly");
    // Runs up to a frame counted from the start, not by a number of frames, so the arguments have
    // to rise. At 0.02 seconds each, frame 10 is 0.2 s.
    auto after = [&](int frame) { Frames(frame - static_cast<int>(Time::Frame())); };
    int pressed = 0;
    Input::ActionWentDown.Add([&](int action) { pressed += action == Hit; });
    after(10);
    EXPECT_EQ(Input::Axis(Strafe), -0.5f);
    after(25);
    EXPECT_EQ(Input::Axis(Strafe), 0);
    // The presses begin 0.1 apart, and by frame 25, at 0.5 s, all three are over, as is the
    // strafing that ended at 0.4.
    EXPECT_EQ(pressed, 3);
    after(31);
    EXPECT_TRUE(Input::IsHeld(Key::LeftShift));
    after(45);
    // At 0.9 s the drag is half done. It covers the width in ten frames, about 128 each, so 70
    // allows for roughly half a frame.
    EXPECT_NEAR(Input::PointerPosition().x, 640, 70);
    EXPECT_EQ(Input::Pointers()[0].phase, Phase::Moved);
}
