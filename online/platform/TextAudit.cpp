#include "online/EaQiroManager.h"

#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include "engine/data/Text.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Dates.h"
#include "engine/services/Http.h"
#include "engine/services/Service.h"

namespace {

Secret AuditSecret() { return BuildSettings::Key("textAuditSecret"); }

// None when there is no answer, or one that can't be read.
Task<Value> AskService(std::string address, HttpRequest::Pairs form, HttpRequest::Pairs headers) {
    const HttpReply reply = co_await Service<Http>().Post(address, form, headers);
    if (!reply.IsFine()) {
        Log::Error("www.error:", reply.error);
        co_return {};
    }
    // A service with nothing to say may answer so.
    if (Text::Trim(reply.body) == "null") co_return Value::List{};
    co_return Json::Parse(reply.body, "the text audit");
}

Task<bool> HasNoListedWord(std::string text) {
    const HttpRequest::Pairs form{{"toCheck", text},
                                  {"app", BuildSettings::Text("textAuditApp")},
                                  {"sig", HashUtils::ComputeStringHash(AuditSecret().Reveal() + text)}};
    const Value found =
        co_await AskService(BuildSettings::Text("textCheckHost") + "/test/matchService.do", form, {});
    co_return !found.IsNone() && !Json::HasChildren(found);
}

Task<bool> PassesAudit(std::string text) {
    constexpr int Answered = 100;
    const std::string path = "/v1.0/vemqa/check/text.json";
    const std::string time = std::to_string(Service<Dates>().Now().UnixMs() / 1000);
    const std::string signature =
        HashUtils::HmacMd5(BuildSettings::Text("textAuditApp") + path + time, AuditSecret().Reveal());
    const HttpRequest::Pairs form{{"content", text}},
        headers{{"X-Api-Time", time}, {"X-Api-Sign", signature}};
    const Value verdict = co_await AskService(BuildSettings::Text("textAuditHost") + path, form, headers);
    if (!verdict.IsNone()) Log::Info(Json::WriteValue(verdict));
    const bool isAnswered = verdict["code"].AsInt() == Answered;
    co_return isAnswered&& verdict["result"]["result"].AsInt(-1) == 0;
}

}   // namespace

Task<bool> EaQiroManager::CheckTextAsync(std::string text) {
    if (BuildSettings::Text("textAuditHost").empty()) co_return !CommonUtil::CheckHasIllegalWords(text);
    const bool isClean = co_await HasNoListedWord(text);
    if (!isClean) co_return false;
    co_return co_await PassesAudit(text);
}
