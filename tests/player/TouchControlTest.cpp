#include "player/input/TouchControllerManager.h"

#include "core/time/TimeManager.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TouchButton.h"
#include "engine/ui/controls/TouchStick.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/drones/Action_Rena.h"
#include "player/input/PlayerInputManager.h"
#include "social/FansGiftButton.h"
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
    // A finger on the dash stick that pulls and lets go. Thumbs don't find the middle of a button.
    void PullDash(std::vector<Vec2> ways) {
        Vec2 start = MiddleOf(controls->m_DashJoystick->object) + Vec2(14, -18);
        ways.insert(ways.begin(), {0, 0});
        for (const Vec2& way : ways) {
            Input::Feed::Touch(1, start + way);
            Frames(2);
        }
        Input::Feed::LiftFinger(1);
        Frames(2);
        Run(1);
    }
    // A player on a wide floor, seen from behind.
    static Ref<PlayerUnit> MakePlayer() {
        MakeObject<TimeManager>();
        MakeObject<PlayerManager>();
        MakeObject<Camera>("Camera")->object->SetTag("MainCamera");
        Ref<BoxCollider> floor = MakeObject<BoxCollider>("Floor");
        floor->SetSize({200, 1, 200});
        floor->object->SetPosition({0, -0.5f, 0});
        Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Vec3(0, 0.05f, 0));
        Run(0.5f);
        return player;
    }

    Ref<TouchControllerManager> controls;
};

}   // namespace

TEST_F(TouchControlTest, RequestsForOneButtonAreCounted) {
    auto isShown = [&] { return controls->m_PropButton->IsActive(); };
    struct {
        bool show, counted, isShown;
    } steps[] = {{true, true, true},   {true, true, true}, {false, true, true},   {false, true, false},
                 {false, true, false}, {true, true, true}, {false, false, false}, {true, true, true}};
    for (const auto& [show, counted, expected] : steps) {
        controls->ShowButton(Kind::PropButton, show, Look::None, counted);
        EXPECT_EQ(isShown(), expected);
        EXPECT_NE(controls->m_AttackButton->IsActive(), expected) << "one takes the other's place";
    }
    EXPECT_TRUE(controls->SetButtonDefaultSprite(Kind::JumpButton, Look::升龙剑));
    EXPECT_FALSE(controls->SetButtonDefaultSprite(Kind::JumpButton, Look::升龙剑));
    EXPECT_FALSE(controls->SetButtonDefaultSprite(Kind::AttackButton, Look::跳跃));
}

TEST_F(TouchControlTest, AllOfThemReturnWhenNobodyHidesThemAnyMore) {
    struct {
        bool show, byScene, isShown;
    } steps[] = {{false, false, false}, {false, false, false}, {true, false, false}, {true, false, true},
                 {true, false, true},   {false, false, true},   // one show too many is a debt
                 {false, true, false},  {true, false, false},   // a scene without them
                 {true, true, true},    {false, false, false}};
    for (const auto& [show, byScene, isShown] : steps) {
        controls->ShowTouchController(show, byScene);
        EXPECT_EQ(controls->object->Child(0)->IsActive(), isShown);
    }
}

TEST_F(TouchControlTest, KeysReachWhatIsNoStickOrCombatButton) {
    Ref<SceneObject> gift = controls->ShowFansGiftButton(true);
    gift->Get<FansGiftButton>()->StartCountDown();
    int clicks = 0;
    gift->Get<Button>()->onClick.Clear();
    gift->Get<Button>()->onClick.Add([&] { ++clicks; });
    Frames(1);
    Press(Input::Key::G);
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(controls->m_AttackButton->IsActiveInHierarchy());
}

TEST_F(TouchControlTest, WhoIsHeldDoesNotDashOffByTheStick) {
    Ref<PlayerUnit> player = MakePlayer();
    PlayerInputManager::SetPlayerActionEnabled(false);
    const Vec3 before = player->Position();
    PullDash({{-90, 0}});
    EXPECT_LT(Distance(Flat(player->Position()), Flat(before)), 0.1f);
}

TEST_F(TouchControlTest, ThePlayerDashesWhereTheStickWasPulled) {
    Ref<PlayerUnit> player = MakePlayer();
    PullDash({{-90, 0}});
    EXPECT_NEAR(player->Position().x, -6, 0.5f);
    EXPECT_NEAR(player->Position().z, 0, 0.1f);
    PullDash({{4, 3}});   // a tap dashes ahead
    EXPECT_NEAR(player->Position().x, -12, 1);
    PullDash({{0, 90}, {0, 0}});   // whoever leads it back has changed their mind
    EXPECT_NEAR(player->Position().x, -12, 1);
    EXPECT_NEAR(player->Position().z, 0, 0.1f);
}

TEST_F(TouchControlTest, NoArrowIsLeftOfADashThatNeverCame) {
    Ref<PlayerUnit> player = MakePlayer();
    Vec2 stick = MiddleOf(controls->m_DashJoystick->object);
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"thrown while he aims",
         [&] {
             player->HitFly({0, 8, 0});
         }},
        {"the controls vanish",
         [&] {
             controls->ShowTouchController(false, false);
             Frames(2);
             controls->ShowTouchController(true, false);
         }},
    };
    for (const auto& [end, happens] : ends) {
        SCOPED_TRACE(end);
        Vec3 before = player->Position();
        Input::Feed::Touch(1, stick);
        Frames(2);
        Input::Feed::Touch(1, stick + Vec2(90, 0));
        Frames(2);
        Ref<SceneObject> arrow = Scenes::FindByName("DirectionHint");
        ASSERT_TRUE(arrow && arrow->IsActive());
        happens();
        Run(0.3f);
        EXPECT_FALSE(arrow->IsActive());
        Input::Feed::LiftFinger(1);
        Run(3);
        EXPECT_FALSE(arrow->IsActive());
        EXPECT_LT(Distance(Flat(player->Position()), Flat(before)), 1);
    }
}

TEST_F(TouchControlTest, TheDronesHaveAButtonUntilTheyFireByThemselves) {
    Ref<PlayerUnit> player = MakePlayer();
    EXPECT_TRUE(controls->m_DroneButton->IsActive());
    player->action_Rena()->SetAutoAttack();
    Frames(1);
    EXPECT_FALSE(controls->m_DroneButton->IsActive());
}

TEST_F(TouchControlTest, TheJumpButtonStrikesWhileThePlayerIsInTheAir) {
    Ref<PlayerUnit> player = MakePlayer();
    auto isStrike = [&] {
        EXPECT_NE(controls->m_JumpButton->IsInteractable(), controls->m_JumpAttackButton->IsInteractable());
        return controls->m_JumpAttackButton->IsInteractable();
    };
    auto tap = [&] {
        Input::Feed::Touch(1, MiddleOf(controls->m_JumpButton->object));
        Frames(2);
        Input::Feed::LiftFinger(1);
        Frames(2);
    };
    EXPECT_FALSE(isStrike());
    tap();
    Run(0.25f);
    EXPECT_TRUE(isStrike());
    tap();
    Run(0.1f);
    EXPECT_TRUE(player->Animator()->Current().Is("A1Air"));
    EXPECT_TRUE(isStrike());
    Run(2);
    EXPECT_TRUE(player->IsOnGround());
    EXPECT_FALSE(isStrike());
}
