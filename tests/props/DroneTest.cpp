#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "player/drones/Action_Rena.h"
#include "player/drones/Rena.h"
#include "player/input/InputConsts.h"
#include "skills/SkillManager.h"
#include "tests/props/PropTest.h"

class DroneTest : public PropTest {
public:
    DroneTest() {
        command = player->SkillManager()->FindSkill<Action_Rena>();
        player->SkillManager()->OnStartSkillEffectEvent.Add(
            [this](Ref<SkillBase> skill) { volleys += skill == command; });
    }

    Ref<Action_Rena> command;
    int volleys = 0;
};

TEST_F(DroneTest, TheChainGrowsInTheSkinOfTheFirstAndShrinksFromItsEnd) {
    Ref<Rena> first = player->renaList.at(0);
    first->ChangeSkin(Templates::Find("RenaLaserModel"));
    player->SetRenaNumber(3);
    Ref<Rena> third = player->renaList.at(2);
    EXPECT_EQ(third->SkinModel(), first->SkinModel());
    player->object->SetPosition({0, 0, 20});
    Run(5);
    EXPECT_LT(Distance(first->Position(), player->Position()), 2.5f);
    EXPECT_GT(Distance(third->Position(), player->Position()), 4.5f);
    player->SetRenaNumber(1);
    EXPECT_TRUE(first);
    EXPECT_FALSE(third);
}

TEST_F(DroneTest, EveryModelHurtsTheBossAboutAlike) {
    MakeObject<BattleManager>();
    Ref<UnitBase> boss =
        MakeFromData(R"({ "layer": "Unit", "position": [0, 0, 8], "Body": { "isKinematic": true },
        "CapsuleCollider": { "height": 6, "radius": 1.7, "center": [0, 3, 0] },
        "UnitBase": { "isBoss": true, "status": { "hp": 100000 } } })")
            ->Get<UnitBase>();
    BattleManager::instance->BossUnitList = {boss};
    for (const char* model : {"RenaGunModel", "RenaLaserModel", "RenaSweeperModel", "RenaSeekerModel"}) {
        player->renaList[0]->ChangeSkin(Templates::Find(model));
        command->RefreshSkillCd();
        int before = boss->HpCurrent();
        Run(0.1f);
        Tap(InputConsts::Rena);
        Run(4);
        EXPECT_NEAR(before - boss->HpCurrent(), 85, 35) << model;
    }
}

TEST_F(DroneTest, GoldShortensTheCooldownAndTheFirstBlowMakesItAutomatic) {
    Tap(InputConsts::Rena);
    float remaining = command->RemainCd();
    for (int i = 0; i < 10; ++i) BattleManager::TempResourceManager().AddTempPickedGold(5);
    EXPECT_NEAR(command->RemainCd(), remaining - 3, 0.01f);
    Run(28);
    EXPECT_EQ(volleys, 1);
    Tap(InputConsts::Attack);
    Frames(2);
    EXPECT_EQ(volleys, 2);
}

TEST_F(DroneTest, RechargesWaitTheirTurnAndHoldNobodyUp) {
    Give("Prop_RenaRecharger");
    Run(1);
    Give("Prop_RenaRecharger");
    EXPECT_EQ(volleys, 1);
    EXPECT_TRUE(command->IsReady());
    EXPECT_TRUE(Rena::IsForcedCritical());
    Tap(InputConsts::Rena);
    EXPECT_FALSE(player->SkillManager()->IsCasting());
    Run(3);
    EXPECT_EQ(volleys, 2);
    Run(7);
    EXPECT_EQ(volleys, 3);
    EXPECT_FALSE(Rena::IsForcedCritical());
}

TEST_F(DroneTest, WithoutCooldownsVolleysDoNotPileUp) {
    player->SkillManager()->IsSkillNoCD = true;
    command->SetAutoAttack();
    Run(2);
    player->SkillManager()->IsSkillNoCD = false;
    Run(15);
    EXPECT_EQ(volleys, 2);
}
