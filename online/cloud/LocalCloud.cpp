#include "online/cloud/LocalCloud.h"

#include "core/config/GameConfig.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"
#include "online/TcbUtil.h"
#include "online/activities/TimedActivitySubPanel.h"

#include <algorithm>

namespace {

constexpr int64_t DayInMs = 86'400'000;

// A start that lies ahead is from a clock that was wrong.
bool IsWithin(const Value& start, int64_t end, int64_t now) {
    return start.IsNumber() && start.AsInt() <= now && now < end;
}

Value Succeeded(Value data) { return Value::Map{{"code", 1}, {"msg", ""}, {"data", std::move(data)}}; }
Value Refused(const char* message) { return Value::Map{{"code", 0}, {"msg", message}}; }

Value* WithId(Value::List& documents, const std::string& id) {
    auto found =
        std::ranges::find(documents, id, [](const Value& document) { return document["_id"].AsText(); });
    return found == documents.end() ? nullptr : &*found;
}

// The first challenge of each boss, one after the other.
int ChallengeAfter(int64_t last) {
    std::vector<int> ids;
    for (const auto& [id, battle] : GameConfig::BattleInfoDataDic()) {
        if (battle->challengeBattleType == BossChallengeDataBase::BattleType::Challenge &&
            battle->challengeBattleIndex == 1)
            ids.push_back(id);
    }
    auto found = std::ranges::find(ids, last);
    if (found != ids.end() && ++found != ids.end()) return *found;
    return ids.empty() ? 0 : ids.front();
}

}   // namespace

LocalCloud::LocalCloud() {
    functions["giftCode"] = [this](const Value& parameters) { return UseGiftCode(parameters); };
    functions["dailyActivity"] = [](const Value& parameters) {
        return parameters["command"].AsText() == "oppoSubscribe" ? Succeeded("") : Refused("未知命令");
    };
}

void LocalCloud::Maintain() {
    const int64_t now = Service<Dates>().Now().UnixMs();
    TurnDailyChallenge(now);
    RenewTimedActivity(now);
}

Value& LocalCloud::Config(const std::string& id) {
    Value::List& documents = Collection(TcbUtil::serverCollection);
    Value* known = WithId(documents, id);
    return known ? *known : documents.emplace_back(Value::Map{{"_id", id}});
}

void LocalCloud::TurnDailyChallenge(int64_t now) {
    Value& config = Config("server");
    const Value& start = config["dailyChallengeStartTime"];
    if (IsWithin(start, start.AsInt() + TcbUtil::DailyChallengeDays * DayInMs, now)) return;
    config.Set("dailyChallengeId", ChallengeAfter(config["dailyChallengeId"].AsInt()));
    config.Set("dailyChallengeStartTime", now);
    Collection(TcbUtil::leaderboardYesterdayCollection) =
        std::exchange(Collection(TcbUtil::leaderboardCollection), {});
    for (const char* changed :
         {TcbUtil::leaderboardYesterdayCollection, TcbUtil::serverCollection, TcbUtil::leaderboardCollection})
        Save(changed);
}

// Nobody operates this server, so the activity comes back by itself, with time between for the trophies.
void LocalCloud::RenewTimedActivity(int64_t now) {
    constexpr int64_t Duration = 14 * DayInMs, Pause = 14 * DayInMs;
    Value& config = Config("timedActivity01");
    if (IsWithin(config["startTime"], config["endTime"].AsInt() + Pause, now)) return;
    config.Set("startTime", now - DayInMs);
    config.Set("endTime", now + Duration);
    const std::string board = TcbUtil::GetNormalBattleLeaderboardName(TimedActivitySubPanel::ChallengeId);
    Collection(board).clear();
    Save(TcbUtil::serverCollection);
    Save(board);
}

std::string LocalCloud::CodeOfTheDay(const std::string& type) {
    return (type.empty() ? "A-GIFT-FOR-J3-" : "TRIES-FOR-ALL-") + Service<Dates>().Now().Format("yyyyMMdd");
}

Value LocalCloud::UseGiftCode(const Value& parameters) {
    const std::string &input = parameters["inputCode"].AsText(), &type = parameters["type"].AsText();
    const Value* listed = WithId(Collection("gift_code"), input);
    const bool isValid = listed ? (*listed)["type"].AsText() == type : input == CodeOfTheDay(type);
    if (parameters["command"].AsText() != "useGiftCode" || !isValid) return Refused("兑换码无效");
    if (WithId(Collection("used_gift_code"), input)) return Refused("兑换码已被使用");
    AddAndSave("used_gift_code", Value::Map{{"_id", input}});
    return Succeeded(true);
}
