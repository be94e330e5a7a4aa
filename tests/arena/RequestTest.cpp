#include "tests/support/ArenaTest.h"

#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDesk.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/requests/AudienceMissionManager.h"
#include "arena/requests/hud/AudienceMissionItem.h"
#include "arena/requests/hud/AudienceMissionPanel.h"
#include "arena/requests/hud/MissionProgressSlider.h"
#include "arena/requests/kinds/PartMissions.h"
#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/time/TimeManager.h"
#include "devtools/fighter/habits/GrantsRequests.h"
#include "engine/animation/Animator.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "props/PickablePropManager.h"
#include "skills/SkillManager.h"
#include "skills/chips/Skill_JiXianBengJie.h"
#include "skills/player/Action_Performance.h"
#include "ui/framework/UIManager.h"
#include "units/damage/DamageManager.h"
#include "yard/skills/Arsenal.h"

#include <set>

namespace {

using Status = Mission::MissionStatus;

// The real arena, with a boss that stands still.
class RequestTest : public ArenaTest {
public:
    void Begin(int number = 1) {
        player = LoadBattle(number);
        BattleManager::instance->SetBossAIActive(false);
        boss = BattleManager::instance->BossUnitList.at(0)->Get<UnitCore>();
        manager = AudienceMissionManager::instance;
    }
    Ref<AudienceMission> Ask(int id) {
        Ref<AudienceMission> mission = manager->AddSpecialMission(id);
        manager->RestartAudienceMissionManager();
        EXPECT_TRUE(RunUntil([&] { return mission->IsRunning(); }, 1));
        return mission;
    }
    void Strike(Ref<UnitBase> target, int damage = 1) {
        UnitDamageInfo blow = Blow(target, damage, player);
        blow.DamageType = DamageType::Fixed;
        DamageManager::DoDamage(blow);
    }
    static AudienceMissionPanel& Panel() { return *UIManager::Instance()->GetUIForm<AudienceMissionPanel>(); }
    static std::string CountText() { return Panel().normalMissionItem->countDescLabel->Text(); }

    Ref<PlayerUnit> player;
    Ref<UnitCore> boss;
    Ref<AudienceMissionManager> manager;
};

class EveryRequestTest : public RequestTest, public testing::WithParamInterface<int> {};

}   // namespace

TEST_P(EveryRequestTest, CanBeMetByInputAlone) {
    constexpr int UseItem = 1005, BreakPart = 1006, PickGold = 1010, PerformForSide = 1023;
    int id = GetParam();
    Begin();
    boss->ResetDefaultStatus(100'000, 1);
    BattleManager::instance->SetBossAIActive(id == 1003 || id == 1009);
    if (id == 1009) boss->ResetDefaultStatus(100'000, 15);
    if (id == BreakPart) {
        for (const Ref<UnitPart>& part : boss->UnitPartList()) part->SetHpCurrent(20);
    }
    if (id == UseItem) PickablePropManager::instance->CreatePickableProp("Prop_Hammer", {-10, 1, 0});
    if (id == PerformForSide) player->action_Performance()->SetUseCount(2);
    for (float x = -11; id == PickGold && x < 11; ++x)
        PickablePropManager::instance->CreatePickableProp("Prop_Gold1", {x, 1, -12});

    Ref<AudienceMission> mission = Ask(id);
    for (const std::string& text :
         {mission->GetName(), mission->GetDescription(), CountText(), mission->GetHint()})
        EXPECT_TRUE(!text.empty() && text.find('{') == text.npos && !text.starts_with("Mission.")) << text;
    MakeFromData(
        R"({ "Fighter": {}, "UsesItems": { "priority": 1 }, "GrantsRequests": { "patience": 100 } })");
    EXPECT_TRUE(RunUntil([&] { return mission->HasEnded(); }, 60)) << CountText();
    EXPECT_EQ(mission->Status(), Status::Success);
}
INSTANTIATE_TEST_SUITE_P(Drawn, EveryRequestTest,
                         testing::Values(1001, 1002, 1003, 1005, 1006, 1007, 1008, 1009, 1010, 1011, 1013,
                                         1014, 1015, 1017, 1018, 1019, 1020, 1021, 1022, 1023, 1024, 2008,
                                         2011),
                         testing::PrintToStringParamName());

// The tail has hit boxes of its own. Without the player's the request would end all others with an error.
TEST_F(RequestTest, ThrustsCanBeAskedForWhileAnItemIsInUse) {
    Begin();
    ASSERT_TRUE(Arsenal::Give(*player, "BossFTailFireSkill"));
    Run(0.1f);
    Tap(InputConsts::Prop);
    Run(0.3f);
    ASSERT_TRUE(player->SkillManager()->IsCasting());
    EXPECT_TRUE(Ask(1017)->IsRunning());
    Ref<AudienceMission> use = Ask(1005);
    Frames(1);
    EXPECT_EQ(use->Status(), Status::Success) << "it is being used already";
}

TEST_F(RequestTest, AMetRequestPaysAndTheNextComesAfterAPause) {
    Begin();
    CurrentPlot().unlockedFansIDList = {AudienceMissionManager::REDUCED_MISSION_WAITINGTIME_BY_10_FAN_ID};
    Ref<AudienceMission> dashes = Ask(1024);
    int shows = player->action_Performance()->UseCount();
    size_t props = PickablePropManager::instance->AllProps.size();
    for (int i = 0; i < 5; ++i) PlayerManager::TriggerPlayerEvent(PlayerEventType::Dash);
    Frames(2);
    EXPECT_EQ(dashes->Status(), Status::Success);
    EXPECT_EQ(CountText(), "5/5");
    EXPECT_EQ(AudienceManager::instance->exciteCount, 10);
    EXPECT_EQ(player->action_Performance()->UseCount(), shows + 1);
    EXPECT_EQ(BattleManager::TempResourceManager().tempAccomplishedMissionCount, 1);
    EXPECT_GT(PickablePropManager::instance->AllProps.size(), props);

    Run(12);
    EXPECT_TRUE(Panel().normalWaitLabel->IsRunning());
    EXPECT_NEAR(std::stof(Panel().normalWaitLabel->Text()), 8, 0.2) << "18 s with an impatient fan";
    PlayerManager::TriggerPlayerEvent(PlayerEventType::Dash);
    EXPECT_FALSE(dashes->m_MissionProgressSlider->IsRunning()) << "it has been met once only";
    Run(8.4f);
    EXPECT_FALSE(Panel().normalWaitLabel->IsRunning());
    EXPECT_FALSE(manager->CurrentNormalMission()->Status() == Status::Inactive);
    BattleManager::instance->Lose();
    EXPECT_EQ(manager->CurrentNormalMission()->Status(), Status::Inactive);
    EXPECT_TRUE(manager->CurrentNormalMission()->onSucceed.IsEmpty());
}

TEST_F(RequestTest, WhatIsDrawnCanBeMetAndIsNeitherOfTheLastTwo) {
    Begin();
    EXPECT_FALSE(manager->AddSpecialMission(1012));
    manager->AddSpecialMission(2001);   // timed: it stays in the queue
    manager->AddSpecialMission(1004);
    EXPECT_EQ(manager->GetAvaliableMission(MissionType::Normal)->m_ID, 1004);

    std::set<int> drawn;
    int last = 0, beforeLast = 0;
    for (int i = 0; i < 400; ++i) {
        int id = manager->GetAvaliableMission(MissionType::Normal)->m_ID;
        EXPECT_TRUE(id != last && id != beforeLast);
        beforeLast = std::exchange(last, id);
        drawn.insert(id);
    }
    drawn.erase(1006);   // whether the hammers are weak enough is a matter of balance
    EXPECT_EQ(drawn, (std::set{1001, 1002, 1007, 1008, 1009, 1011, 1013, 1014, 1015, 1017, 1018, 1019, 1020,
                               1022, 1024, 2008, 2011}));
}

TEST_F(RequestTest, BrokenSeriesBeginAgain) {
    Begin();
    Ask(1002);
    Strike(boss);
    Strike(boss->UnitPartList().at(0));
    EXPECT_EQ(CountText(), "1/7") << "one swing counts once";
    Run(2.5f);
    EXPECT_EQ(CountText(), "0/7");

    Ask(1020);
    PlayerManager::TriggerPlayerEvent(PlayerEventType::AttackEnd);
    EXPECT_EQ(CountText(), "1/7");
    Strike(boss);
    PlayerManager::TriggerPlayerEvent(PlayerEventType::AttackEnd);
    EXPECT_EQ(CountText(), "0/7");

    Ref<AudienceMission> unhurt = Ask(1001);
    Run(2);
    DamageManager::DoDamage(Blow(player, 5, boss));
    EXPECT_EQ(unhurt->Timer(), 0);
    for (int id : {1011, 1019, 1022}) {
        Ref<AudienceMission> ignored = Ask(id);
        player->object->SetPosition({0, id == 1019 ? 100 : 0, 0});
        Run(1);
        EXPECT_EQ(ignored->Timer(), 0) << id;
    }
}

TEST_F(RequestTest, NothingCountsWhileThePlayerIsDownOrTimeStandsStill) {
    Begin();
    Ref<AudienceMission> unhurt = Ask(1001);
    TimeGroup& others = TimeManager::instance->GetTimeGroupByName("Boss");
    for (bool isDown : {true, false}) {
        Run(1);
        float before = unhurt->Timer();
        EXPECT_GT(before, 0.5f);
        isDown ? player->SetHpCurrent(0) : others.ForceSet(0);
        Run(2);
        EXPECT_NEAR(unhurt->Timer(), before, 0.05f) << isDown;
        isDown ? player->SetHpPercent(1) : others.RemoveForceSet();
    }

    Ask(1002);
    player->SetHpCurrent(0);
    Frames(2);
    Strike(boss);   // as helpers do
    player->SetHpPercent(1);
    Frames(2);
    EXPECT_EQ(CountText(), "0/7");
    Strike(boss);
    EXPECT_EQ(CountText(), "1/7");
}

TEST_F(RequestTest, TheClockStopsInASceneButNotInThePlayersOwnMoves) {
    Begin();
    Ref<AudienceMission> unhurt = Ask(1001);
    float last = unhurt->Timer();
    Tap(InputConsts::Dodge);
    Run(0.5f);
    EXPECT_NEAR(unhurt->Timer(), last + 0.5f, 0.05f);
    Run(1);

    last = unhurt->Timer();
    Ref<SkillManager> skills = player->SkillManager();
    ASSERT_TRUE(skills->StartCastSkill(skills->AddSkill<Skill_JiXianBengJie>(true)));
    Run(0.4f);   // until the blow, which slows time for a moment
    EXPECT_NEAR(unhurt->Timer(), last + 0.4f, 0.05f);
    Run(2);

    last = unhurt->Timer();
    player->ForbidUnitAllActionState(true);
    player->InvincibleState.SetState(true);
    Run(1);
    EXPECT_NEAR(unhurt->Timer(), last, 0.05f);
}

TEST_F(RequestTest, AnItemIsAskedForOnlyWhileThereIsOne) {
    Begin();
    Ref<AudienceMission> mission = manager->GetMissionByID(1005);
    EXPECT_FALSE(mission->IsAvailable());
    Ref<PickableProp> item = MakeObject<PickableProp>();
    PickablePropManager::instance->BossItemPropList.push_back(item);
    EXPECT_TRUE(mission->IsAvailable());
    item->ForbidPlayerPick = true;
    EXPECT_FALSE(mission->IsAvailable());

    Ask(1005);
    PlayerManager::TriggerPlayerEvent(PlayerEventType::UseBossItem, 5, std::string("Hammer"));
    Frames(1);
    EXPECT_EQ(mission->Status(), Status::Success);
}

TEST_F(RequestTest, SideJumpsCountInPairs) {
    Begin();
    Ref<AudienceMission> mission = Ask(1016);
    for (float toTheRight : {-3.0f, -3.0f, 1.0f, 3.0f, 3.0f, -3.0f}) {
        EXPECT_FALSE(mission->GetCountDescription().empty());
        PlayerManager::TriggerPlayerEvent(PlayerEventType::StartJump);
        player->object->SetPosition(player->Position() + Normalized({1, 0, -1}) * toTheRight);
        PlayerManager::TriggerPlayerEvent(PlayerEventType::GetGrounded);
    }
    Frames(1);
    EXPECT_EQ(mission->Status(), Status::Success);
}

TEST_F(RequestTest, AMarkedPartGlowsUntilItIsOutOfReach) {
    Begin();
    auto& mission = static_cast<PartMission&>(*Ask(1007));
    Ref<UnitPart> part = mission.MarkedPart();
    auto shading = [&] { return part->Get<MeshRenderer>()->Materials()[0]->shading; };
    EXPECT_EQ(shading(), Shading::EmissionBrightCycle);
    part->object->SetActive(false);
    Frames(2);
    EXPECT_EQ(mission.Status(), Status::Failure);
    EXPECT_EQ(shading(), Shading::Lit);

    // The wandering mark moves on instead, and fails with the last part.
    part->object->SetActive(true);
    auto& wandering = static_cast<PartMission&>(*Ask(1008));
    for (Status expected : {Status::Running, Status::Failure}) {
        wandering.MarkedPart()->object->SetActive(false);
        Frames(2);
        EXPECT_EQ(wandering.Status(), expected);
    }
    for (int id : {1006, 1007}) {
        Ref<AudienceMission> withoutPart = Ask(id);
        Frames(2);
        EXPECT_EQ(withoutPart->Status(), Status::Failure) << id;
    }
}

TEST_F(RequestTest, TheBarOverThePlayerFillsEmptiesAndGoes) {
    auto bar = Instantiate<MissionProgressSlider>("RequestBar");
    bar->Init(4);
    bar->SetProgressCount(2);
    Run(0.2f);
    bar->SetProgressCount(0);
    Run(0.6f);
    EXPECT_EQ(bar->m_IncreaseSlider->Fill(), 0);
    EXPECT_FALSE(bar->IsRunning());
    bar->SetProgressCount(4);
    Run(0.6f);
    EXPECT_TRUE(bar->m_IconPlusOne->IsActiveInHierarchy());
    Run(2);
    EXPECT_FALSE(bar->IsRunning());
}

TEST_F(RequestTest, ARewardThatIsNotInTheListIsReportedAndLeftOut) {
    CsvStreamReader table = CsvStreamReader::FromAsset("ConfigFiles/cfg_MissionRewards");
    for (int row = 2; row <= table.RowCount(); ++row) {
        if (table.Cell(row, 2) != "Prop_Hp") ExpectError("cfg_MissionRewards, row " + std::to_string(row));
    }
    auto few = MakeFromData(R"({ "AudienceMissionManager": { "rewards": ["@Prop_Hp"] } })")
                   ->Get<AudienceMissionManager>();
    EXPECT_EQ(few->GetRandomReward(AudienceMissionDifficulty::Easy), "Prop_Hp");
    EXPECT_EQ(few->GetRandomReward(AudienceMissionDifficulty::Hard), "");
}

// What is there only for a move, out of a sword's reach or without a look is never asked for.
TEST_F(RequestTest, OnlyPartsThatCanBeSeenAndStruckAreAskedFor) {
    Begin(6);
    manager->Stop();
    std::set<std::string> marked;
    for (int i = 0; i < 8; ++i) {
        auto& mission = static_cast<PartMission&>(*Ask(1007));
        ASSERT_TRUE(mission.MarkedPart());
        marked.insert(mission.MarkedPart()->object->Name());
    }
    EXPECT_FALSE(marked.contains("DiscL") || marked.contains("DiscR"));
    for (const Ref<UnitPart>& part : boss->UnitPartList()) {
        if (part->Get<Collider>()) part->Get<Collider>()->SetEnabled(false);
    }
    EXPECT_FALSE(manager->GetMissionByID(1007)->IsAvailable());
}

TEST_F(RequestTest, RequestsEndWhenTheirGoalIsGone) {
    Begin();
    player->action_Performance()->SetUseCount(0);
    Ref<AudienceMission> show = manager->AddSpecialMission(1023);
    manager->RestartAudienceMissionManager();
    EXPECT_TRUE(RunUntil([&] { return show->HasEnded(); }, 1)) << "without a show left";

    Ref<UnitBase> desk = CommentaryDeskControl::Current()->CommentaryDesk->Unit();
    Ref<AudienceMission> blow = Ask(2008);
    desk->SetDead();
    EXPECT_TRUE(RunUntil([&] { return blow->HasEnded(); }, 1));
    EXPECT_EQ(blow->Status(), Status::Failure);

    Ref<PickableProp> item = PickablePropManager::instance->CreatePickableProp("Prop_Hammer", {-10, 1, 0});
    Ref<AudienceMission> use = Ask(1005);
    Run(4);
    EXPECT_TRUE(use->IsRunning());
    item->object->Destroy();
    EXPECT_TRUE(RunUntil([&] { return use->HasEnded(); }, 4));

    Ref<AudienceMission> bruises = Ask(1009);
    player->SetHpPercent(0.25f);
    Run(1);
    EXPECT_TRUE(bruises->IsRunning());
    player->SetHpPercent(0.15f);
    Frames(2);
    EXPECT_EQ(bruises->Status(), Status::Failure) << "only a fallen player could still meet it";
}

TEST_F(RequestTest, WhoOverlooksARequestIsRemindedOnce) {
    Begin();
    Ask(1024);
    Ref<AudienceMissionItem> card = Panel().normalMissionItem;
    Run(19);
    EXPECT_FALSE(card->m_Hint->IsActive());
    Run(2);
    EXPECT_TRUE(card->m_Hint->IsActive());
    EXPECT_TRUE(card->Get<Animator>()->Current().Is("Swell"));
    EXPECT_FALSE(card->m_HintLabel->Text().empty());
    Run(9);
    EXPECT_FALSE(card->m_Hint->IsActive());
}

// Boss 13 rises again after it.
TEST_F(RequestTest, AVictoryTakesTheCardOfAnOpenRequestAway) {
    Begin();
    Ask(1024);
    Run(1);
    Ref<Animator> card = Panel().normalMissionItem->Get<Animator>();
    EXPECT_TRUE(card->Current().Is("Shown"));
    manager->Stop();
    Run(0.5f);
    EXPECT_TRUE(card->Current().Is("Hidden"));
}

class HeadPlaceTest : public RequestTest, public testing::WithParamInterface<int> {};

TEST_P(HeadPlaceTest, ThePlayerCanJumpOntoTheBoss) {
    Begin(GetParam());
    bool standsOnHead = false;
    PlayerManager::instance->PlayerEvent.Add(
        player, [&](PlayerEventType event, const std::any&, const std::any&) {
            standsOnHead |= event == PlayerEventType::StandOnBossHeadArea;
        });
    player->object->SetPosition(boss->Position() + Vec3(-3, 0, -3));
    Run(1);
    Tap(InputConsts::Jump);
    Input::SetVirtualAxis(InputConsts::Move_Vertical, 1);
    auto isThere = [&] { return Length(Flat(player->Position() - boss->Position())) < 1; };
    static_cast<void>(RunUntil(isThere, 1));   // or a neck is in the way
    Input::SetVirtualAxis(InputConsts::Move_Vertical, 0);
    Run(1);
    EXPECT_TRUE(standsOnHead);
    EXPECT_TRUE(player->IsOnGround());
}
INSTANTIATE_TEST_SUITE_P(Bosses, HeadPlaceTest, testing::Range(0, 16));
