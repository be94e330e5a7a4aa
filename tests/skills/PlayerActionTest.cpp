/*
 * Presses virtual buttons for the attack, dash and jump skills of a bare unit and checks what they
 * order from the animator. Press and Release each run a frame, so the skills have seen the button
 * before the next line. An order is an animator trigger, which TakeOrder reads and clears. The
 * dash test also measures the way covered, for which the fixture supplies a floor and a body.
 */
#include "core/time/TimeManager.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "player/input/InputConsts.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_LimitDodge.h"
#include "skills/player/Action_Attack.h"
#include "skills/player/Action_Dash.h"
#include "skills/player/Action_Jump.h"
#include "swordcasting/buffs/MoveSwordBuffs.h"
#include "tests/support/EngineTest.h"
#include "units/UnitBase.h"

namespace {

class ChargedBlow : public SkillBase {
public:
    ChargedBlow() { skillHotButton = SkillHotButton::Charge; }
    int count = 0;
    void OnStartEffect() override { SkillBase::OnStartEffect(), ++count; }
};
REGISTER_COMPONENT(ChargedBlow) {}

// A player on an endless floor who answers to the buttons.
class PlayerActionTest : public EngineTest {
public:
    PlayerActionTest() {
        Ref<TimeManager> time = MakeObject<TimeManager>();
        time->groupNames = {"Player"};
        Ref<SceneObject> floor = SceneObject::New("Floor");
        // The box is 2 high, so its top lies at y = 0. The player's box reaches from 0 to 2, and
        // he stands on the floor from the start.
        floor->SetPosition({0, -1, 0});
        floor->Add<BoxCollider>()->SetSize({200, 2, 200});
        Ref<SceneObject> object = SceneObject::New("Player");
        object->SetTag("Player");
        Ref<Body> body = object->Add<Body>();
        body->freezeRotation = AllAxes;
        Ref<BoxCollider> shape = object->Add<BoxCollider>();
        shape->SetSize({1, 2, 1});
        shape->SetCenter({0, 1, 0});
        // Keeps his own friction from braking the dash, whose length is measured.
        shape->material.friction = 0;
        animator = SceneObject::New("Model", object)->Add<Animator>();
        animator->SetController("Swordsman");
        unit = object->Add<UnitBase>();
        skills = unit->SkillManager();
        Frames(2);
    }

    static void Press(int action) { Input::SetVirtualButton(action, true), Frames(1); }
    static void Release(int action) { Input::SetVirtualButton(action, false), Frames(1); }
    // Clearing the trigger matters: an order left set would be taken for the answer to the next
    // button.
    bool TakeOrder(const char* name) {
        bool isOrdered = animator->Bool(name);
        animator->ResetTrigger(name);
        return isOrdered;
    }

    Ref<Animator> animator;
    Ref<UnitBase> unit;
    Ref<SkillManager> skills;
};

using InputConsts::Attack;
using InputConsts::Dodge;
using InputConsts::Jump;

}   // namespace

TEST_F(PlayerActionTest, WithoutAChipEveryPressStrikesAtOnce) {
    skills->AddSkill<Action_Attack>(false);
    for (int i = 0; i < 3; ++i) {
        Press(Attack);
        EXPECT_TRUE(TakeOrder("Input_Atk"));
        // Letting go must not strike a second time.
        Release(Attack);
        EXPECT_FALSE(TakeOrder("Input_Atk"));
    }
    unit->ForbidAttackState.SetState(true);
    Press(Attack);
    EXPECT_FALSE(TakeOrder("Input_Atk"));
}

TEST_F(PlayerActionTest, EveryPressStrikesAtOnceAndAHeldButtonCharges) {
    Ref<Action_Attack> attack = skills->AddSkill<Action_Attack>(false);
    Ref<SceneObject> sparks = SceneObject::New("Sparks"), glow = SceneObject::New("Glow");
    // Both start switched off, so finding one active later is the attack's doing.
    sparks->SetActive(false), glow->SetActive(false);
    attack->chargeFX = sparks;
    attack->chargeLastFX = glow;
    Ref<ChargedBlow> blow = skills->AddSkill<ChargedBlow>(false);
    // Held for 0.1 nothing shows, for 1 the sparks show but no blow follows, for 2 the glow shows
    // too and the release sets off the blow. count is not reset between rows, so a row after {2,
    // 1} would have to expect the sum.
    struct {
        float held;
        int blows;
    } cases[] = {{0.1f, 0}, {1, 0}, {2, 1}};
    for (auto& [held, blows] : cases) {
        Press(Attack);
        EXPECT_TRUE(TakeOrder("Input_Atk")) << held;
        Run(held);
        EXPECT_EQ(sparks->IsActive(), held > 0.3f);
        EXPECT_EQ(glow->IsActive(), blows > 0);
        Release(Attack);
        Frames(1);
        EXPECT_FALSE(sparks->IsActive() || glow->IsActive());
        EXPECT_FALSE(TakeOrder("Input_Atk")) << held;
        EXPECT_EQ(blow->count, blows) << held;
    }

    // What breaks the charge must not turn into an attack in the air.
    Press(Attack);
    // Drops the order of the press itself, so that the check after the release sees only what the
    // release did.
    TakeOrder("Input_Atk");
    Run(1);
    animator->SetBool("Jumping", true);
    Run(0.2f);
    Release(Attack);
    EXPECT_FALSE(TakeOrder("Input_Atk"));
    Press(Attack);
    EXPECT_TRUE(TakeOrder("Input_Atk")) << "but a new press may";
}

TEST_F(PlayerActionTest, ADashCarriesThePlayerForward) {
    Ref<Action_Dash> dash = skills->AddSkill<Action_Dash>(false);
    Ref<SwordBuff304> suit;
    // The buff is added at the end of a pass, so the first dash is plain and the second has
    // SwordBuff304 with a count of 8: 6 * 1.3 = 7.8.
    for (float way : {6.0f, 7.8f}) {
        float start = unit->Position().z;
        Press(Dodge);
        EXPECT_TRUE(TakeOrder("Input_Dash"));
        EXPECT_TRUE(unit->BuffManager()->ContainsBuff<Buff_LimitDodge>());
        EXPECT_TRUE(unit->ForbidMoveOrderState.IsActive());
        Release(Dodge);
        Run(0.4f);
        EXPECT_NEAR(unit->Position().z - start, way, 0.1f);
        EXPECT_FALSE(unit->ForbidMoveOrderState.IsActive());
        EXPECT_FALSE(dash->CheckAvailable()) << "not yet";
        // The dash must become available again between 0.4 and 0.85 seconds after the press.
        Run(0.45f);
        EXPECT_TRUE(dash->CheckAvailable());
        suit = unit->BuffManager()->AddBuff<SwordBuff304>(true);
        suit->info.count = 8;
    }
    // A forced dash that is forbidden must be dropped after one frame, or it would break out later
    // when dashing is allowed again.
    dash->forceCasted = true;
    unit->ForbidDashOrderState.SetState(true);
    Frames(1);
    EXPECT_FALSE(dash->forceCasted) << "one attempt";
}

TEST_F(PlayerActionTest, AThirdJumpInTheAirDoesNothing) {
    Ref<Action_Jump> jump = skills->AddSkill<Action_Jump>(false);
    jump->canJumpTwice = true;
    int jumps = 0;
    for (int i = 0; i < 3; ++i) {
        Press(Jump);
        if (TakeOrder("Input_Jump")) ++jumps;
        Release(Jump);
        // Short enough that the second and third press find him still in the air.
        Run(0.3f);
    }
    EXPECT_EQ(jumps, 2);
    // Time to land, after which the jumps are counted afresh.
    Run(2);
    Press(Jump);
    EXPECT_TRUE(TakeOrder("Input_Jump")) << "on the ground again";
}
