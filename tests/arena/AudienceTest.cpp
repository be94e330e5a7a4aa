#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "arena/audience/FansDirection.h"
#include "arena/audience/Seat.h"
#include "arena/requests/AudienceMissionManager.h"
#include "battle/BattleManager.h"
#include "core/config/QualityManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "props/PickablePropManager.h"
#include "skills/player/Action_Performance.h"
#include "social/fans/FansCarriedPropInfoItem.h"
#include "tests/support/ArenaTest.h"
#include "ui/popularity/PopularityPanelInner.h"

#include <algorithm>

namespace {

// The real arena, with a boss that stands still and no requests.
class AudienceTest : public ArenaTest {
public:
    void Begin() {
        player = LoadBattle(1);
        BattleManager::instance->SetBossAIActive(false);
        AudienceMissionManager::instance->Stop();
        audience = AudienceManager::instance;
    }
    int Members() const { return static_cast<int>(audience->allAddedAudienceList.size()); }
    static int CountOf(const std::vector<Ref<PickableProp>>& props) { return static_cast<int>(props.size()); }
    static int Gold() { return PickablePropManager::instance->GoldPropCount(); }

    Ref<PlayerUnit> player;
    Ref<AudienceManager> audience;
};

class PopularityTest : public ArenaTest {};

}   // namespace

TEST_F(PopularityTest, ExcitementFillsTheBarAndNeverFallsBelowNothing) {
    Ref<AudienceManager> audience = MakeObject<AudienceManager>();
    std::vector<float> told;
    audience->OnExiteChangeEvent.Add([&](float change) { told.push_back(change); });
    for (float change : {0.0005f, 5.0f, -20.0f, 3.0f, 3.0f}) audience->ChangeExciteCount(change);
    EXPECT_EQ(told, (std::vector<float>{5, -20, 3, 3}));
    EXPECT_EQ(audience->GetExciteCount(), 6);
    EXPECT_EQ(audience->KeepAddSumCount(), 6);
    EXPECT_EQ(audience->Popularity(), 11);

    audience->SetPopularity(95);
    EXPECT_EQ(audience->Popularity(), 80);
    EXPECT_EQ(audience->PopularityPowerLevel(), 1);
    audience->ChangePopularityTimed(-30, 0.5f);
    Run(0.3f);
    EXPECT_FLOAT_EQ(audience->Popularity(), 68);
    Run(0.5f);
    EXPECT_FLOAT_EQ(audience->Popularity(), 50);

    audience->PopularityAutoClearOnGetMax = true;
    audience->SetPopularity(170);
    EXPECT_EQ(audience->Popularity(), 10);
    EXPECT_EQ(audience->PopLevel(), 2);
}

TEST_F(AudienceTest, ThumbsUpAddToTheAttackWithoutCompounding) {
    Begin();
    int own = player->statusBase.AttackMax;
    Ref<PopularityPanelInner> panel = Scenes::Find<PopularityPanelInner>();
    audience->OnPlayerGetAddGoodItem(2);
    audience->OnPlayerGetAddGoodItem(2);
    EXPECT_EQ(player->statusBase.AttackMax, 2 * own);
    ASSERT_EQ(panel->BuffLevel(), 4);
    EXPECT_EQ(CanvasGroup::Of(*panel->BuffItemContent->Child(3)).alpha, 0) << "until the spark is there";
    Run(2.2f);
    EXPECT_EQ(CanvasGroup::Of(*panel->BuffItemContent->Child(3)).alpha, 1);
    EXPECT_EQ(panel->AtkRewardPercentText->Text(), "100%");

    audience->IsPopularityPowerHasExtraLevel = true;
    Frames(2);
    EXPECT_TRUE(panel->FullFlashCanvas->object->IsActive());
    audience->ClearPopularityAddLevel();
    Frames(2);
    EXPECT_FALSE(panel->FullFlashCanvas->object->IsActive()) << "though the bar never rose";
}

TEST_F(AudienceTest, TheStandsFollowTheQualityAndKeepTheirFans) {
    Begin();
    std::vector<Ref<AudienceBase>> fans = audience->fansList;
    ASSERT_EQ(fans.size(), 4u);
    float height = fans[0]->Position().y;
    struct Case {
        QualityLevel quality;
        int asked, seated;
    };
    using enum QualityLevel;
    for (Case c : {Case{Extreme, 5000, 1000}, {High, 5000, 500}, {Low, 5000, 250}, {Normal, 20, 50}}) {
        BattleManager::nextAudienceCount = c.asked;
        QualityManager::SetQualityLevel(c.quality);
        EXPECT_NEAR(Members(), c.seated + 4, 2) << "each kind is rounded";
        EXPECT_EQ(Scenes::FindAll<AudienceBase>().size(), audience->allAddedAudienceList.size());
        EXPECT_EQ(audience->fansList, fans);
    }
    EXPECT_EQ(fans[0]->Position().y, height);
    EXPECT_NEAR(audience->GetSeat(80107)->Position().x, 22.75f, 0.01f) << "the middle of the east";
}

TEST_F(AudienceTest, WhoFallsWhileTheStandsAreFilledAnewDoesNotComeBack) {
    Begin();
    QualityManager::SetQualityLevel(QualityLevel::High);
    Ref<AudienceBase> member = audience->allAddedAudienceList.back();
    member->TranslateToUnit(AudienceBase::UnitType::Normal);
    Run(1.5f);
    member->object->GetAbove<UnitBase>()->SetDead();
    QualityManager::SetQualityLevel(QualityLevel::Low);
    Run(5);
    EXPECT_FALSE(member);
}

TEST_F(AudienceTest, ChosenFansComeFirstThenSurprisesThenAnybody) {
    Begin();
    CurrentPlot().unlockedFansIDList = {2, 5};
    BattleManager::fansIdList = {0, 2, 0, -1};
    BattleManager::fansPropCountDict[FansDirection::S] = 7;
    BattleManager::fansPropDict[FansDirection::S] = audience->GoldPropLevel1();
    Ref<SceneObject> gold = audience->GoldPropLevel1();
    audience->object->Destroy();
    audience = MakeFromData(R"({ "AudienceManager": { "seatRoot": "Seats" },
        "children": [{ "name": "Seats", "SeatAutoIndex": { "rows": [13] } }] })")
                   ->Get<AudienceManager>();

    std::vector<int> ids;
    for (const Ref<AudienceBase>& fan : audience->fansList) ids.push_back(std::min(fan->fansConfig.id, 38));
    EXPECT_EQ(ids, (std::vector<int>{2, 5, 38, 38}));
    OrderedMap<FansDirection, int> counts;
    OrderedMap<FansDirection, Ref<SceneObject>> props;
    audience->GetCurrentFansPropInfo(counts, props);
    EXPECT_EQ(counts[FansDirection::S], 7) << "as the last stage has left it";
    EXPECT_EQ(props[FansDirection::S], gold);
}

TEST_F(AudienceTest, OnlyTheNearestFanHasAMarkerAndNobodyAfterTheLastShow) {
    Begin();
    auto markers = [] { return Scenes::FindAll<FansCarriedPropInfoItem>().size(); };
    player->action_Performance()->SetUseCount(1);
    player->object->SetPosition(audience->fansList[0]->Position() * Vec3(0.75f, 0, 0.75f));
    Run(1);
    EXPECT_EQ(markers(), 1u);
    Tap(InputConsts::Perform);
    Run(5);
    EXPECT_EQ(player->action_Performance()->UseCount(), 0);
    EXPECT_EQ(markers(), 0u);
}

TEST_F(AudienceTest, AQuickRiseIsPaidOnceAndTheGoldLandsInTheArena) {
    Begin();
    player->object->SetPosition({0, 30, 0});   // out of its way
    audience->ChangeExciteCount(16);
    Run(0.5f);
    int share = Members() / 50, thrown = CountOf(PickablePropManager::instance->AllProps);
    EXPECT_GE(thrown, 8 + share);
    EXPECT_LE(thrown, 12 + share) << "with an easter egg at most";
    audience->ChangeExciteCount(5);
    Run(0.5f);
    EXPECT_EQ(CountOf(PickablePropManager::instance->AllProps), thrown);
    Run(3);
    EXPECT_GT(Gold(), 0);
    for (const Ref<PickableProp>& gold : PickablePropManager::instance->GoldPropList) {
        EXPECT_TRUE(AudienceManager::IsObjInArenaRange(gold->Position()));
        EXPECT_GT(gold->Position().y, -0.5f);
    }
}

TEST_F(AudienceTest, ADullFightBringsRubbishUntilSomethingHappens) {
    Begin();
    audience->exciteCount = 60;
    Run(14.5f);
    EXPECT_FALSE(audience->IsDespairing());
    Run(3);
    EXPECT_EQ(audience->GetExciteCount(), 45);
    EXPECT_GT(CountOf(PickablePropManager::instance->rubbishList), 0);
    audience->ChangeExciteCount(1);
    Run(6);
    EXPECT_EQ(audience->GetExciteCount(), 46);
}

TEST_F(AudienceTest, ACarrierThrowsFromNearAndIsSentBackToTheSeat) {
    Begin();
    Ref<AudienceBase> member = audience->allAddedAudienceList.back();
    Vec3 seat = member->Position();
    int before = Members();
    member->BringItemToPlayer(audience->Config()->PropAddGood, AudienceBase::UnitType::Normal);
    Run(1);
    EXPECT_EQ(Members(), before - 1);
    ASSERT_TRUE(RunUntil([&] { return audience->PopLevel() > 0; }, 20)) << "the player has caught it";

    member->object->GetAbove<AudienceUnitBase>()->SetDead();
    ASSERT_TRUE(RunUntil([&] { return member->isSitting; }, 3));
    Run(1);
    EXPECT_EQ(Members(), before);
    EXPECT_LT(Distance(member->Position(), seat), 0.01f);
}

TEST_F(AudienceTest, AWeaponThatIsCarriedDownFloatsOverItsRing) {
    Begin();
    audience->allAddedAudienceList.back()->BringItemToPlayer(Templates::Find("Prop_Pike"),
                                                             AudienceBase::UnitType::Normal);
    Ref<PickableProp> pike = PickablePropManager::instance->AllProps.back();
    ASSERT_TRUE(RunUntil([&] { return !pike->object->Parent(); }, 20));
    player->object->SetPosition({0, 30, 0});   // out of its way
    Run(2);
    EXPECT_LT(Distance(Flat(pike->modelBaseTrans()->Position()), Flat(pike->Position())), 0.1f);
}

TEST_F(AudienceTest, WhatAStruckCarrierDropsCanBeTaken) {
    Begin();
    Ref<AudienceBase> member = audience->allAddedAudienceList.back();
    member->BringItemToPlayer(Templates::Find("Prop_Hammer"), AudienceBase::UnitType::Normal);
    Ref<PickableProp> hammer = PickablePropManager::instance->AllProps.back();
    Run(1);   // he has landed
    member->object->GetAbove<AudienceUnitBase>()->SetDead();
    Run(3);
    player->object->SetPosition(Flat(hammer->Position()) + Up * 0.05f);
    EXPECT_TRUE(RunUntil([&] { return !hammer; }, 2));
}

TEST_F(AudienceTest, ASurpriseIsAnyRealProp) {
    Begin();
    player->object->SetPosition({0, 30, 0});   // out of its way
    for (int i = 0; i < 5; ++i) {
        audience->FindNearestFans()->DropItemToPlayer(Templates::Find("Prop_Random"),
                                                      AudienceBase::AudienceDropItemType::Item);
    }
    Run(0.5f);
    EXPECT_EQ(CountOf(PickablePropManager::instance->AllProps), 5);
    for (const Ref<PickableProp>& prop : PickablePropManager::instance->AllProps)
        EXPECT_NE(prop->object->TemplateName(), "Prop_Random");
}

TEST_F(AudienceTest, EmptyStandsStopNothing) {
    Begin();
    audience->GetRandomAudience(1).front()->DropSthByExcite(0.1f);
    for (const Ref<AudienceBase>& member : audience->allAddedAudienceList) member->object->Destroy();
    audience->ChangeExciteCount(120);
    audience->DropEasterEggReward(100);
    audience->ProvocationlevelOneRandomDrop();
    audience->PunishOnLongTimeNoDamage();
    audience->Welcome();
    Run(2);
    EXPECT_TRUE(PickablePropManager::instance->AllProps.empty());
}
