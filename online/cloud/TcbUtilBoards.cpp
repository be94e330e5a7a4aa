#include "online/TcbUtil.h"

#include "core/config/GameConfig.h"
#include "engine/services/CloudDatabase.h"

#include <algorithm>
#include <climits>
#include <map>

namespace {

constexpr int ListLength = 100;

// --- Writing

// `entry` holds the time and whatever belongs to it.
Routine KeepBestTime(std::string board, Value entry) {
    const std::string player = GameConfig::PlayerUUid();
    const CloudReply present = co_await TcbUtil::Cloud().Get(board, player);
    if (!TcbUtil::CheckTcbResult(present)) co_return;
    if (present.documents.empty()) {
        entry.Set("_id", player);
        co_await TcbUtil::Cloud().Add(board, entry);
    } else if (entry["time"].AsInt() < present.documents[0]["time"].AsInt()) {
        co_await TcbUtil::Cloud().Update(board, player, entry);
    }
}

Routine UploadLeaderboardChallengeInfo(std::string board, Value entry) {
    co_await TcbUtil::CheckNeedToEnterUserName("");
    while (GameConfig::PlayerUUid().empty()) co_await NextFrame();
    // One after the other: of two that both found no row, the better one might be refused.
    static std::map<std::string, std::weak_ptr<bool>> writers;
    while (!writers[board].expired()) co_await NextFrame();
    const auto writing = std::make_shared<bool>();
    writers[board] = writing;
    co_await KeepBestTime(board, entry);
}

Routine UploadDaily(Value entry, int64_t startTime) {
    const CloudReply reply = co_await TcbUtil::Cloud().Get(TcbUtil::serverCollection, "server");
    if (!TcbUtil::CheckTcbResult(reply)) co_return;
    const bool isOver = startTime != 0 && !reply.documents.empty() &&
                        reply.documents[0]["dailyChallengeStartTime"].AsInt() != startTime;
    if (!isOver) co_await UploadLeaderboardChallengeInfo(TcbUtil::leaderboardCollection, std::move(entry));
}

Routine Send(Routine upload) { co_await TcbUtil::IsAnswered(std::move(upload)); }

// --- Reading

void Require(const CloudReply& reply) {
    if (!reply.code.empty()) throw std::runtime_error("数据库返回有误: " + reply.code);
}

UserLeaderboardInfo RowOf(const Value& document) {
    UserLeaderboardInfo row;
    row._id = document["_id"].AsText();
    row.time = static_cast<int>(std::clamp<int64_t>(document["time"].AsInt(), 0, INT_MAX));
    row.skinInfo = document["skinInfo"].AsText();
    row.swordInfo = document["swordInfo"].AsText();
    return row;
}

Task<std::vector<UserLeaderboardInfo>> GetPlayerInfoInLeaderboard(CloudQuery best) {
    const CloudReply found = co_await TcbUtil::Cloud().Find(best);
    Require(found);
    std::vector<UserLeaderboardInfo> rows;
    Value::List ids;
    for (const Value& document : found.documents) ids.emplace_back(rows.emplace_back(RowOf(document))._id);
    if (rows.empty()) co_return rows;

    const CloudQuery theirUsers = CloudQuery(TcbUtil::userCollection).In("_id", ids).Limit(best.limit);
    const CloudReply users = co_await TcbUtil::Cloud().Find(theirUsers);
    Require(users);
    for (const Value& user : users.documents) {
        auto row = std::ranges::find(rows, user["_id"].AsText(), &UserLeaderboardInfo::_id);
        if (row != rows.end()) row->userName = TcbUtil::NameIn(user);
    }
    co_return rows;
}

Task<TcbUtil::Rows> ReadList(std::string board) {
    const CloudQuery best = CloudQuery(board).OrderBy("time").Fields({"_id", "time"}).Limit(ListLength);
    const std::vector<UserLeaderboardInfo> rows = co_await GetPlayerInfoInLeaderboard(best);
    co_return TcbUtil::Rows(rows.begin(), rows.end());
}

// Players with equal times share the best of their ranks.
Task<TcbUtil::OwnEntry> GetLeaderboardSelfInfo(std::string board) {
    CloudDatabase& cloud = TcbUtil::Cloud();
    const CloudReply own = co_await cloud.Get(board, GameConfig::PlayerUUid());
    Require(own);
    if (own.documents.empty()) co_return {};
    const SimpleUserLeaderboardInfo row = RowOf(own.documents[0]);
    const CloudQuery faster = CloudQuery(board).LessThan("time", row.time);
    const CloudReply counted = co_await cloud.Count(faster);
    Require(counted);
    co_return {row, std::clamp(counted.count, 0, INT_MAX - 1) + 1};
}

}   // namespace

void TcbUtil::UpdateNormalBattleLeaderboardInfo(int challengeId, int time) {
    Routines::Start(Send(UploadLeaderboardChallengeInfo(GetNormalBattleLeaderboardName(challengeId),
                                                        Value::Map{{"time", time}})));
}

void TcbUtil::UploadDailyChallengeLeaderboardInfo(int time, const std::string& skinInfo,
                                                  const std::string& swordInfo, int64_t startTime) {
    Value entry = Value::Map{{"time", time}};
    if (!skinInfo.empty() || !swordInfo.empty()) {
        entry.Set("skinInfo", skinInfo);
        entry.Set("swordInfo", swordInfo);
    }
    Routines::Start(Send(UploadDaily(entry, startTime)));
}

Task<TcbUtil::Rows> TcbUtil::GetDailyChallengeTop100PlayerInfo() { return ReadList(leaderboardCollection); }
Task<TcbUtil::Rows> TcbUtil::GetDailyChallengeYesterdayTop100PlayerInfo() {
    return ReadList(leaderboardYesterdayCollection);
}
Task<TcbUtil::Rows> TcbUtil::GetNormalBattleLeaderboardTop100PlayerInfo(int challengeId) {
    return ReadList(GetNormalBattleLeaderboardName(challengeId));
}

Task<std::vector<UserLeaderboardInfo>> TcbUtil::GetDailyChallengeYesterdayTop3PlayerDetailInfo() {
    return GetPlayerInfoInLeaderboard(CloudQuery(leaderboardYesterdayCollection).OrderBy("time").Limit(3));
}

Task<TcbUtil::OwnEntry> TcbUtil::GetDailyChallengeLeaderboardSelfInfo() {
    return GetLeaderboardSelfInfo(leaderboardCollection);
}
Task<TcbUtil::OwnEntry> TcbUtil::GetNormalBattleLeaderboardSelfInfo(int challengeId) {
    return GetLeaderboardSelfInfo(GetNormalBattleLeaderboardName(challengeId));
}
