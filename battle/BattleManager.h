#pragma once

#include "battle/BattleScoreChecker.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "engine/Component.h"
#include "engine/Event.h"

class BattleTempResourceManager;
class UnitBase;

// Runs a battle from its start to the win or the loss.
class BattleManager : public Component {
public:
    static inline Ref<BattleManager> instance;   // of the battle scene
    static inline Event<> OnBattleStarted;
    static inline Event<bool> OnBattleEnded;   // whether it was won

    // --- What is fought next
    static inline int currentChallengeId = -1;   // in the table of battles
    static inline BossChallengeDataBase::BattleType battleType = BossChallengeDataBase::BattleType::Normal;
    static inline bool isDailyChallengeBattle = false;
    static inline bool isWeaken = false;                // the player takes less damage
    static inline bool isDefaultSwordAndSkin = false;   // instead of what the player has made
    static inline bool isCheatMode = false;   // the help that an advert brings
    static bool CheckCheatMode();             // whether it counts in this battle
    // Where the story goes after the next battle; -1 leaves it.
    static inline int nextWinPlotID = -1;
    static inline int nextLosePlotID = -1;
    static inline int nextBossLevel = 1;
    static inline float nextBossHpReduceCheat = 0;   // the share of its hit points that the next boss lacks
    static inline bool hasUsedFirstAidKitItem = false;   // in this battle
    // Forgets what was chosen for the next battle, and the best results of the last save.
    static void ClearData();

    static inline float battleRecordTime = 0;   // seconds fought so far
    static int GetCurrentRecordTimeMs() { return static_cast<int>(battleRecordTime * 1000); }
    // What the battle has brought so far.
    static BattleTempResourceManager& TempResourceManager();
    static bool IsNovice();   // this is the tutorial battle

    int currentBossIndex = -1;   // number of the boss's scene; -1 without a boss
    bool hasEnd = false;
    bool isForceQuiteMatch = false;   // the player gives up

    BattleScoreChecker battleScoreChecker;
    bool isLoseByBattle10DimensionGate = false;
    bool isBoss13StageOne = false;

    int CurrentBossIndex() const { return currentBossIndex; }

    void StartBattle();

    // --- Who fights, and who has fallen
    std::vector<Ref<UnitBase>> BossUnitList;
    void AddBossUnit(Ref<UnitBase> boss);
    void OnBossDead(Ref<UnitBase> boss);
    void OnPlayerDead();
    bool CheckShouldShowFirstAidKitPanel() const { return !hasUsedFirstAidKitItem && !isForceQuiteMatch; }
};
