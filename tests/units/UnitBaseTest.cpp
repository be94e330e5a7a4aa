#include "tests/units/UnitTest.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Layers.h"
#include "skills/SkillManager.h"

namespace {

class UnitBaseTest : public UnitTest {
public:
    Ref<UnitBase> unit = MakeUnit("Unit");
};

class Runner : public UnitBase {
public:
    int changes = 0;
    void OnMoveSpdChanged() override { ++changes; }
};
REGISTER_COMPONENT(Runner) {}

class Kick : public SkillBase {};
REGISTER_COMPONENT(Kick) {}
class LearntKick : public SkillBase {};
REGISTER_COMPONENT(LearntKick) {}

}   // namespace

TEST_F(UnitBaseTest, SidesKnowTheirEnemies) {
    // Rows: this unit. Columns: the other. Enemy, Player, Npc, Victim.
    const char* table[] = {"-x-x", "x--x", "---x", "xxxx"};
    for (int own = 0; own < 4; ++own) {
        for (int other = 0; other < 4; ++other) {
            unit->SetUnitForce(static_cast<UnitForce>(own));
            EXPECT_EQ(unit->IsEnemyToForce(static_cast<UnitForce>(other)), table[own][other] == 'x')
                << own << " to " << other;
        }
    }
}

TEST_F(UnitBaseTest, BansAndBlockedBuffsCountTheirSources) {
    unit->ForbidUnitAllActionState(true);
    unit->ForbidUnitAllActionState(true);
    for (int left : {1, 0}) {
        unit->ForbidUnitAllActionState(false);
        for (BaseCountState* state : {&unit->ForbidMoveOrderState, &unit->ForbidTurnOrderState,
                                      &unit->ForbidCastSkillState, &unit->ForbidDashOrderState}) {
            EXPECT_EQ(state->StateCount(), left);
        }
    }
    EXPECT_EQ(unit->ForbidAttackState.StateCount(), 0);

    unit->AddBlockFactor(BuffFactor::Slow | BuffFactor::Stun);
    unit->RemoveBlockFactor(BuffFactor::Stun);
    EXPECT_TRUE(unit->IsBlockBuff(BuffFactor::Slow));
    EXPECT_FALSE(unit->IsBlockBuff(BuffFactor::Stun));
}

TEST_F(UnitBaseTest, AHitIdIsKeptForTheLongerTime) {
    unit->AddNewIdBuff(7, 0.5f);
    unit->AddNewIdBuff(7, 0.2f);
    Run(0.46f);
    EXPECT_TRUE(unit->IsContainsTimeIdBuff(7));
    Run(0.06f);
    EXPECT_FALSE(unit->IsContainsTimeIdBuff(7));
}

TEST_F(UnitBaseTest, OnlyWhatWasAGhostReturns) {
    int unitLayer = Layers::Number("Unit"), ghostLayer = Layers::Number("GhostUnit");
    Ref<SceneObject> hat = SceneObject::New("Hat", unit->object);
    unit->object->SetLayer(unitLayer);
    unit->GhostState.SetState(true);
    Ref<SceneObject> late = SceneObject::New("Late", unit->object);
    late->SetLayer(ghostLayer);
    EXPECT_EQ(unit->object->Layer(), ghostLayer);
    EXPECT_EQ(hat->Layer(), Layers::Default);
    unit->GhostState.SetState(false);
    EXPECT_EQ(unit->object->Layer(), unitLayer);
    EXPECT_EQ(late->Layer(), ghostLayer);
}

TEST_F(UnitBaseTest, TheLivingRegainPointsOnceASecond) {
    unit->statusBase.HpRecover = 5;
    unit->statusBase.Calculate();
    unit->SetHpCurrent(92);
    Run(1.02f);
    EXPECT_EQ(unit->HpCurrent(), 97);
    Run(1.02f);
    EXPECT_EQ(unit->HpCurrent(), 100);
    unit->SetDead();
    Run(1.1f);
    EXPECT_EQ(unit->HpCurrent(), 0);
}

TEST_F(UnitBaseTest, SeveralChangesOfABuffAreHeardAtOnce) {
    Ref<Runner> runner = MakeUnit<Runner>("Runner");
    auto node = std::make_shared<UnitAttributeNode>();
    node->Hp = 50;
    node->MoveSpd = 2;
    runner->AddBuffNode(node);
    EXPECT_EQ(runner->changes, 1);
    EXPECT_EQ(runner->HpCurrent(), 150);
    runner->RemoveBuffNode(node);
    EXPECT_EQ(runner->HpCurrent(), 100);
    runner->ResetDefaultStatus(500, 30);
    EXPECT_EQ(runner->HpCurrent(), 500);
    EXPECT_EQ(runner->statusBase.AttackMax, 30);
}

TEST_F(UnitBaseTest, AResetLeavesThePlayerWhatItWasBornWith) {
    unit->object->SetTag("Player");
    unit->SkillManager()->AddSkill<Kick>(false)->IsDefaultSkill = true;
    unit->SkillManager()->AddSkill<LearntKick>(false);
    unit->SetHpCurrent(1);
    unit->ResetToDefault();
    Frames(1);
    EXPECT_EQ(unit->HpCurrent(), 100);
    const auto& skills = unit->SkillManager()->SkillList();
    ASSERT_EQ(skills.size(), 1u);
    EXPECT_TRUE(skills[0]->GetType().Is(Type::Of<Kick>()) && skills[0]->IsDefaultSkill);
}
