#include "battle/BattleManager.h"
#include "bosses/boss13/Boss13CabController.h"
#include "bosses/boss13/Boss13CabCore.h"
#include "bosses/boss13/Boss13Controller.h"
#include "bosses/boss13/Boss13Core.h"
#include "bosses/boss13/C1BossFloatCannon.h"
#include "bosses/guns/GunBase.h"
#include "core/save/BattleTempResourceManager.h"
#include "engine/Scenes.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmPanel.h"
#include "player/PlayerUnit.h"
#include "swordcasting/BackpackData.h"
#include "tests/bosses/BossTest.h"
#include "ui/framework/UIManager.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

namespace {

using Boss13Test = BossTest;

// In the real arena, with a mech that waits for the test's orders.
class Boss13BattleTest : public BossTest {
public:
    Boss13BattleTest() : player(LoadBattle(13)), mech(Scenes::Find<Boss13Controller>()) {
        mech->StopAI();
        Run(3);
        player->SetHpPercent(1);
    }

    Ref<PlayerUnit> player;
    Ref<Boss13Controller> mech;
};

}   // namespace

TEST_F(Boss13Test, TheMechsBlowsCanBeEvaded) {
    auto mech = MakeBoss<Boss13Controller>("Boss13");
    ExpectTimeToEvade(
        mech->object,
        {[&] { mech->TripleAttacks(); }, [&] { mech->HorizontalCut(); }, [&] { mech->RotatingAttack(); },
         [] {}, [&] { mech->IceLauncher(); }, [] {}, [&] { mech->DashAttack(); }},
        {"TripleAttack", "HengKan", "RotatingAttack", "IceAttack", "DashAttack"});
}

TEST_F(Boss13Test, TheCabsBlowsCanBeEvaded) {
    auto cab = MakeBoss<Boss13CabController>("Boss13Cab");
    Run(2);
    ExpectTimeToEvade(
        cab->object,
        {[&] { cab->DashAttack(); }, [&] { cab->FireAttack(); }, [] {}, [&] { cab->IceAttack(); }},
        {"DashAttack", "FireAttack", "IceAttack"});
}

TEST_F(Boss13Test, ASeriesIsWholeAgainAfterAStaggerHasCutOneShort) {
    auto mech = MakeBoss<Boss13Controller>("Boss13");
    int dashes = 0, bursts = 0;
    auto blows = mech->bossUnit->ActionManager()->GetAtkActionController();
    blows->FindAtkObjWithName("ContinuousDash")->OnAtkHelperObjSelectedStartEvent.Add([&] { ++dashes; });
    mech->object->FindChild("Shots")->Get<GunBase>()->OnFireStarted.Add([&] { ++bursts; });
    for (auto [move, count] : {std::pair{&Boss13Controller::ContinuousDash, &dashes},
                               std::pair{&Boss13Controller::LazerShoot, &bursts}}) {
        ((*mech).*move)();
        ASSERT_TRUE(RunUntil([count] { return *count == 3; }, 6));
        mech->Stiff();
        Run(1);
        mech->StiffEnd();
        Run(2);
        EXPECT_EQ(*count, 3);
        ((*mech).*move)();
        Run(10);
        EXPECT_EQ(*count, 3 + 5);
    }
}

TEST_F(Boss13BattleTest, CannonsFenceTheArenaFightAndComeBackAtAStagger) {
    player->object->SetPosition({-10, 0, -4});
    mech->FloatCannonLazer();
    Run(2.4f);
    EXPECT_EQ(player->HpPercent(), 1);
    EXPECT_LT(Distance(mech->floatingCannons[0]->Position(), Vec3(-20, 0.7f, -4)), 0.1f);
    Run(0.5f);
    EXPECT_LT(player->HpPercent(), 1);

    mech->FloatCannonAttack();
    Run(3);
    mech->floatingCannons[1]->SetDead();
    mech->Stiff();
    Run(1.2f);
    ASSERT_EQ(mech->floatingCannons.size(), 3u);
    for (const Ref<C1BossFloatCannon>& cannon : mech->floatingCannons) {
        EXPECT_EQ(cannon->object->Parent(), mech->weaponHelperTransform.Get());
        EXPECT_LT(Distance(cannon->Position(), mech->weaponHelperTransform->Position()), 4);
    }
}

TEST_F(Boss13BattleTest, HeRisesAgainInHisCabWhileEverybodyCheersAndOnlyItsFallCounts) {
    BattleManager& battle = *BattleManager::instance;
    mech->FloatCannonAttack();
    Run(0.8f);   // two are out, two still ride
    Vec3 fallenAt = mech->Position();
    mech->Dead();
    EXPECT_TRUE(mech->floatingCannons.empty());
    EXPECT_FALSE(battle.hasEnd);
    EXPECT_EQ(BattleManager::TempResourceManager().lastGetBasicGold, 0);
    EXPECT_TRUE(player->InvincibleState.IsActive());

    const float fought = BattleManager::battleRecordTime;
    ASSERT_TRUE(RunUntil([&] { return mech->m_Boss13Cab->IsActive(); }, 12));
    EXPECT_NEAR(BattleManager::battleRecordTime - fought, 5 + 3, 0.3f);
    EXPECT_NEAR(Distance(mech->m_Boss13Cab->Position(), fallenAt), 8, 0.1f);
    EXPECT_FALSE(player->InvincibleState.IsActive());
    Run(2);
    auto cab = mech->m_Boss13Cab->Get<Boss13CabCore>();
    EXPECT_FALSE(mech->object->IsActive());
    EXPECT_EQ(battle.BossUnitList, std::vector<Ref<UnitBase>>{cab});
    EXPECT_TRUE(cab->AIScript()->IsEnabled());

    cab->SetDead();
    EXPECT_TRUE(battle.hasEnd);
    EXPECT_GT(BattleManager::TempResourceManager().lastGetBasicGold, 0);
    EXPECT_FALSE(cab->m_TavrekAnimator->IsEnabled());
    Run(3);
    EXPECT_TRUE(cab->m_TavrekAnimator->IsEnabled());
    cab->object->SetActive(false);   // out of the picture of the result
    EXPECT_FALSE(cab->m_TavrekAnimator->object->IsActiveInHierarchy());
}

TEST_F(Boss13BattleTest, WhoFallsBeforeHeRisesAgainHasLost) {
    BattleManager::hasUsedFirstAidKitItem = true;
    mech->Dead();
    Run(7);
    player->SetDead();
    EXPECT_EQ(BattleManager::TempResourceManager().lastBattleScore, BattleScoreChecker::LOSE_SCORE);
    Run(2);
    EXPECT_TRUE(mech->m_Boss13Cab->IsActive());
    EXPECT_FALSE(mech->m_Boss13Cab->Get<BehaviourTree>()->IsEnabled());
}

TEST_F(Boss13BattleTest, WhoFellJustBeforeTheMechCanStillTakeAFirstAidKit) {
    BackpackData::Instance().Add({.itemId = BackpackData::FIRST_AID_KIT_ID}, 1);
    player->SetDead();
    Run(0.5f);
    mech->Dead();
    Run(2);
    UIManager::Instance()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
    Run(4);
    EXPECT_TRUE(player->IsAlive());
}
