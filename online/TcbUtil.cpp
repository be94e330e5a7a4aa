#include "online/TcbUtil.h"

#include "core/config/GameConfig.h"
#include "core/util/CoroutineHelper.h"
#include "engine/Log.h"
#include "engine/services/CloudDatabase.h"
#include "engine/services/Service.h"

// `entry` holds the time and whatever belongs to it.
static Routine UploadBestTime(std::string board, Value entry) {
    std::string player = GameConfig::PlayerUUid();
    if (player.empty()) co_return;
    CloudDatabase& cloud = Service<CloudDatabase>();
    CloudReply present = co_await cloud.Get(board, player);
    if (!present.code.empty()) {
        Log::Error(present.code);
    } else if (present.documents.empty()) {
        entry.Set("_id", player);
        co_await cloud.Add(board, entry);
    } else if (entry["time"].AsInt() < present.documents.front()["time"].AsInt()) {
        co_await cloud.Update(board, player, entry);
    }
}

void TcbUtil::UpdateNormalBattleLeaderboardInfo(int challengeId, int time) {
    std::string board = "leaderboard_" + std::to_string(challengeId);
    CoroutineHelper::FastStartCoroutine(UploadBestTime(board, Value::Map{{"time", time}}));
}

void TcbUtil::UploadDailyChallengeLeaderboardInfo(int time, const std::string& skinInfo,
                                                  const std::string& swordInfo) {
    Value entry = Value::Map{{"time", time}, {"skinInfo", skinInfo}, {"swordInfo", swordInfo}};
    CoroutineHelper::FastStartCoroutine(UploadBestTime("leaderboard", entry));
}
