#pragma once

#include <string>
#include <vector>

struct BossCompleteSaveData;

// One battle that the player can choose, a row of cfg_BattleInfoConfig, together with the best result of the
// save that is being played.
class BossChallengeDataBase {
public:
    static constexpr int FINAL_BATTLE_BOSS_INDEX = 14;
    static constexpr const char* SPECIAL_FLAG_LIVE = "LIVE";
    static constexpr const char* SPECIAL_FLAG_LIVEHARD = "LIVE_HARD";
    static constexpr const char* SPECIAL_ROGUELIKE = "ROGUELIKE";
    static constexpr int NoResult = -3;   // as a score

    enum class BattleType { Normal = 0, Challenge = 1, BossRush = 2 };
    enum class SpecialMode { Normal = 0, Live = 1, LiveHard = 2, RogueLike = 3 };

    BattleType challengeBattleType = BattleType::Normal;
    int challengeBattleIndex = 0;   // variant of the boss
    int challengeId = 0;
    int unLockPlot = 0;       // index of the story from which it can be chosen
    std::string name, desc;   // keys of texts
    std::string picturePath;
    int audienceCount = 0;
    int basicGoldCount = 0;
    SpecialMode specialMode = SpecialMode::Normal;
    bool isDefaultSwordAndSkin = false;
    std::vector<int> fixedFans;   // their ids; empty: the player's own

    int CompleteScore = NoResult;
    int CompleteTimeMs = 0;

    virtual ~BossChallengeDataBase() = default;

    static SpecialMode GetSpecialMode(const std::string& specialFlag);

    // Takes over the best result of the current save.
    void LoadFromSaveData();
    bool IsLoaded() const { return isLoaded; }
    virtual void ClearSaveData();
    virtual void OnLoadFromSaveData(const BossCompleteSaveData&) {}

private:
    bool isLoaded = false;
};

// A battle against one boss.
class BossFreeChallengeData : public BossChallengeDataBase {
public:
    int bossIndex = 0;   // -1: a performance match
    int battleSceneIndex = 0;
    int bossStatusLevel = 0;   // row of the boss levels
};

// Several bosses, one after the other.
class BossRushChallengeData : public BossChallengeDataBase {
public:
    std::vector<std::vector<int>> bossIndexList;   // for each stage the battles of which one is drawn
    std::vector<int> bossStatusLevelList;          // of each stage
    int bossKilledCount = 0;                       // in the best run

    void ClearSaveData() override;

    void OnLoadFromSaveData(const BossCompleteSaveData& saveData) override;
};
