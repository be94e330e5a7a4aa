// The manager's side toward the platform: whose stream it is, and what was sent.
#include "online/TencentEGameGiftManager.h"

#include "core/startup/SceneStartSetting.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/data/Json.h"
#include "engine/data/Text.h"
#include "engine/data/Xxtea.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Dates.h"
#include "engine/services/Http.h"
#include "engine/services/Service.h"

namespace {

std::string BindingFile() { return Files::UserFolder() + "/EGame.data"; }

// It goes into the requests as a bare number.
bool IsAnchorId(const std::string& text) {
    return !text.empty() && text.find_first_not_of("0123456789") == std::string::npos;
}

std::string ReadBinding() {
    std::string content;
    if (!Files::Read(BindingFile(), content)) return "";
    const std::vector<std::string> lines =
        Text::Lines(Xxtea::Decrypt(content, BuildSettings::Key("saveKey").Reveal()).value_or(""));
    const std::string id =
        lines.size() < 2 ? "" : std::string(Text::Trim(Text::Split(lines[1], ',').front()));
    if (!IsAnchorId(id)) {
        Log::Error(BindingFile(), " can't be read");
        return "";
    }
    Log::Info("企鹅电竞主播绑定成功，ID：", id);
    return id;
}

HttpRequest::Pairs GiftQuery(int64_t cursor) {
    auto quoted = [](const char* setting) { return Json::WriteValue(BuildSettings::Text(setting)); };
    return {
        {"app_info",
         Log::Join(R"({"platform":1,"terminal_type":4,"imei":"","egame_id":)", quoted("streamGameId"), "}")},
        {"param",
         Log::Join(R"({"key":{"param":{ "anchor_id":)", TencentEGameGiftManager::AnchorId(), R"(,"appid":)",
                   quoted("streamAppId"), R"(,"last_seq":)", cursor,
                   R"(},"module":"pgg.game_interact_srf_svr.DefObj","method":"get_game_effect_info"}})")}};
}

}   // namespace

const std::string& TencentEGameGiftManager::AnchorId() {
    if (!s_AnchorId) s_AnchorId = ReadBinding();
    return *s_AnchorId;
}

bool TencentEGameGiftManager::Bind(const std::string& anchorId) {
    s_AnchorId.reset();
    return IsAnchorId(anchorId) &&
           Files::Write(BindingFile(),
                        Xxtea::Encrypt("anchor\n" + anchorId, BuildSettings::Key("saveKey").Reveal()));
}

void TencentEGameGiftManager::BattleManager_OnBattleStarted() {
    if (SceneStartSetting::IsNoviceScene() || AnchorId().empty() || BuildSettings::Text("streamHost").empty())
        return;
    StopRoutine("KeepPolling");   // a boss's second stage starts the battle again
    StartRoutine(KeepPolling(), "KeepPolling");
}

Routine TencentEGameGiftManager::KeepPolling() {
    constexpr float Interval = 2;
    while (true) {
        co_await Seconds(Interval);
        StartRoutine(Poll());
    }
}

Routine TencentEGameGiftManager::Poll() {
    constexpr int64_t Grace = 5;   // seconds before the first poll in which gifts still count
    Log::Info("尝试拉取礼物数据");
    const int64_t cursor = m_LastSeqId;
    int64_t cutOff = 0;
    if (cursor == 0) {
        const DateTime now = co_await Service<Dates>().NetworkNow();
        cutOff = now.UnixMs() / 1000 - Grace;
    }
    const HttpRequest::Pairs query = GiftQuery(cursor);
    const HttpReply reply =
        co_await Service<Http>().Get(BuildSettings::Text("streamHost") + "/cgi-bin/pgg_async_fcgi", query);
    if (!reply.IsFine())
        co_return Log::Warning("网络请求调用失败，主播ID：", AnchorId(), "，错误信息：", reply.error);
    // A poll that was answered sooner has brought these gifts already.
    if (reply.body.empty() || cursor != m_LastSeqId) co_return;
    const Value answer = Json::Parse(reply.body, "");
    if (answer.IsNone())
        co_return Log::Warning(Format("礼物数据解析失败，主播ID：{0}，错误信息：{1}", AnchorId(), "no JSON"));
    TakeGifts(answer["data"]["key"]["retBody"]["data"], cutOff);
}

void TencentEGameGiftManager::TakeGifts(const Value& answer, int64_t cutOff) {
    if (!answer["effect_list"].IsList()) return Log::Warning("礼物数据拉取失败");
    constexpr int MostGifts = 300;   // of one answer, and waiting; it takes minutes to throw as many
    const Value::List& gifts = answer["effect_list"].AsList();
    m_BulletCount = 0;
    int taken = 0;
    for (const Value& gift : gifts) {
        if (taken == MostGifts || std::ssize(m_GiftList) >= MostGifts) break;
        int64_t sentAt = 0;
        Text::Read(gift["effect_ts"].AsText(), sentAt);
        if (sentAt < cutOff) continue;
        const Value::List& senders = gift["users"].AsList();
        AddNewGift(gift["effect_id"].AsText(), senders.empty() ? "" : senders.front()["nickname"].AsText(),
                   1);
        ++taken;
    }
    Log::Info(Format("礼物数据拉取成功，主播ID：{0}，礼物总数：{1}，有效礼物数量：{2}", AnchorId(),
                     std::ssize(gifts), taken));
    m_LastSeqId = answer["last_seq"].AsInt();
}
