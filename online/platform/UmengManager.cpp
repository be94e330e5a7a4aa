#include "online/UmengManager.h"

#include "engine/services/Analytics.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Service.h"
#include "online/platform/AdUnionContext.h"

#include <span>

REGISTER_COMPONENT(UmengManager) {}

namespace {

constexpr const char* AnalyticsSetup = "com.umeng.commonsdk.UMConfigure";

class LibraryAnalytics : public Analytics {
public:
    void Send(const std::string& event, const std::string& label) override {
        Value::List arguments{AdUnionContext::GetActivity(), event};
        if (!label.empty()) arguments.emplace_back(label);
        AdUnionContext::Bridge().CallStatic("com.umeng.analytics.MobclickAgent", "onEvent", arguments);
    }
};

// False without a key or a telephone.
bool SetUpAnalytics(const char* step) {
    const std::string key = BuildSettings::Text("analyticsKey");
    if (key.empty() || !AdUnionContext::AsObject(AdUnionContext::GetActivity())) return false;
    AdUnionContext::Bridge().CallStatic(
        AnalyticsSetup, step, {AdUnionContext::GetActivity(), key, BuildSettings::Text("analyticsChannel")});
    return true;
}

template <class Enum>
std::string NameAmong(std::span<const char* const> names, Enum value) {
    return static_cast<size_t>(value) < names.size() ? names[static_cast<size_t>(value)] : "";
}

constexpr const char* LABEL_BATTLE_ID_PREFIX = "Battle_";
std::string BattleLabel(int challengeID) { return LABEL_BATTLE_ID_PREFIX + std::to_string(challengeID); }

}   // namespace

void UmengManager::OnCreate() {
    if (SetUpAnalytics("preInit")) UseService<Analytics>(std::make_unique<LibraryAnalytics>());
}

void UmengManager::OnStart() {
    if (!SetUpAnalytics("init")) return;
#ifndef NDEBUG
    AdUnionContext::Bridge().CallStatic(AnalyticsSetup, "setLogEnabled", {true});
#endif
}

void UmengManager::SendEvent(const std::string& eventName, const std::string& label) {
    Service<Analytics>().Send(eventName, label);
}

void UmengManager::SendEventBattle(EventBattleType type, int challengeID) {
    static constexpr const char* Events[] = {
        "BattleStart",  "BattleWin",    "BattleRevive", "BattleDiriva",      "BattleScoreS", "BattleScoreA",
        "BattleScoreB", "BattleScoreC", "BattleScoreD", "BattleScoreDiriva", "BattleScoreF"};
    SendEvent(NameAmong(Events, type), BattleLabel(challengeID));
}

void UmengManager::SendEventBattleScore(const std::string& grade, int challengeID) {
    SendEvent("BattleScore" + (grade.empty() ? "Diriva" : grade), BattleLabel(challengeID));
}

void UmengManager::SendEventVideoAd(bool isExposure, AdVideoType type) {
    static constexpr const char* Labels[] = {
        "Voucher",   "Diriva",          "UnlockFan",         "DailyRewardNanoPaint",
        "Revive",    "ShopMembership",  "UnlockCommentator", "FansGift",
        "SwordPart", "WeakenChallenge", "DailyChallenge"};
    SendEvent(isExposure ? "AdVideoTotalExposure" : "AdVideoTotalClick", NameAmong(Labels, type));
}

void UmengManager::SendEventNativeAd(bool isClick, bool isShop) {
    SendEvent(isClick ? "AdNativeClick" : "AdNativeExposure", isShop ? "Shop" : "KorvaleSystem");
}
