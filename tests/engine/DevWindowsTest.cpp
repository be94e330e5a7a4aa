/*
 * Registers drawing callbacks as windows, runs frames and counts how often each callback gets to
 * its end. The callbacks write to local variables by reference, so the tests read the outcome
 * there after the frames. The second test also feeds mouse presses and asks the input whether the
 * game still sees them.
 */
#include "tests/support/EngineTest.h"

#include "engine/devwindows/DevGui.h"
#include "engine/devwindows/DevWindows.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"

class DevWindowsTest : public EngineTest {};

TEST_F(DevWindowsTest, AFailureEndsOnlyThisFramesDrawingOfThatWindow) {
    ExpectError("Console: a broken command");
    int finished = 0, others = 0;
    bool fails = false;
    DevWindows::Add("Console", [&] {
        DevGui::Window window("Console");
        DevGui::ScrollView page("page");
        DevGui::Row row;
        // Four scopes are open when the exception comes; their destructors run as it passes, so
        // none stays open for what is drawn next.
        DevGui::FontSize size(30);
        DevGui::Label("<color=white>[日志]</color> text");
        if (fails) throw std::runtime_error("a broken command");
        ++finished;
    });
    DevWindows::Add("Other", [&] {
        DevGui::Overlay overlay("Other");
        ++others;
    });
    Frames(2);
    fails = true;
    Frames(1);
    fails = false;
    Frames(1);
    // Four frames run and one of them fails: 4 - 1 = 3 for the Console, all 4 for the other.
    EXPECT_EQ(finished, 3);
    EXPECT_EQ(others, 4);
}

TEST_F(DevWindowsTest, AButtonWorksInAPauseAndKeepsThePressFromTheGame) {
    constexpr int hit = 6;   // the left mouse button, see tests/assets/input.json
    Time::SetPaused(true);
    int pressed = 0;
    Ref<SceneObject> owner = SceneObject::New("Owner");
    DevWindows::Add(
        "Try",
        [&] {
            DevGui::Overlay overlay("Try");
            pressed += DevGui::Button("Try", "", 200);
        },
        owner);
    auto click = [&](const Vec2& place) {
        Input::Feed::MoveMouse(place);
        Input::Feed::Press(Input::MouseElement::Left);
        Frames(1);
        // Asked before the release, since WentDown holds just for the frame of the press.
        bool reachesTheGame = Input::WentDown(hit);
        Input::Feed::Release(Input::MouseElement::Left);
        Frames(2);
        return reachesTheGame;
    };
    Frames(2);
    EXPECT_FALSE(click({100, 700}));
    EXPECT_EQ(pressed, 1);
    EXPECT_TRUE(click({100, 100})) << "beside the button the game can be played";
    owner->Destroy();
    Frames(2);
    // The same place as the first click: with its owner destroyed the window is gone and the press
    // reaches the game.
    EXPECT_TRUE(click({100, 700}));
    EXPECT_EQ(pressed, 1);
}
