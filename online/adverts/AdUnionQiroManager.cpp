#include "online/adverts/AdUnionQiroManager.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Service.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "online/adverts/AdUnionAdverts.h"
#include "online/adverts/AdUnionVideo.h"
#include "online/platform/AdUnionContext.h"
#include "ui/hud/HintMessagePanel.h"

using namespace AdUnionContext;

REGISTER_COMPONENT(AdUnionQiroManager) {}

static constexpr const char* AdSdk = "com.mobQiro.adunion.AdUnionSDK";

void AdUnionQiroManager::OnStart() {
    const std::string appId = BuildSettings::Text("adAppId");
    if (appId.empty()) return;
    auto adverts = std::make_unique<AdUnionAdverts>();
    auto onInit = [native = adverts.get()](const std::string& method, const Value::List& arguments) {
        if (method == "onFailed") return Log::Error("广告初始化失败，", TextAt(arguments, 0));
        static_cast<AdUnionVideo&>(Service<RewardedVideos>()).TryReload(false);
        native->LoadNewNativeAd();
    };
    UseService<Adverts>(std::move(adverts));
    UseService<RewardedVideos>(std::make_unique<AdUnionVideo>());
    Bridge().CallStatic(
        AdSdk, "init",
        {GetActivity(), appId, Listen("com.mobQiro.adunion.listener.OnAuInitListener", onInit)});
}

bool AdUnionQiroManager::IsValidPositionId(const std::string& positionId) {
    return Bridge().CallStatic(AdSdk, "isValidPositionID", {positionId}).AsBool();
}

// --- Limits

static bool IsLimited(AdVideoType type) {
    return type == AdVideoType::Voucher || type == AdVideoType::UnlockFan;
}

bool AdUnionQiroManager::CheckVideoAvailable(AdVideoType type) {
    if (!IsLimited(type)) return true;
    const int now = static_cast<int>(Time::Real());
    std::erase_if(m_WatchTimeQueue, [now](int ended) { return now - ended > WATCH_TIME_RESET; });
    if (m_WatchTimeQueue.empty()) m_IsInWatchCoolDown = false;
    return !m_IsInWatchCoolDown && m_WatchTimeQueue.size() < WATCH_COUNT_MAX;
}

void AdUnionQiroManager::UpdateVideoCooldown(AdVideoType type) {
    if (!IsLimited(type)) return;
    if (m_WatchTimeQueue.size() < WATCH_COUNT_MAX) {
        m_WatchTimeQueue.push_back(static_cast<int>(Time::Real()));
    } else {
        m_IsInWatchCoolDown = true;
    }
}

bool AdUnionQiroManager::MayPlayVideoAd(AdVideoType type) {
    const bool isUsedUp =
        type == AdVideoType::Voucher && !GameSaveDataManager::Instance().CheckGetDailyVoucherAvailable();
    if (!isUsedUp && CheckVideoAvailable(type)) return true;
    HintMessagePanel::Instance()->ShowPopMessage(isUsedUp ? "Hint.Disable.DailyGetVoucher"
                                                          : "Hint.Advertisement.InCooldown");
    return false;
}

Task<bool> AdUnionQiroManager::PlayVideoAd(AdVideoType type) {
    if (!MayPlayVideoAd(type)) co_return false;
    Log::Info("尝试观看广告 ", static_cast<int>(type));
    const bool isEarned = co_await Service<RewardedVideos>().Show(static_cast<int>(type));
    if (!isEarned) co_return false;
    UpdateVideoCooldown(type);
    if (type == AdVideoType::Voucher) GameSaveDataManager::Instance().UpdateGetDailyVoucher();
    co_return true;
}
