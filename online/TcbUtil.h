#pragma once

#include <string>

// What the game keeps in the cloud. Whoever has no name there yet takes no part.
namespace TcbUtil {

// Enter the player's time in milliseconds, if it is the best one, on the board of a battle or of the daily
// challenge.
void UpdateNormalBattleLeaderboardInfo(int challengeId, int time);
void UploadDailyChallengeLeaderboardInfo(int time, const std::string& skinInfo, const std::string& swordInfo);

}   // namespace TcbUtil
