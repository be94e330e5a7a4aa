#pragma once

#include <string>

// The boards of the platform that the game is sold on. It has none, so nothing is sent; TcbUtil keeps the game's own.
namespace LeaderboardManager {

enum class UploadResult { SuccessfulAndUpdate = 0, Failed = 1, NotUpdate = 2 };

inline constexpr const char* CHALLENGE_LEADERBOARD_NAME_PREFIX = "Battle_";

inline std::string GetLeaderboardName(int challengeId) {
    return CHALLENGE_LEADERBOARD_NAME_PREFIX + std::to_string(challengeId);
}
inline void UploadScore(const std::string& /*board*/, int /*score*/) {}
inline void DownloadLeaderboardEntries(const std::string& /*board*/) {}
inline void ResetUploadResult() {}
inline UploadResult GetCurrentUploadResult() { return UploadResult::NotUpdate; }

}   // namespace LeaderboardManager
