#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "tests/units/combat/CombatTest.h"
#include "units/actions/PlayerActionManager.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

namespace {

class ActionTest : public CombatTest {
public:
    ActionTest() {
        Ref<SceneObject> body = SceneObject::New("Fighter");
        animator = body->Add<Animator>();
        animator->SetController("Fighter");
        unit = body->Add<UnitBase>();
        unit->ResetDefaultStatus(100, 10);
        actions = unit->ActionManager();
        actions->AddActionConfig("Slash").RegistEvent(0.5f, [this] { ++struck; });
        // Never: the first one for a state counts.
        actions->AddActionConfig("Slash").RegistEvent(0, [this] { struck += 100; });
        Frames(2);
    }

    Ref<Animator> animator;
    Ref<UnitBase> unit;
    Ref<ActionManagerBase> actions;
    int struck = 0;
};

}   // namespace

TEST_F(ActionTest, BlowsFallOnceInEachVisit) {
    for (int visit = 1; visit <= 2; ++visit) {
        actions->TryPutAtkOrder();
        Run(0.3f);
        EXPECT_FALSE(unit->InvincibleState.IsActive());
        Run(0.3f);
        EXPECT_EQ(struck, visit);
        EXPECT_TRUE(unit->InvincibleState.IsActive());   // from 0.4 to 0.8, unless the state is cut short
        EXPECT_FALSE(animator->Bool("Ready") && visit == 1);
        actions->OnHitAction();
        Run(0.1f);
        EXPECT_FALSE(unit->InvincibleState.IsActive());
        EXPECT_TRUE(animator->Bool("Ready"));
    }
}

TEST_F(ActionTest, SomeActionsWaitUntilTheBlendIsOver) {
    int early = 0, late = 0;
    actions->AddActionConfig("Lunge").RegistEvent(0, [&] { ++early; });
    ActionConfig& dash = actions->AddActionConfig("Dash");
    dash.RegistEvent(0, [&] { ++late; });
    dash.RunInTransitionToOther = false;
    animator->Play("Lunge");
    Frames(2);
    animator->CrossFade("Dash", 0.2f);
    Run(0.1f);
    EXPECT_EQ(early, 1);
    EXPECT_EQ(late, 0);
    Run(0.2f);
    EXPECT_EQ(late, 1);
}

TEST_F(ActionTest, WeaponsBiteForAMoment) {
    struct Case {
        AtkType type;
        bool isCritical;
        float seconds, speed;
    };
    for (const Case& one : {Case{AtkType::WeaponAtk, false, 0.08f, 0.025f},
                            {AtkType::WeaponAtk, true, 0.1f, 0.01f},
                            {AtkType::BulletAtk, false, 0, 1}}) {
        UnitDamageInfo info;
        info.Damage = 150;
        info.AtkType = one.type;
        info.IsCriDamage = one.isCritical;
        actions->OnAttackOther(info);
        float seconds = 0;
        for (; animator->speed < 1 && seconds < 1; seconds += 0.02f) {
            EXPECT_FLOAT_EQ(animator->speed, one.speed);
            Frames(1);
        }
        EXPECT_NEAR(seconds, one.seconds, 0.001f);
    }
}

TEST_F(ActionTest, WhoHasReeledFromAHitIsStunned) {
    animator->Play("Reel");
    Run(0.1f);
    EXPECT_FALSE(unit->ForbidMoveOrderState.IsActive());
    EXPECT_TRUE(animator->Float("Reeling") >= 0 && animator->Float("Reeling") <= 2);
    Run(0.2f);
    EXPECT_TRUE(animator->Bool("_stuning"));
    for (BaseCountState* state :
         {&unit->ForbidMoveOrderState, &unit->ForbidTurnOrderState, &unit->ForbidCastSkillState}) {
        EXPECT_TRUE(state->IsActive());
    }
    Run(0.6f);
    EXPECT_FALSE(unit->ForbidMoveOrderState.IsActive());
}

TEST_F(ActionTest, StatesCarryTheirUnit) {
    unit->object->Add<Body>()->useGravity = false;
    animator->Play("Lunge");
    Run(0.6f);
    EXPECT_NEAR(unit->Position().z, 3, 0.1f);
    animator->Play("Dash");
    Run(0.1f);
    EXPECT_TRUE(animator->Bool("_dashing"));
    Run(0.5f);
    EXPECT_NEAR(unit->Position().z, -1, 0.1f);
    EXPECT_FALSE(animator->Bool("_dashing"));
    animator->Play("Dash");
    Run(0.15f);
    animator->Play("Stand");   // the dash ends with its state
    Run(0.5f);
    EXPECT_LT(unit->Position().z, -1.1f);
    EXPECT_GT(unit->Position().z, -4.5f);   // -5 would be all of it
}

TEST_F(ActionTest, TheWhirlwindStrikesAgainAndAgainUntilItIsBrokenOff) {
    Ref<UnitBase> player = MakeUnit({0, 0, 0}, "TestFighter");
    player->object->Add<Animator>()->SetController("Fighter");
    Ref<PlayerActionManager> moves = player->object->Add<PlayerActionManager>();
    moves->SetIn(player);
    int blows = 0;
    Ref<AtkHelperObj> hitBox = moves->GetAtkActionController()->FindAtkObjWithName("Once");
    hitBox->object->SetName("XuanFengHuiZhuan");
    hitBox->OnAtkHelperObjSelectedStartEvent.Add([&] { ++blows; });
    Frames(2);
    moves->UsedAnimator()->Play("SwordBuff314");
    Run(2.8f);   // begins after 0.6 s and lasts for 2
    EXPECT_EQ(blows, 13);
    EXPECT_TRUE(moves->UsedAnimator()->Bool("XuanFengHuiZhuanEnd"));

    moves->UsedAnimator()->Play("Stand");
    Frames(3);
    moves->UsedAnimator()->Play("SwordBuff314");
    Run(1);
    int before = blows;
    moves->UsedAnimator()->Play("Stand");
    Run(1);
    EXPECT_EQ(blows, before);
}
