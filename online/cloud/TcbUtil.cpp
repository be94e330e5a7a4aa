#include "online/TcbUtil.h"

#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/data/DateTime.h"
#include "engine/data/Format.h"
#include "engine/data/Preferences.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/ParseDatabase.h"
#include "engine/services/Service.h"
#include "online/cloud/LocalCloud.h"

// An id is good only where it was given out, so each server's is put away while another is in use.
static void UsePlayerIdOf(const std::string& address) {
    const std::string before = Preferences::Text("cloudAddress");
    if (before == address) return;
    Preferences::Set("uuid " + before, GameConfig::PlayerUUid());
    GameConfig::SetPlayerUUid(Preferences::Text("uuid " + address));
    Preferences::Set("cloudAddress", address);
}

static std::unique_ptr<CloudDatabase> Connect(const std::string& address) {
    if (address.empty()) return std::make_unique<LocalCloud>();
    const std::string key = "device " + address;
    if (!Preferences::Has(key)) Preferences::Set(key, ParseDatabase::DrawId());
    return std::make_unique<ParseDatabase>(address, Preferences::Text(key));
}

CloudDatabase& TcbUtil::Cloud() {
    if (std::exchange(isOpen, true)) return Service<CloudDatabase>();
    const std::string address = BuildSettings::Text("cloudAddress");
    UsePlayerIdOf(address);
    UseService(Connect(address));
    try {
        Service<CloudDatabase>().Open(BuildSettings::Text("cloudEnvironment"), TIME_OUT);
    } catch (const std::exception& error) {
        Log::Error("云开发初始化失败，错误信息：", error.what());
    }
    return Service<CloudDatabase>();
}

std::string TcbUtil::GetNormalBattleLeaderboardName(int challengeId) {
    return Format("leaderboard_{0}", challengeId);
}

bool TcbUtil::CheckTcbResult(const CloudReply& reply) {
    if (!reply.code.empty()) Log::Error(reply.code);
    return reply.code.empty();
}

static Task<CloudFunctionReply> CallAndRefresh(std::string function, Value parameters, bool triggerEvent) {
    CloudReply reply;
    for (int tries = 1; tries <= 2; ++tries) {
        if (triggerEvent) TcbUtil::OnRequest();
        reply = co_await TcbUtil::Cloud().Call(function, parameters);
        if (reply.code.find("TOKEN_EXPIRED") == std::string::npos) break;
        if (tries == 2) {
            TcbUtil::OnTokenExpired();
        } else {
            co_await TcbUtil::Cloud().RefreshToken();
        }
    }
    if (!reply.code.empty()) co_return {.msg = reply.code};
    if (!reply.result.IsMap()) co_return {.msg = "云函数返回值为空"};
    co_return {static_cast<int>(reply.result["code"].AsInt()), reply.result["msg"].AsText(),
               reply.result["data"]};
}

Task<CloudFunctionReply> TcbUtil::CallFunctionAsync(std::string function, Value parameters,
                                                    bool triggerEvent) {
    CloudFunctionReply reply;
    try {
        reply = co_await CallAndRefresh(function, parameters, triggerEvent);
    } catch (const CloudTimeout& timeout) {
        reply.msg = timeout.what();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        reply.msg = CloudTimeout().what();   // to the player it is all the same: nobody answers
    }
    if (triggerEvent) OnResponse();
    co_return reply;
}

Task<bool> TcbUtil::IsAnswered(Routine questions) {
    try {
        co_await std::move(questions);
    } catch (const std::exception& error) {
        Log::Warning("the server does not answer: ", error.what());
        co_return false;
    }
    co_return true;
}

Task<std::string> TcbUtil::GetDailyChallengeDurationTime() {
    const CloudReply reply = co_await Cloud().Get(serverCollection, "server");
    if (!CheckTcbResult(reply) || reply.documents.empty()) co_return "";
    const DateTime start = DateTime::FromUnixMs(reply.documents[0]["dailyChallengeStartTime"].AsInt());
    co_return start.Format("M.d") + " -- " + start.AddDays(DailyChallengeDays).Format("M.d");
}
