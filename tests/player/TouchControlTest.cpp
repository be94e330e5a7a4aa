#include "player/input/TouchControllerManager.h"

#include "core/time/TimeManager.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/TouchStick.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "tests/engine/ui/UITest.h"

namespace {

using Kind = TouchControllerManager::ButtonType;
using Look = TouchControllerManager::ButtonSpriteType;

// The game's own controls, in the hands of somebody who touches the screen.
class TouchControlTest : public UITest {
public:
    TouchControlTest() {
        controls = Instantiate<TouchControllerManager>("TouchControllerCanvas");
        controls->ShowTouchController(true, true);
        controls->ResetAllButtons(SceneType::BattleScene);
        Input::Feed::Touch(1, {900, 900});
        Input::Feed::LiftFinger(1);
        Frames(3);
    }
    // A finger on the dash stick that pulls and lets go.
    void PullDash(const Vec2& way) {
        Vec2 middle = MiddleOf(controls->m_DashJoystick->object);
        Input::Feed::Touch(1, middle);
        Frames(2);
        Input::Feed::Touch(1, middle + way);
        Frames(2);
        Input::Feed::LiftFinger(1);
        Frames(2);
    }

    Ref<TouchControllerManager> controls;
};

}   // namespace

TEST_F(TouchControlTest, RequestsForOneButtonAreCounted) {
    auto isShown = [&] { return controls->m_PropButton->IsActive(); };
    struct {
        bool show, counted, isShown;
    } steps[] = {{true, true, true},  {true, true, true},   {false, true, true}, {false, true, false},
                 {false, true, false}, {true, true, true},  {false, false, false}, {true, true, true}};
    for (const auto& [show, counted, expected] : steps) {
        controls->ShowButton(Kind::PropButton, show, Look::None, counted);
        EXPECT_EQ(isShown(), expected);
        EXPECT_NE(controls->m_AttackButton->IsActive(), expected) << "one takes the other's place";
    }
    EXPECT_TRUE(controls->SetButtonDefaultSprite(Kind::JumpButton, Look::升龙剑));
    EXPECT_FALSE(controls->SetButtonDefaultSprite(Kind::JumpButton, Look::升龙剑));
    EXPECT_FALSE(controls->SetButtonDefaultSprite(Kind::AttackButton, Look::跳跃));
}

TEST_F(TouchControlTest, ThePlayerDashesWhereTheStickWasPulled) {
    MakeObject<TimeManager>();
    MakeObject<PlayerManager>();
    MakeObject<Camera>("Camera")->object->SetTag("MainCamera");
    Ref<BoxCollider> floor = MakeObject<BoxCollider>("Floor");
    floor->SetSize({200, 1, 200});
    floor->object->SetPosition({0, -0.5f, 0});
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Vec3(0, 0.05f, 0));
    Run(0.5f);
    PullDash({-90, 0});
    Run(1);
    EXPECT_NEAR(player->Position().x, -6, 0.5f);
    EXPECT_NEAR(player->Position().z, 0, 0.1f);
    PullDash({0, 0});   // a tap dashes ahead
    Run(1);
    EXPECT_NEAR(player->Position().x, -12, 1);
}
