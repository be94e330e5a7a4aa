#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "engine/Scenes.h"
#include "engine/physics/Body.h"
#include "player/PlayerManager.h"
#include "player/input/InputConsts.h"
#include "props/PlayerThrowActionController.h"
#include "props/PropAddRigPower.h"
#include "props/PropMark.h"
#include "props/PropSkillBase.h"
#include "props/actions/PropAction_AddSkill.h"
#include "props/kinds/GiftPickableProp.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_SuperArmor.h"
#include "swordcasting/BackpackData.h"
#include "tests/props/PropTest.h"
#include "units/addons/Followers.h"
#include "units/movement/ParabolaMovementUtil.h"

class OneSecondItem : public PropSkillBase {
public:
    OneSecondItem() { SkillAffectLastTime = 1; }
    void OnEndSkill() override {
        PropSkillBase::OnEndSkill();
        Remove();
    }
};
REGISTER_COMPONENT(OneSecondItem) {}

static Ref<SceneObject> MakeItemProp(const Vec3& place) {
    Ref<SceneObject> item = Instantiate("ItemProp", place);
    item->Add<PropAction_AddSkill>()->RewardSkill = "OneSecondItem";
    return item;
}

TEST_F(PropTest, GoldNearbyFliesToThePlayerAndCountsWhereHeIs) {
    std::vector<int> counts;
    props->OnGoldPropNumChangeEvent.Add([&](int left) { counts.push_back(left); });
    props->CreatePickableProp("Prop_Gold2", {2.5f, 0.5f, 0});
    Ref<PickableProp> far = props->CreatePickableProp("Prop_Gold2", {8, 0.5f, 0});
    Run(1);
    EXPECT_EQ(BattleManager::TempResourceManager().TempPickedGold(), 2);
    EXPECT_EQ(counts, (std::vector{1, 2, 1}));
    EXPECT_EQ(props->GetRandomGold(), far);

    SetSceneType(SceneType::RestScene);
    int owned = BackpackData::Instance().Gold();
    Give("Prop_Gold1");
    EXPECT_EQ(BackpackData::Instance().Gold(), owned + 1);
    EXPECT_EQ(BattleManager::TempResourceManager().TempPickedGold(), 2);
}

TEST_F(PropTest, WhoMayTakeAProp) {
    Ref<UnitBase> boss = MakeUnit("Boss"), minion = MakeUnit("Minion");
    boss->IsBossUnit = true;
    struct Case {
        bool playerOnly, forbidsPlayer, interactable, byPlayer, byBoss;
    };
    Ref<PickableProp> prop = props->CreatePickableProp("Prop_Hp", {9, 1, 0});
    for (Case rule : {Case{true, false, true, true, false}, Case{false, false, true, true, true},
                      Case{false, true, true, false, true}, Case{false, false, false, false, false}}) {
        prop->PickForPlayerOnly = rule.playerOnly;
        prop->ForbidPlayerPick = rule.forbidsPlayer;
        prop->Interactable = rule.interactable;
        EXPECT_EQ(prop->CheckCanBePick(player), rule.byPlayer);
        EXPECT_EQ(prop->CheckCanBePick(boss), rule.byBoss);
        EXPECT_FALSE(prop->CheckCanBePick(minion));
    }
}

TEST_F(PropTest, AThrowComesDownOnItsMarkAndStaysThere) {
    const Vec3 goal{8, 0, 6};
    Ref<PickableProp> prop = props->CreatePickableProp("Prop_Hp", Zero);
    ParabolaMovementUtil::MoveBySpeed(prop->object, {28, 6, 6}, goal, 10, false);
    Run(0.5f);
    EXPECT_LT(Distance(prop->Get<PropMark>()->ring->Position(), goal), 0.4f);
    Run(5);
    EXPECT_LT(Distance(Flat(prop->Position()), goal), 1.5f);
}

TEST_F(PropTest, WhatIsThrownOutFarFromTheMiddleFliesTowardIt) {
    Ref<PickableProp> prop = props->CreatePickableProp("Prop_Gold1", {18, 1, 0});
    prop->object->Add<PropAddRigPower>()->SetPower(5, 0, true);
    Frames(2);
    EXPECT_NEAR(prop->Get<Body>()->velocity.x, -2, 0.1f);
}

TEST_F(PropTest, NothingIsLeftOfPropsHoweverTheyGo) {
    Ref<PickableProp> loot = PickablePropManager::DropSwordPart(3010, {9, 3, 0}, false);
    Ref<PickableProp> gold = props->CreatePickableProp("Prop_Gold1", {9, 1, 5});
    props->CreatePickableProp("Prop_Rubbish_Can", {9, 1, 9})->LifeTime = 1;
    Run(2.1f);
    EXPECT_TRUE(props->rubbishList.empty());
    ASSERT_TRUE(Scenes::Find<SimpleFollowTarget>());
    gold->object->Destroy();
    Frames(1);
    EXPECT_EQ(props->GoldPropCount(), 0);
    props->RemoveAllProp();
    Frames(2);
    EXPECT_FALSE(loot);
    EXPECT_FALSE(Scenes::Find<SimpleFollowTarget>());

    ExpectError("Not Find Prop Prefab:Prop_Nothing");
    EXPECT_FALSE(props->CreatePickableProp("Prop_Nothing", Zero));
    EXPECT_TRUE(props->AllProps.empty());
}

TEST_F(PropTest, ASwordPartOpensLateAndJoinsTheGains) {
    BattleManager::nextBossLevel = 14;
    Ref<PickableProp> loot = PickablePropManager::DropSwordPart(3021, Up, false);
    Run(1.8f);
    EXPECT_TRUE(loot);
    Run(0.3f);
    const std::vector<BackpackItemInfo>& gains = BattleManager::TempResourceManager().TempItemInfos();
    ASSERT_EQ(gains.size(), 1u);
    EXPECT_EQ(gains[0].itemId, 3021);

    SetSceneType(SceneType::RestScene);
    PickablePropManager::DropSwordPart(3022, Up, false);
    Run(2.1f);
    EXPECT_TRUE(BackpackData::Instance().HasItem(3022)) << "the next battle would clear it away";
}

TEST_F(PropTest, EachRewardDoesWhatItSays) {
    const std::pair<const char*, const char*> buffs[] = {
        {"Prop_Spd", "Buff_PropSpd"},       {"Prop_Def", "Buff_PropDef"},
        {"Prop_Crit", "Buff_PropCrit"},     {"Prop_FlashAttack", "Buff_FlashAttackTiming"},
        {"Prop_HitBlock", "Buff_BlockHit"}, {"Prop_SkillPower", "Buff_SkillPower"}};
    for (auto [prop, buff] : buffs) {
        EXPECT_FALSE(Give(prop));
        EXPECT_TRUE(player->BuffManager()->FindBuff(*Type::Find(buff))) << prop;
    }
    EXPECT_GT(player->MoveSpeed(), 10);

    player->SetHpCurrent(100);
    Give("Prop_Hp");
    EXPECT_NEAR(player->HpCurrent(), 130, 1);
}

TEST_F(PropTest, RubbishHurtsMostlyButNeverTheInvincible) {
    player->SetHpCurrent(100);
    player->InvincibleState.SetState(true);
    for (int i = 0; i < 10; ++i) Give("Prop_Rubbish_Peel");
    int spared = player->HpCurrent();
    EXPECT_GE(spared, 100);
    player->InvincibleState.SetState(false);
    for (int i = 0; i < 20; ++i) Give("Prop_Rubbish_Peel");
    EXPECT_LT(player->HpCurrent(), spared - 8);
    EXPECT_EQ(BattleManager::TempResourceManager().tempPickedRubbish, 30);
}

TEST_F(PropTest, OneItemIsCarriedAtATimeAndUsedFromStandingOnly) {
    std::vector<PlayerEventType> told;
    PlayerManager::instance->PlayerEvent.Add([&](PlayerEventType event, const std::any&, const std::any&) {
        using enum PlayerEventType;
        if (event == GetBossItem || event == UseBossItem || event == RemoveItemSkill) told.push_back(event);
    });
    Ref<SceneObject> first = MakeItemProp(Up), second = MakeItemProp(Up);
    Run(0.2f);
    EXPECT_NE(bool(first), bool(second));

    Tap(InputConsts::Attack);
    Tap(InputConsts::Prop);
    EXPECT_EQ(told.size(), 1u);
    Run(1.5f);
    Tap(InputConsts::Prop);
    EXPECT_TRUE(player->BuffManager()->ContainsBuff<Buff_SuperArmor>());
    Tap(InputConsts::Prop);
    Run(1.2f);
    using enum PlayerEventType;
    EXPECT_EQ(told, (std::vector{GetBossItem, UseBossItem, RemoveItemSkill, GetBossItem}))
        << "then the other one at his feet";
    EXPECT_FALSE(first || second);
    EXPECT_FALSE(player->BuffManager()->ContainsBuff<Buff_SuperArmor>());
}

TEST_F(PropTest, WhatReachedTheFallenIsHisWhenHeStandsUp) {
    player->WaitReBirthState.SetState(true);
    player->SetHpCurrent(0);
    player->TriggerDeathCheck();
    props->CreatePickableProp("Prop_Gold2", player->Position() + Up);
    Run(1);
    EXPECT_EQ(BattleManager::TempResourceManager().TempPickedGold(), 0);
    player->ReBirthOnWaitBirth(1);
    Run(0.3f);
    EXPECT_EQ(BattleManager::TempResourceManager().TempPickedGold(), 2);
}

TEST_F(PropTest, WhoFallsAsAnItemBeginsHasNoButtonForIt) {
    int told = 0;
    PlayerManager::instance->PlayerEvent.Add([&](PlayerEventType event, const std::any&, const std::any&) {
        told += event == PlayerEventType::RemoveItemSkill;
    });
    player->SkillManager()->AddSkill<OneSecondItem>(false)->SkillStartLastTime = 1;
    Tap(InputConsts::Prop);
    player->SetHpCurrent(0);
    player->TriggerDeathCheck();
    Run(0.3f);
    EXPECT_FALSE(player->HasBossItemSkill());
    EXPECT_EQ(told, 1);
}

TEST_F(PropTest, TheAimStaysWithinReachAndTheThrowGetsThere) {
    Ref<PlayerThrowActionController> aim = player->ThrowActionController();
    aim->StartThrowAction();
    aim->OnReceiveInput(Vec2(0));
    EXPECT_GE(Length(aim->GetTargetPosition()), 1.99f);
    for (int i = 0; i < 150; ++i) aim->OnReceiveInput({1, 0});
    Frames(2);
    EXPECT_NEAR(Length(aim->GetTargetPosition()), 16, 0.1f);
    Vec3 launch = FromEuler(aim->GetRotation()) * aim->GetThrowPower();
    EXPECT_LT(Distance(PropMark::LandingPlace(Up * 2.1f, launch), aim->GetTargetPosition()), 0.3f);
}

TEST_F(PropTest, AGreatGiftWhoseTimeIsUpGoesAfterItsPulse) {
    Ref<SceneObject> body = Instantiate("PropBody", Vec3(9, 1, 0));
    Ref<GiftPickableProp> gift = body->Add<GiftPickableProp>();
    gift->SetGiftInfo({.type = TencentEGameGift::GiftType::Large}).LifeTime = 0.5f;
    Run(1);
    EXPECT_TRUE(gift);
    Run(0.5f);
    EXPECT_FALSE(gift);

    TencentEGameGift rude{.m_SenderName = "<size=900>A\nname that goes on and on"};
    EXPECT_EQ(rude.PlainSenderName(), "size=900Aname th");
}
