// Whatever ends a move of the player's, and whenever: nothing of it goes on.
#include "battle/BattleManager.h"
#include "engine/animation/Animator.h"
#include "engine/effects/lines/Trail.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "skills/SkillManager.h"
#include "skills/player/Action_Jump.h"
#include "skills/player/Action_Performance.h"
#include "tests/support/ArenaTest.h"
#include "units/actions/ActionManagerBase.h"
#include "units/damage/DamageManager.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

namespace {

using namespace InputConsts;

struct Move {
    std::string state;
    std::vector<int> buttons;   // the last one again and again, until the move begins
    float apart = 0.1f;
};
void PrintTo(const Move& move, std::ostream* out) { *out << move.state; }

class BrokenOffMoveTest : public ArenaTest, public testing::WithParamInterface<Move> {
protected:
    BrokenOffMoveTest() {
        SetSceneType(SceneType::BattleScene);
        MakeObject<BattleManager>();
        player = AddPlayer();
        player->WaitReBirthState.SetState(true);
        player->Animator()->SetBool(GetParam().state, true);   // sets of sword parts bring theirs
        for (const Ref<AtkHelperObj>& hitBox : HitBoxes()) {
            hitBox->OnAtkHelperObjSelectedStartEvent.Add([this] { ++blows; });
        }
        Run(0.5f);
    }

    const std::vector<Ref<AtkHelperObj>>& HitBoxes() const {
        return player->ActionManager()->GetAtkActionController()->AtkHelperList;
    }

    void Begin() {
        player->action_Performance()->SetUseCount(1);
        player->SkillManager()->RefreshAllSkill();
        const auto& [state, buttons, apart] = GetParam();
        for (size_t i = 0; i + 1 < buttons.size(); ++i) Tap(buttons[i]), Run(apart);
        for (int i = 0; i < 30 && !player->Animator()->Current().Is(state); ++i)
            Tap(buttons.back()), Frames(3);
        ASSERT_TRUE(player->Animator()->Current().Is(state));
    }

    void BeStruck(bool isThrown) {
        UnitDamageInfo blow = Blow(player, 1);
        blow.HitPower = 1000;
        blow.AtkType = AtkType::UnavoidableAtk;
        DamageManager::DoDamage(blow);
        if (isThrown) player->HitFly({6, 8, 0});
    }

    // What is left of the move; empty when nothing is.
    std::string Rest() const {
        for (const Ref<AtkHelperObj>& hitBox : HitBoxes()) {
            if (hitBox->IsSelecting()) return hitBox->object->Name() + " still strikes";
        }
        for (const BaseCountState* state :
             {&player->ForbidMoveOrderState, &player->ForbidTurnOrderState, &player->ForbidPlayerTurnOrder,
              &player->ForbidTurnToDashDirState, &player->ForbidDashOrderState, &player->ForbidAttackState,
              &player->ForbidCastSkillState, &player->InvincibleState,
              &player->IgnoreExtraRigidbodyMovementState}) {
            if (state->StateCount() != 0) return "a state is raised or owed";
        }
        for (const Ref<Trail>& trail : player->object->GetAllBelow<Trail>()) {
            if (trail->emitting) return "the trail " + trail->object->Name();
        }
        for (const char* effect : {"DashWind", "JumpDust", "Charging", "Charged"}) {
            if (player->object->FindBelow(effect)->IsActive()) return std::string("the effect ") + effect;
        }
        if (player->SkillManager()->IsCasting()) return "a skill is being cast";
        if (Time::Scale() != 1 || player->Animator()->speed != 1) return "the pace is off";
        if (player->Rigidbody()->isKinematic || !player->Rigidbody()->useGravity) return "he hangs";
        if (player->IsMoving()) return "he moves";
        return player->Animator()->Current().Is("Idle") ? "" : "he does not stand";
    }

    Ref<PlayerUnit> player;
    int blows = 0;
};

}   // namespace

TEST_P(BrokenOffMoveTest, NothingOfItGoesOn) {
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"a blow", [&] { BeStruck(false); }},
        {"a throw", [&] { BeStruck(true); }},
        {"death",
         [&] {
             player->SetHpCurrent(0);
             player->TriggerDeathCheck();
             Run(0.2f);
             player->ReBirthOnWaitBirth(1);
             player->WaitReBirthState.SetState(true);
         }},
        {"a dash", [&] { Tap(Dodge); }},
        {"a jump", [&] { Tap(Jump); }},
    };
    for (const auto& [end, breakOff] : ends) {
        for (float moment : {0.0f, 0.1f, 0.25f, 0.4f, 0.6f}) {
            SCOPED_TRACE(std::string(end) + " after " + std::to_string(moment));
            player->object->SetPosition({0, 0.05f, 0});
            ASSERT_NO_FATAL_FAILURE(Begin());
            Run(moment);
            if (end == std::string("a jump") &&
                !player->SkillManager()->FindSkill<Action_Jump>()->CheckAvailable()) {
                Run(2);   // there is none in the air
                continue;
            }
            breakOff();
            Run(0.2f);   // what has begun to fall may end
            const int before = blows;
            EXPECT_TRUE(RunUntil([&] { return Rest().empty(); }, 4)) << Rest();
            Run(0.5f);
            EXPECT_EQ(blows, before) << "it strikes later";
            EXPECT_EQ(Rest(), "") << "and it begins anew";
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Moves, BrokenOffMoveTest,
                         testing::Values(Move{"A1", {Attack}}, Move{"A3", {Attack}}, Move{"A5", {Attack}},
                                         Move{"Sting", {Dodge, Attack}}, Move{"A1Air", {Jump, Attack}},
                                         Move{"A3Air", {Jump, Attack}}, Move{"Dash", {Dodge}},
                                         Move{"Jump", {Jump}}, Move{"Performance", {Perform}},
                                         Move{"SwordBuff304", {Dodge, Attack}},
                                         Move{"SwordBuff307", {Jump, Attack}, 0.35f},
                                         Move{"SwordBuff308", {Jump, Attack}},
                                         Move{"SwordBuff314", {Attack}}),
                         [](const auto& test) { return test.param.state; });
