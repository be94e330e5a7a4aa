// Whatever the player can hold, however its use ends: afterwards he is free. New items, chips and skills are
// found by their classes and need no entry here.
#include "battle/BattleManager.h"
#include "core/time/TimeManager.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/input/Input.h"
#include "frontend/EscMenu.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/input/InputConsts.h"
#include "skills/SkillManager.h"
#include "tests/support/ArenaTest.h"
#include "ui/framework/UIManager.h"
#include "units/actions/ActionManagerBase.h"
#include "units/damage/DamageManager.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "yard/skills/Arsenal.h"

namespace {

// The parameter names one item, chip or skill. A round is BeginUse, something that ends the use,
// and ExpectFree, which also removes the skill so that the next round can give it anew. What
// counts as normal for camera and hands is recorded once in SetUp and serves all rounds.
class NeverATrapTest : public ArenaTest, public testing::WithParamInterface<std::string> {
protected:
    void SetUp() override {
        player = LoadBattle(1);
        BattleManager::instance->SetBossAIActive(false);
        boss = BattleManager::instance->BossUnitList.front();
        boss->ResetDefaultStatus(1000000, 0);
        // He must stand before the camera and his hands are recorded, or Trap() would compare with
        // a passing moment.
        ASSERT_TRUE(RunUntil([&] { return IsStanding(); }));
        normalCamera = CameraController::instance->CurrentVirtualCam();
        inHand = ThingsInHands();
    }

    // Up to a moment after the press that begins it.
    void BeginUse() {
        // Subtracting -0.05 lifts him slightly above the height that Flat gives. Six on each axis
        // makes about 8.5 to the boss.
        player->object->SetPosition(Flat(boss->Position()) - Vec3(6, -0.05f, 6));
        player->FacePosition(boss->Position());
        player->SetHpPercent(1);
        // Cleared before it is raised, so that it is raised once however many rounds went before.
        player->WaitReBirthState.ClearState();
        player->WaitReBirthState.SetState(true);   // no death loses the battle
        ASSERT_TRUE(Arsenal::Give(*player, GetParam()));
        skill = player->SkillManager()->FindSkill(GetParam());
        // Read before any time runs: the skill may be gone after the Run below, which is why the
        // Ref is tested there.
        hasUse = skill->SkillType == SkillType::Active || skill->IsAutoPassiveSkill;
        player->UnitStatus().SetMpPercent(1);
        Run(0.1f);
        if (!skill || skill->SkillType == SkillType::Passive) return;
        // A charge skill needs the attack button held and let go; the others answer to a tap on
        // their own action.
        if (skill->skillHotButton == SkillHotButton::Charge) {
            Input::SetVirtualButton(InputConsts::Attack, true);
            Run(2);
            Input::SetVirtualButton(InputConsts::Attack, false);
        } else {
            Tap(skill->PlayerActionID());
        }
        Run(0.16f);
    }

    // Aimed items wait for another press.
    void FinishUse() {
        // The use is over when the skill is no longer the one being cast, or is gone. The limit of
        // 40 * 0.5 = 20 seconds, taps aside, keeps an endless use from hanging the test;
        // ExpectFree then reports it.
        for (int press = 0; press < 40 && skill && player->SkillManager()->CurrentCastingSkill() == skill;
             ++press) {
            if (skill->skillHotButton == SkillHotButton::Prop) Tap(InputConsts::Prop);
            Run(0.5f);
        }
        // A use may kill its user. BeginUse has made death wait for a rebirth, and this ends the
        // wait.
        player->ReBirthOnWaitBirth(1);
    }

    void Strike(int damage) {
        UnitDamageInfo blow = Blow(player, damage, boss);
        // The damage may be as small as 1, so the force that is to break the use is set
        // separately.
        blow.HitPower = 10000;
        blow.AtkType = AtkType::UnavoidableAtk;
        DamageManager::DoDamage(blow);
    }

    bool IsStanding() const { return player->Animator()->Current().Is("Idle") && player->IsOnGround(); }

    // Beside his sword, which one item exchanges for good.
    size_t ThingsInHands() const {
        // Counts mesh renderers, so a thing left in a hand changes the sum. The counts are
        // unsigned: "Blades" has to hang below one of the other three nodes, or the difference
        // could wrap around.
        auto below = [this](const char* node) {
            return player->object->FindBelow(node)->GetAllBelow<MeshRenderer>().size();
        };
        return below("ArmR") + below("ArmL") + below("Item Anchors") - below("Blades");
    }

    // What keeps the player from being free; empty when nothing does.
    std::string Trap() const {
        if (player->SkillManager()->IsCasting()) return "a skill is being cast";
        // The count is compared with 0 instead of asking IsActive(), so that a state released once
        // too often is found as well as one still raised.
        for (const BaseCountState* state :
             {&player->ForbidMoveOrderState, &player->ForbidTurnOrderState, &player->ForbidPlayerTurnOrder,
              &player->ForbidTurnToDashDirState, &player->ForbidDashOrderState, &player->ForbidAttackState,
              &player->ForbidCastSkillState, &player->ForbidCastSkillWhileSilenceState, &player->GhostState,
              &player->PlayerThrowActionState, &player->IgnoreExtraRigidbodyMovementState}) {
            if (state->StateCount() != 0) return "a state is raised or owed";
        }
        for (const Ref<AtkHelperObj>& hitBox :
             player->ActionManager()->GetAtkActionController()->AtkHelperList) {
            if (hitBox->IsSelecting()) return "the blow " + hitBox->object->Name() + " goes on";
        }
        if (Time::Scale() != 1) return "the engine's clock is off";
        // A group can be slowed on its own, so each is compared with the unscaled time even though
        // the global scale is 1.
        for (const auto& group : TimeManager::instance->TimeGroups()) {
            if (group->DeltaTime() != Time::UnscaledDelta()) return "a time group is off";
        }
        // Then the cheering has a camera of its own, and nobody hurts the winner.
        bool isOver = BattleManager::instance->hasEnd;
        if (!isOver && player->InvincibleState.StateCount() != 0) return "he is invincible";
        bool isNormal = CameraController::instance->CurrentVirtualCam() == normalCamera;
        // After the win only the comparison with normalCamera is dropped; a TPS camera still
        // counts as a trap.
        if (CameraController::instance->IsTpsCamera() || (!isOver && !isNormal))
            return "the camera is another";
        if (ThingsInHands() != inHand) return "the hands hold something else";
        return IsStanding() ? "" : "he does not stand";
    }

    void ExpectFree(const char* after) {
        SCOPED_TRACE(after);
        Run(0.3f);   // whoever was revived begins to get up
        // He has up to 40 seconds to come free by himself. A failed ASSERT leaves only this
        // function, so callers with more rounds to go wrap the call in ASSERT_NO_FATAL_FAILURE.
        ASSERT_TRUE(RunUntil([&] { return Trap().empty(); }, 40)) << Trap();
        player->SkillManager()->RemoveSkill(skill);   // it may be on the button of a move
        player->object->SetPosition(Flat(boss->Position()) - Vec3(12, -0.05f, 12));
        // Being free is also tried in practice: he must run and really move, then attack, jump and
        // dash.
        Input::SetVirtualAxis(InputConsts::Move_Horizontal, 1);
        EXPECT_TRUE(
            RunUntil([&] { return player->Animator()->Current().Is("Run") && player->IsMoving(); }, 1));
        Input::SetVirtualAxis(InputConsts::Move_Horizontal, 0);
        for (auto [action, state] : {std::pair{InputConsts::Attack, "A1"},
                                     {InputConsts::Jump, "Jump"},
                                     {InputConsts::Dodge, "Dash"}}) {
            // Each action starts from a stand, so that the end of the one before cannot swallow
            // the tap.
            ASSERT_TRUE(RunUntil([&] { return IsStanding(); }, 3));
            Tap(action);
            EXPECT_TRUE(RunUntil([&] { return player->Animator()->Current().Is(state); }, 0.5f)) << state;
        }
        ASSERT_TRUE(RunUntil([&] { return IsStanding(); }, 3));
    }

    Ref<PlayerUnit> player;
    Ref<UnitBase> boss;
    Ref<SkillBase> skill;
    Ref<VirtualCamera> normalCamera;
    size_t inHand = 0;
    bool hasUse = false;   // otherwise only a hit or a death can set it off
};

TEST_P(NeverATrapTest, HoweverItsUseEnds) {
    if (GetParam() == "Prop_AddFlySwordSkill") {
        // This boss has no flying swords to lose, and each of the five uses says so.
        for (int use = 0; use < 5; ++use) ExpectError("Boss11Controller");
    }
    BeginUse();
    Strike(1);
    FinishUse();
    ASSERT_NO_FATAL_FAILURE(ExpectFree("a hit"));

    BeginUse();
    // Health is set to 0 directly, so that no skill which refuses damage can keep this death from
    // coming.
    player->SetHpCurrent(0);
    player->TriggerDeathCheck();
    Run(0.5f);
    player->ReBirthOnWaitBirth(1);
    ASSERT_NO_FATAL_FAILURE(ExpectFree("death"));
    // What only a hit or a death sets off has had both by now, and the rounds below need a use of
    // its own.
    if (!hasUse) return;

    BeginUse();
    FinishUse();
    ASSERT_NO_FATAL_FAILURE(ExpectFree("used to the end"));

    BeginUse();
    UIManager::Instance()->ShowUIForm<EscMenu>();
    Run(1);
    // The use stands still halfway while the menu is open and is finished only after it closes.
    EXPECT_EQ(Time::Delta(), 0) << "the game goes on behind the menu";
    UIManager::Instance()->CloseUIForm<EscMenu>();
    FinishUse();
    ASSERT_NO_FATAL_FAILURE(ExpectFree("the pause menu"));

    BeginUse();
    // Puts off what waits for this time, so that the battle is still there while he is examined.
    BattleManager::instance->gameWinWaitDuration = 1000;
    BattleManager::instance->Win();
    FinishUse();
    ExpectFree("the battle's end");
}

// Runs when the tests are registered, before any fixture exists, so it may rely on nothing that
// SetUp loads.
std::vector<std::string> AllThatThePlayerCanUse() {
    std::vector<std::string> names;
    for (Arsenal::Shelf shelf : {Arsenal::Shelf::Items, Arsenal::Shelf::Chips, Arsenal::Shelf::Skills}) {
        for (const std::string& name : Arsenal::Names(shelf)) {
            // Items all count, chips and skills only with the prefix. Skill classes that tests
            // register for themselves, such as ChargedBlow, lack it.
            bool isOfTheGame = name.starts_with("Skill_") || shelf == Arsenal::Shelf::Items;
            if (isOfTheGame && name != "Skill_SpiderRoboteBoom")
                names.push_back(name);   // needs the spider's body
        }
    }
    return names;
}

// The parameter itself becomes the test's name. GoogleTest accepts only letters, digits and
// underscores there and no name twice.
INSTANTIATE_TEST_SUITE_P(Arsenal, NeverATrapTest, testing::ValuesIn(AllThatThePlayerCanUse()),
                         [](const auto& test) { return test.param; });

}   // namespace
