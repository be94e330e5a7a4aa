// What comes down from the stands besides gold and rubbish, and where the gold ends.
#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "arena/requests/AudienceMissionManager.h"
#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Feed.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "player/input/TouchControllerManager.h"
#include "props/PickablePropManager.h"
#include "skills/player/Action_Performance.h"
#include "swordcasting/BackpackData.h"
#include "tests/support/ArenaTest.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/AudienceCutCamPanel.h"
#include "ui/hud/GiftSenderInfoFollowing3DText.h"

#include <algorithm>

namespace {

// The real arena, with a boss that stands still and no requests.
class ShowTest : public ArenaTest {
public:
    void Begin() {
        player = LoadBattle(1);
        BattleManager::instance->SetBossAIActive(false);
        AudienceMissionManager::instance->Stop();
        audience = AudienceManager::instance;
        props = PickablePropManager::instance;
    }
    int Lying(const Ref<SceneObject>& original) const {
        auto isCopy = [&](const Ref<PickableProp>& prop) {
            return prop->object->Name().starts_with(original->Name());
        };
        return static_cast<int>(std::ranges::count_if(props->AllProps, isCopy));
    }
    static int OnTheSand() { return static_cast<int>(Scenes::FindAll<AudienceUnitBase>().size()); }

    Ref<PlayerUnit> player;
    Ref<AudienceManager> audience;
    Ref<PickablePropManager> props;
};

}   // namespace

TEST_F(ShowTest, TheEasyModeThrowsItsHelpEveryQuarterOfAMinute) {
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    BattleManager::SetCheatMode(true);
    Begin();
    Run(14.5f);
    EXPECT_EQ(Lying(Templates::Find("Prop_Assist")), 0);
    Run(4);
    EXPECT_EQ(Lying(Templates::Find("Prop_Assist")), 1);
}

TEST_F(ShowTest, OneEasterEggComesFromSomebodyInThePicture) {
    Begin();
    auto eggs = [&] {
        int count = 0;
        for (const EasterEggMission& egg : audience->Config()->EasterEggMissionIDDict())
            count += Lying(egg.easterEggPrefab);
        return count;
    };
    auto offerAt = [&](float way) {
        player->object->SetPosition(Normalized(Flat(Camera::Main()->object->Forward())) * way + Up * 0.05f);
        Run(2);
        audience->DropEasterEggReward(100);
    };
    offerAt(-12);
    EXPECT_EQ(eggs(), 0) << "the nearest sits under the camera";
    offerAt(18);
    audience->DropEasterEggReward(100);
    EXPECT_EQ(eggs(), 1);
}

TEST_F(ShowTest, ThePictureOfWhoThrowsCoversNeitherThePlayerNorHisControls) {
    Begin();
    player->action_Performance()->SetUseCount(1);
    Tap(InputConsts::Perform);   // most throws answer a show
    Run(1);                      // until the camera is there
    audience->FindNearestFans()->DropItemToPlayer(Templates::Find("Prop_Magnet"),
                                                  AudienceBase::AudienceDropItemType::Blocks, false, true);
    Frames(3);
    Ref<TouchControllerManager> controls = TouchControllerManager::instance;
    Box picture = UIManager::Instance()->GetUIForm<AudienceCutCamPanel>()->frame->ScreenBox();
    EXPECT_FALSE(picture.Contains(Vec2(Camera::Main()->ToScreen(player->Position()))));
    for (const Ref<Rect>& control :
         {controls->GetMoveJoystickRectTransform(), controls->GetJumpButtonRectTransform(),
          controls->object->FindBelow("Drone")->Get<Rect>()}) {
        EXPECT_TRUE(picture.Common(control->ScreenBox()).IsEmpty()) << control->object->Path();
    }
}

TEST_F(ShowTest, SpectatorsRunInOnlyAsTheExcitementPassesAMark) {
    Begin();
    audience->exciteCount = 210;
    for (int i = 0; i < 40; ++i) audience->ChangeExciteCount(0.1f);
    EXPECT_EQ(OnTheSand(), 0);
    for (int i = 0; i < 60; ++i) {
        audience->exciteCount = 199.9f;
        audience->ChangeExciteCount(0.2f);
    }
    EXPECT_GT(OnTheSand(), 0);
    EXPECT_LT(OnTheSand(), 30);
}

TEST_F(ShowTest, GiftSendersComeWithTheirNamesOrTheirGifts) {
    Begin();
    TencentEGameGift gift{.type = TencentEGameGift::GiftType::Large, .m_SenderName = "Ann"};
    audience->GiftSenderJumpIn(gift);
    Run(1.5f);
    Ref<AudienceUnitBase> sender = Scenes::Find<AudienceUnitBase>();
    ASSERT_TRUE(sender && sender->Get<GiftSenderInfoFollowing3DText>());
    EXPECT_TRUE(AudienceManager::IsObjInArenaRange(sender->Position()));

    Ref<PickableProp> box = props->CreatePickableProp("Prop_Gift_Large", Zero);
    audience->GiftSenderJumpIn(gift, {box->object});
    EXPECT_EQ(OnTheSand(), 2);
    EXPECT_TRUE(RunUntil([] { return BattleManager::TempResourceManager().TempPickedGold() > 0; }, 20));
    EXPECT_EQ(player->HpPercent(), 1);

    Ref<PickableProp> weapon = props->CreatePickableProp("Prop_Gatlin", Zero);
    audience->FindNearestFans()->DropItemToPlayer(weapon->object, AudienceBase::AudienceDropItemType::Gift,
                                                  true, false);
    EXPECT_TRUE(RunUntil([&] { return !weapon; }, 5)) << "he only has to stand there";
}

TEST_F(ShowTest, AnAttackerStrikesThePlayerAndDoesNotComeBack) {
    Begin();
    size_t members = audience->allAddedAudienceList.size();
    Ref<AudienceBase> member = audience->FindNearestAudience();
    member->TranslateToUnit(AudienceBase::UnitType::Attacker);
    ASSERT_TRUE(RunUntil([&] { return player->DamageTakenInTotal > 0; }, 25));
    EXPECT_TRUE(Scenes::Find<AudienceUnitBase>()->Animator()->Current().Is("Attack"));
    MakeFromData(R"({ "Fighter": {} })");
    EXPECT_TRUE(RunUntil([&] { return !member; }, 10));
    EXPECT_EQ(audience->allAddedAudienceList.size(), members - 1);
}

TEST_F(ShowTest, GoldThatIsPickedUpReachesTheResultAndTheSave) {
    Begin();
    int owned = GameSaveDataManager::GetGold();
    const BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    audience->FindNearestAudience()->DropGoldToPlayer();
    MakeFromData(R"({ "Fighter": {}, "CollectsProps": { "goldWithin": 40 } })");
    ASSERT_TRUE(RunUntil([&] { return gains.TempPickedGold() > 0; }));
    BattleManager::FirstBoss()->SetDead();

    Ref<BattleResultRewardDetailPanel> results;
    auto isCounted = [&] {
        Input::Feed::Touch(1, {900, 500});
        Frames(2);
        Input::Feed::LiftFinger(1);
        results = UIManager::Instance()->GetUIForm<BattleResultRewardDetailPanel>();
        return results && results->IsShow() && results->continueButton->IsRunning();
    };
    ASSERT_TRUE(RunUntil(isCounted, 60));
    int won = gains.TempPickedGold() + gains.lastGetBasicGold;
    EXPECT_EQ(results->extraGoldCountLabel->Text(), "+" + std::to_string(gains.TempPickedGold()));
    results->continueButton->Click();
    Run(0.5f);

    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    saves.SaveData();
    Run(0.5f);
    BackpackData::Instance().SetGold(0);
    ASSERT_TRUE(saves.LoadData(GameSaveDataManager::CurrentSaveIndex()));
    EXPECT_EQ(GameSaveDataManager::GetGold(), owned + won);
}
