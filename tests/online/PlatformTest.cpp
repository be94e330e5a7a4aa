#include "battle/BattleManager.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/data/Json.h"
#include "engine/services/Adverts.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/CurlHttp.h"
#include "engine/services/Dates.h"
#include "engine/services/Device.h"
#include "engine/services/Notifications.h"
#include "engine/services/RewardedVideos.h"
#include "engine/services/Service.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "online/EaQiroManager.h"
#include "online/PushManager.h"
#include "online/TencentEGameGiftManager.h"
#include "online/UmengManager.h"
#include "online/adverts/AdUnionQiroManager.h"
#include "online/platform/AdUnionContext.h"
#include "online/platform/EaQiroInit.h"
#include "props/PickablePropManager.h"
#include "swordcasting/shops/NewShopPanel.h"
#include "tests/support/ArenaTest.h"
#include "tests/support/TinyServer.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/GiftSenderInfoFollowing3DText.h"

using AdUnionContext::Bridge;

namespace {

// A telephone whose libraries answer as the test says.
class PlatformTest : public EngineTest {
public:
    PlatformTest() : EngineTest(GameSettings()) {
        const Value any = AdUnionContext::AsValue(Bridge().New("any"));
        Bridge().answer = [this, any](const NativeBridge::Call& call) {
            return answers.Has(call.method) ? answers[call.method] : any;
        };
    }
    static void StartGame() {
        Instantiate("Services");
        Frames(2);
        GameSaveDataManager::Instance().CreateNewSaveData(0);
    }
    static void Fire(const std::string& listener, const std::string& method,
                     const Value::List& arguments = {}) {
        Bridge().Fire(listener, method, arguments);
        Frames(4);
    }
    void Watch(AdVideoType type) { Routines::Start(Earn(type)); }

    Value answers;
    int rewards = 0;

private:
    Routine Earn(AdVideoType type) { rewards += co_await AdUnionQiroManager::PlayVideoAd(type); }
};

}   // namespace

TEST_F(PlatformTest, ThePublishersGuardSpeaksAndCanCloseTheGame) {
    const char* guard = "com.Lumen.union.fcm.UnionFcmListener";
    Scenes::Load("StartScene");
    ASSERT_TRUE(RunUntil([] { return Scenes::ActiveName() == "SplashScene"; }));
    EXPECT_EQ(Bridge().CountOf("initSDK"), 1);
    Fire(guard, "onFcm", {1002, ""});
    const auto note = std::ranges::find(Bridge().calls, "makeText", &NativeBridge::Call::method);
    ASSERT_NE(note, Bridge().calls.end());
    EXPECT_EQ(note->arguments.at(1).AsText(), "青少年模式已开启");
    EXPECT_EQ(Bridge().CountOf("show"), 1);
    Fire(guard, "onFcm", {2005, ""});
    EXPECT_TRUE(Engine::IsQuitting());

    bool hasFallenBack = false;
    ExpectError("不支持通用协议跳转，错误码：7");
    EaQiroManager::OpenOperate("page", [&] { hasFallenBack = true; });
    Fire("cn.mQiro.operate.OpeResultListener", "OnResult", {7, "no"});
    EXPECT_TRUE(hasFallenBack);
    EXPECT_EQ(Bridge().CountOf("perform"), 0);
}

TEST_F(PlatformTest, AVideoPaysWhenItIsCompleteAndAnotherIsLoadedHoweverItEnded) {
    const char* video = "com.mobQiro.adunion.listener.OnAuRewardVideoAdListener";
    BuildSettings::Set("adAppId", "1234");
    answers.Set("isValidPositionID", true);
    StartGame();
    Fire("com.mobQiro.adunion.listener.OnAuInitListener", "onSucceed");
    Run(10.5f);
    EXPECT_EQ(Service<RewardedVideos>().GetCurrentVideoLoadStatus(),
              AdVideoLoadStatus::IsLoadingAndWaitForReloadManully);

    struct {
        bool isReady;
        const char* end;
        int rewards;
    } showings[] = {{false, "", 0}, {true, "onVideoAdClosed", 0}, {true, "onVideoAdComplete", 1}};
    for (const auto& [isReady, end, earned] : showings) {
        Fire(video, "onVideoAdLoaded");
        answers.Set("isReady", isReady);
        Watch(AdVideoType::Revive);
        Fire(video, end);
        EXPECT_EQ(rewards, earned) << end;
        EXPECT_EQ(Service<RewardedVideos>().GetCurrentVideoLoadStatus(), AdVideoLoadStatus::IsLoading) << end;
    }
    Fire(video, "onVideoAdShow");
    EXPECT_EQ(Bridge().calls.back().arguments.back().AsText(), "Revive")
        << "counted by the analytics library";
}

TEST_F(PlatformTest, EachVisitToTheShopHasANewAdvertThoughTheLastWasClickedAway) {
    const char* native = "com.mobQiro.adunion.listener.AuNativeAdListener";
    BuildSettings::Set("adAppId", "1234");
    answers.Set("isValidPositionID", true);
    StartGame();
    Fire("com.mobQiro.adunion.listener.OnAuInitListener", "onSucceed");
    for (int visit = 1; visit <= 2; ++visit) {
        Ref<NewShopPanel> shop = UIManager::Instance()->ShowUIForm<NewShopPanel>();
        Run(1);
        EXPECT_FALSE(Service<Adverts>().isCurrentAdUnionNativeShowing())
            << "none has loaded for visit " << visit;
        Fire(native, "onNativeAdLoaded", {AdUnionContext::AsValue(Bridge().New("view"))});
        EXPECT_TRUE(Service<Adverts>().isCurrentAdUnionNativeShowing()) << visit;
        Fire(native, "onNativeAdClosed");
        shop->Close();
        Run(1);
    }
}

TEST_F(PlatformTest, OnlySoManyVideosPayVouchersAndFans) {
    StartGame();
    Service<RewardedVideos>().waitWithoutProvider = 0;
    auto watch = [&](AdVideoType type, int times) {
        rewards = 0;
        for (int i = 0; i < times; ++i) Watch(type), Frames(3);
        return rewards;
    };
    EXPECT_EQ(watch(AdVideoType::Voucher, 7), 5) << "a day";
    EXPECT_EQ(watch(AdVideoType::UnlockFan, 7), 3) << "eight of both kinds";
    EXPECT_EQ(watch(AdVideoType::Revive, 9), 9);
    Run(302);
    EXPECT_EQ(watch(AdVideoType::UnlockFan, 1), 1);
}

TEST_F(PlatformTest, EachMakersOwnPushServiceIsStarted) {
    answers.Set("isSupportPush", true);
    for (auto [model, call] :
         {std::pair("HUAWEI P9", "setAutoInitEnabled"), {"Oppo R1", "register"}, {"Other", "registerPush"}}) {
        Service<Device>().model = model;
        EXPECT_EQ(Bridge().CountOf(call), 0);
        EXPECT_TRUE(PushManager::Initialize());
        EXPECT_EQ(Bridge().CountOf(call), 1) << model;
    }
    Fire("com.heytap.msp.push.callback.ICallBackResultService", "onRegister", {0, "id 7"});
    EXPECT_EQ(PushManager::regId(), "id 7");
}

TEST_F(PlatformTest, TwoRemindersStandForTheNextNoonAndEvening) {
    Notifications& notifications = Service<Notifications>();
    notifications.isAvailable = true;
    Service<Dates>().Set(DateTime(2024, 5, 1, 17, 59));
    for (const char* line : {"发布新消息", "发布新消息", "更新内容", "更新内容"}) ExpectError(line);
    StartGame();
    GameSaveDataManager::Instance().CreateNewSaveData(1);
    std::string times;
    for (const auto& [id, reminder] : notifications.scheduled) times += reminder.time.Format("d. HH ");
    EXPECT_EQ(times, "1. 18 2. 12 ");
}

class LiveGiftTest : public ArenaTest {};

TEST_F(LiveGiftTest, WhatViewersSendDuringTheBattleFallsIntoTheArenaOnce) {
    std::vector<std::string> polls;
    TinyServer platform([&](const std::string& request) {
        if (request.starts_with("GET /time")) return Ok(R"({"data": {"t": "1700000000000"}})");
        polls.push_back(request);
        const char* gifts = polls.size() > 1 ? "" : R"({"effect_id": "1002", "effect_ts": "1699999994"},
            {"effect_id": "1002", "effect_ts": "1699999995", "users": [{"nickname": "<size=999>Bob"}]}, {"effect_id": "7", "effect_ts": "1700000000"})";
        return Ok(Log::Join(R"({"data": {"key": {"retBody": {"data": {"last_seq": 41, "effect_list": [)",
                            gifts, "]}}}}}"));
    });
    setenv("no_proxy", "127.0.0.1", 1);
    UseService<Http>(std::make_unique<CurlHttp>());
    BuildSettings::Set("streamHost", platform.Address(""));
    BuildSettings::Set("timeServer", platform.Address("/time"));
    EXPECT_FALSE(TencentEGameGiftManager::Bind("1,\"admin\":true"));
    ASSERT_TRUE(TencentEGameGiftManager::Bind("555"));
    LoadBattle(1);
    BattleManager::instance->SetBossAIActive(false);
    Run(2.5f);
    EXPECT_EQ(PickablePropManager::instance->giftPropList.size(), 2u) << "the first was sent too early";
    Run(2);
    ASSERT_EQ(polls.size(), 2u);
    EXPECT_NE(polls[1].find(Http::Encode(R"({ "anchor_id":555,"appid":"","last_seq":41})")),
              std::string::npos);

    Ref<TencentEGameGiftManager> gifts = Scenes::Find<TencentEGameGiftManager>();
    BattleManager::specialMode = BattleManager::SpecialMode::Live;
    gifts->AddNewGift("1001", "", 25);
    for (int i = 0; i < 30; ++i) gifts->AddNewGift("1100", "", 1);
    EXPECT_EQ(gifts->Waiting().size(), 3u + TencentEGameGiftManager::MAX_BULLET_PER_TIME);
    for (const char* id : {"1003", "1004", "1005"}) gifts->AddNewGift(id, "Ann", 3);
    Run(3);
    EXPECT_TRUE(gifts->Waiting().empty());
    std::vector<Ref<PickableProp>>& sent = PickablePropManager::instance->giftPropList;
    auto isUsualProp = [](const Ref<PickableProp>& prop) { return prop && !prop->IsGiftTypeProp(); };
    auto usual = std::ranges::find_if(sent, isUsualProp);
    ASSERT_NE(usual, sent.end()) << "what comes with the boxes counts, too";
    EXPECT_TRUE((*usual)->Get<GiftSenderInfoFollowing3DText>());
}
