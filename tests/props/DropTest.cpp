#include "battle/BattleManager.h"
#include "bosses/boss11/Boss11Controller.h"
#include "engine/Scenes.h"
#include "engine/Shared.h"
#include "engine/physics/Body.h"
#include "props/MagicPropConfigData.h"
#include "props/PropTavrekController.h"
#include "props/actions/BossPropActions.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SwordPart.h"
#include "tests/props/PropTest.h"

#include <set>

static Ref<UnitBase> MakeDoomed(const std::string& actions) {
    return EngineTest::MakeFromData(R"({ "position": [9, 1, 0], "UnitBase": { "status": { "hp": 1 } }, )" +
                                    actions + "}")
        ->Get<UnitBase>();
}

TEST_F(PropTest, OnlyMissingSwordPartsDropAndEachOfThemOnce) {
    MakeObject<BattleManager>();
    for (int id = 3020; id < 3026; ++id)
        BackpackData::Instance().Add(ItemRepertory::GetBackpackItemInfoById(id), 1);
    const std::string drop = R"("UnitAction_DeadDropSwordPart": { "sword": 302, "least": 2, "most": 3 })";
    Ref<UnitBase> inChallenge = MakeDoomed(drop), first = MakeDoomed(drop), second = MakeDoomed(drop);
    Frames(1);
    BattleManager::isDailyChallengeBattle = true;
    inChallenge->SetDead();
    EXPECT_TRUE(props->AllProps.empty());
    BattleManager::isDailyChallengeBattle = false;
    first->SetDead();
    second->SetDead();
    std::multiset<int> dropped;
    for (const Ref<PickableProp>& prop : props->AllProps)
        dropped.insert(prop->Get<SwordPart>()->configInfo.id);
    EXPECT_EQ(dropped, (std::multiset{3026, 3027}));
}

TEST_F(PropTest, ACrateFliesApartWithItsGoldAndOneHealthPickup) {
    Ref<UnitBase> crate = MakeDoomed(R"(
        "UnitAction_DeadExplose": { "blast": 400, "center": "Middle", "place": "Middle", "gold": "@Prop_Gold1",
                                    "health": "@Prop_Hp", "goldCount": 3 },
        "children": [{ "name": "Middle" },
                     { "name": "Lid", "position": [0, 1, 0], "Body": { "isKinematic": true }, "BoxCollider": { "isTrigger": true } }])");
    Ref<SceneObject> lid = crate->object->FindChild("Lid");
    Frames(1);
    crate->SetDead();
    Run(0.3f);
    EXPECT_GT(lid->Position().y, 2.5f);
    EXPECT_EQ(props->GoldPropCount(), 3);
    EXPECT_EQ(props->AllProps.size(), 4u);
}

TEST_F(PropTest, ThePilotWalksBackToTheBossWhenHeIsLetGo) {
    MakeObject<BattleManager>();
    Ref<UnitBase> robot =
        MakeFromData(R"({ "layer": "Unit", "position": [0, 0, 10], "Body": { "isKinematic": true },
        "CapsuleCollider": { "height": 6, "radius": 1.7, "center": [0, 3, 0] },
        "UnitBase": { "isBoss": true, "status": { "hp": 100 } } })")
            ->Get<UnitBase>();
    BattleManager::instance->BossUnitList = {robot};
    Ref<PickableProp> pilot = props->CreatePickableProp("Prop_Tavrek", {0, 6, 9});
    pilot->Get<PropTavrekController>()->OnPartDestroyStart();
    Run(19);
    EXPECT_TRUE(pilot) << "he is the player's to take, even at the robot's feet";
    Run(3);
    EXPECT_FALSE(pilot);

    pilot = props->CreatePickableProp("Prop_Tavrek", player->Position() + Up);
    pilot->Get<PropTavrekController>()->OnPlayerThrowStart();
    Run(1);
    EXPECT_TRUE(pilot) << "who has thrown him doesn't get him again";
    Run(3);
    EXPECT_FALSE(pilot);
}

TEST_F(PropTest, OneFlyingSwordGathersAllAndEachFollowsOnce) {
    ExpectError("needs an agent and a boss core");   // only its lists matter here
    Ref<Boss11Controller> master =
        MakePrepared<Boss11Controller>("Master", [](auto& will) { will.SetEnabled(false); });
    for (float x : {0.0f, 6.0f, 9.0f}) {
        Ref<PickableProp> sword = props->CreatePickableProp("Prop", {x, 1, 0});
        sword->object->Add<PropAction_Boss11FlySwordsGatheredTogether>()->m_FlySwordPrefab =
            Templates::Find("FollowingSword");
        master->m_PropFlySwordList.push_back(sword);
    }
    Run(1);
    EXPECT_TRUE(props->AllProps.empty());
    ASSERT_EQ(player->flySwordSurroundingList.size(), 3u);
    player->object->SetPosition({10, 0, 10});
    Run(3);
    EXPECT_NEAR(Distance(player->flySwordSurroundingList[2]->Position(), player->Position()), 3.6f, 0.3f);
}

TEST_F(PropTest, MagicMakesWhatItCanAndSaysWhenItCannot) {
    using enum MagicInfo::MagicType;
    Ref<ActionManagerBase> caster = player->ActionManager();
    EXPECT_TRUE((MagicInfo{Gold, 5, {}}.CreateMagicReward(caster)));
    EXPECT_EQ(props->GoldPropCount(), 5);
    EXPECT_FALSE((MagicInfo{Audience, 0, {}}.CreateMagicReward(caster)));
    SetSceneType(SceneType::RestScene);
    EXPECT_FALSE((MagicInfo{Normal, 1, {Templates::Find("Prop_Tavrek")}}.CreateMagicReward(caster)));
    EXPECT_EQ(props->AllProps.size(), 5u);

    SetSceneType(SceneType::BattleScene);
    for (const char* file : {"magic/player", "magic/cube_boss"}) {
        Shared<MagicPropConfigData> magic(file);
        for (const MagicInfo& surprise : magic->magicPropInfoList) surprise.CreateMagicReward(caster);
    }
    Run(0.5f);
}
