#pragma once

#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/Routine.h"
#include "engine/Value.h"
#include "online/SimpleUserLeaderboardInfo.h"

#include <optional>
#include <string>
#include <vector>

class CloudDatabase;
struct CloudReply;

struct CloudFunctionReply {
    int code = 0;
    std::string msg{};   // why it failed
    Value data{};

    bool IsSuccess() const { return code == 1; }
};

// The game's one way into the cloud: names, boards and the server's functions. A server that can't be reached throws
// into the routine that waits for it; only calls of functions always answer.
class TcbUtil {
public:
    static constexpr const char* userCollection = "user";
    static constexpr const char* serverCollection = "server_config";
    static constexpr const char* leaderboardCollection = "leaderboard";   // of the daily challenge
    static constexpr const char* leaderboardYesterdayCollection = "leaderboard_yesterday";
    static constexpr int TIME_OUT = 10000;   // milliseconds
    static constexpr int DailyChallengeDays = 3;
    static constexpr int LongestName = 16;   // characters; longer ones of others are cut

    static inline Event<const std::string&> OnPlayerNameChanged;
    static inline Event<> OnRequest, OnResponse, OnTokenExpired;   // around the calls of functions

    // The server that the build's settings name, or else the game's own stand-in. Opened on first use.
    static CloudDatabase& Cloud();
    static std::string GetNormalBattleLeaderboardName(int challengeId);
    static bool CheckTcbResult(const CloudReply& reply);   // logs its error
    static Task<CloudFunctionReply> CallFunctionAsync(std::string function, Value parameters,
                                                      bool triggerEvent = true);
    // Runs what asks the server. False, with a warning in the log, when it can't be reached.
    static Task<bool> IsAnswered(Routine questions);
    static Task<std::string> GetDailyChallengeDurationTime();   // "12.30 -- 1.2"; empty when unknown

    // --- Boards. Times are milliseconds, and only a player's best one stays. Whoever has no name is asked for one.
    struct OwnEntry {
        std::optional<SimpleUserLeaderboardInfo> row;   // without its name
        int rank = 0;
    };
    using Rows = std::vector<SimpleUserLeaderboardInfo>;

    // Nothing happens when another challenge than the one that began at `startTime` is on by now. 0: unknown.
    static void UploadDailyChallengeLeaderboardInfo(int time, const std::string& skinInfo,
                                                    const std::string& swordInfo, int64_t startTime = 0);
    static void UpdateNormalBattleLeaderboardInfo(int challengeId, int time);
    static Task<Rows> GetDailyChallengeTop100PlayerInfo();
    static Task<Rows> GetDailyChallengeYesterdayTop100PlayerInfo();
    static Task<Rows> GetNormalBattleLeaderboardTop100PlayerInfo(int challengeId);
    static Task<std::vector<UserLeaderboardInfo>> GetDailyChallengeYesterdayTop3PlayerDetailInfo();
    static Task<OwnEntry> GetDailyChallengeLeaderboardSelfInfo();
    static Task<OwnEntry> GetNormalBattleLeaderboardSelfInfo(int challengeId);

    // --- The player's name. The first one makes the player's id.
    // Stores the name; without one, asks for it unless one is stored.
    static Routine CheckNeedToEnterUserName(std::string userName);
    static void EnterPlayerName();
    static void ModifyPlayerName();
    static Task<bool> CheckIfPlayerNameExist(std::string inputName);
    static Task<std::string> GetPlayerName();
    // What a document of `userCollection` is called, fit to be shown: one short line without tags.
    static std::string NameIn(const Value& user);

private:
    static inline bool isOpen = false;
    static inline const ResetAtStop reset{OnPlayerNameChanged, OnRequest, OnResponse, OnTokenExpired, isOpen};
};
