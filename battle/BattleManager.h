#pragma once

#include "battle/BattleScoreChecker.h"
#include "battle/FansGrowthBase.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/data/OrderedMap.h"

class Action_Performance;
class BattleTempResourceManager;
class BossControllerBase;
class UnitBase;
enum class FansDirection;
enum class SwordBuffType;

// Runs a battle from its start to the win or the loss; one in each battle scene. What is fought
// next stands in its static data before the scene is loaded: BattleLaunch chooses it.
class BattleManager : public Component {
public:
    using BattleType = BossChallengeDataBase::BattleType;
    using SpecialMode = BossChallengeDataBase::SpecialMode;

    static inline Ref<BattleManager> instance;   // of the battle scene
    static inline Event<> OnBattleStarted;       // and when it goes on with a boss's second stage
    static inline Event<bool> OnBattleEnded;     // whether it was won

    // --- What is fought next. Whatever is added here belongs into `choice` below, too.
    static inline int currentChallengeId = -1;    // in the table of battles
    static inline int challengeBattleIndex = 0;   // variant of the boss
    static inline BattleType battleType = BattleType::Normal;
    static inline SpecialMode specialMode = SpecialMode::Normal;
    static inline bool isDailyChallengeBattle = false;
    static inline int64_t dailyChallengeStartTime = 0;   // of that challenge, Unix milliseconds; 0: unknown
    static inline bool isWeaken = false;                 // the player takes less damage
    static inline bool isDefaultSwordAndSkin = false;    // instead of what the player has made
    static inline int forceSetSwordLevel = 0;            // of that sword, in the roguelike mode
    static inline OrderedMap<SwordBuffType, int> currentRoguelikeSwordBuffs;   // picked so far: parts
    static constexpr int HIGHTEST_SWORD_LEVEL = 10;
    static bool IsBossRush() { return battleType == BattleType::BossRush; }
    static bool IsTimedActivityBattle() { return currentChallengeId >= 300 && currentChallengeId <= 399; }
    // Where the story goes after the next battle, if that is a normal one.
    static inline int nextWinPlotID = 0;
    static inline int nextLosePlotID = 0;
    static inline int nextBossLevel = 1;
    static inline int nextAudienceCount = 0;
    static inline std::vector<int> fansIdList;   // who sits in the stands; empty: the player's own fans
    static inline bool hasUsedFirstAidKitItem = false;   // in this battle
    // Of a boss rush: each stage's battle and level, and how many stages are won.
    static inline std::vector<int> nextChallengeIDList, nextBossLevelList;
    static inline int nextBossIndexListCurrentIndex = 0;
    // Of a boss rush: what the fans have left for the next stage.
    static inline OrderedMap<FansDirection, int> fansPropCountDict;
    static inline OrderedMap<FansDirection, Ref<SceneObject>> fansPropDict;
    static void ForgetChoice() { choice.Run(); }   // all of the above start afresh
    // Forgets also the best results of the last save.
    static void ClearData();

    // --- What has been paid for. It waits for a battle in which it counts.
    // The help that an advert brings. The save keeps it until a battle is won with it.
    static bool IsCheatMode();
    static void SetCheatMode(bool isOn);
    static bool CheckCheatMode();                    // whether it counts in this battle
    static inline float nextBossHpReduceCheat = 0;   // the share of its hit points that the next boss lacks

    // --- Time, in scaled seconds. A boss rush counts on through its stages.
    static inline float battleRecordTime = 0;
    static float GetCurrentRecordTime() { return battleRecordTime; }
    static int GetCurrentRecordTimeMs() { return static_cast<int>(battleRecordTime * 1000); }
    static float GetFinalRecordTime();   // in a boss rush that of the last stage won
    void StartRecordBattleTime();
    void EndRecordBattleTime() { isRecordingTime = false; }

    // What the battle has brought so far.
    static BattleTempResourceManager& TempResourceManager();
    static bool IsNovice();   // this is the tutorial battle

    bool isStarted = false;
    bool hasEnd = false;
    bool isForceQuiteMatch = false;   // the player gives up
    bool isLoseByBattle10DimensionGate = false;
    bool isBoss13StageOne = false;   // ended by the fall of a boss that rises again
    static constexpr float DEFAULT_GAME_WIN_WAIT_DURATION = 20, DEFAULT_BOSSRUSH_GAME_WIN_WAIT_DURATION = 5;
    static constexpr int FORCE_SET_DEFAULT_SWORD_LEVEL = 3;
    static constexpr int FIANL_BATTLE_14_BOSS_INDEX = BossChallengeDataBase::FINAL_BATTLE_BOSS_INDEX;
    float gameWinWaitDuration = DEFAULT_GAME_WIN_WAIT_DURATION;   // seconds of cheering
    BattleScoreChecker battleScoreChecker;

    void StartBattle();
    void ContinueBattle();   // with another boss
    void StartBossAI();
    void SetBossAIActive(bool active);

    // --- Who fights. Bosses come here by themselves.
    std::vector<Ref<UnitBase>> BossUnitList;
    std::vector<Ref<BossControllerBase>> BossControllerList;
    void AddBossUnit(Ref<UnitBase> boss);
    static Ref<UnitBase> FirstBoss();   // of those who live, if any does; absent without a boss or a battle
    int CurrentBossIndex() const;       // number of the first boss's scene; -1 without a boss
    bool IsAnyBossAlive() const;
    bool IsAllBossDead() const { return !IsAnyBossAlive(); }
    bool IsAnyBossPartDestroyed() const { return DestroyedBossParts() >= 1; }
    bool IsAnyTwoBossPartsDestroyed() const { return DestroyedBossParts() >= 2; }
    bool IsAllBossPartsDestroyed() const;
    Ref<BossControllerBase> GetRandomBoss() const;       // one that lives, if any does
    Ref<Action_Performance> ActionPerformance() const;   // the player's; absent without one

    // --- The end
    void Win() { OnBattleEnd(true); }
    void Lose();
    void OnPlayerDead();
    void OnBossDead(Ref<UnitBase> boss);
    void OnBattleEnd(bool win);
    void UpdateFansSystem(bool win, int score);
    bool CheckShouldShowFirstAidKitPanel() const { return !hasUsedFirstAidKitItem && !isForceQuiteMatch; }

    // What a boss has dropped comes once in a battle.
    void AddTempDropSwordPartID(int id) { droppedSwordParts.push_back(id); }
    bool HasSwordPartDroped(int id) const;
    void ClearTempDropSwordPartIDList() { droppedSwordParts.clear(); }

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnQuit() override;

private:
    void HandPicksToSword();
    void PrepareGains();
    void CountDown();
    void StopCountDown();
    int DestroyedBossParts() const;

    bool IsStageLeft() const;
    bool RisesAgain() const;   // the first boss, in the same battle
    void KeepResult(bool win);
    void OnLost();
    void OnWon();
    void RecordTimeForLeaderboard(bool win);
    void BookFirstWin();
    Routine BattleWinProgress();
    Routine BattleLoseProgress();
    Routine ShowBattleEndGoldGainPanel();
    void LoadNextStage();
    void CheckSecondLife();

    static inline float bossRushRecordTime = 0;
    static inline int performanceActionCount = 0;   // carried to the next stage
    static inline const ResetAtStop choice{currentChallengeId,
                                           challengeBattleIndex,
                                           battleType,
                                           specialMode,
                                           isDailyChallengeBattle,
                                           dailyChallengeStartTime,
                                           isWeaken,
                                           isDefaultSwordAndSkin,
                                           forceSetSwordLevel,
                                           currentRoguelikeSwordBuffs,
                                           nextWinPlotID,
                                           nextLosePlotID,
                                           nextBossLevel,
                                           nextAudienceCount,
                                           fansIdList,
                                           hasUsedFirstAidKitItem,
                                           nextChallengeIDList,
                                           nextBossLevelList,
                                           nextBossIndexListCurrentIndex,
                                           fansPropCountDict,
                                           fansPropDict};
    static inline const ResetAtStop reset{OnBattleStarted,  OnBattleEnded,      nextBossHpReduceCheat,
                                          battleRecordTime, bossRushRecordTime, performanceActionCount};
    bool isRecordingTime = false;
    bool isCountingDown = false, isCountdownShown = false;
    float winTimer = 0;   // seconds left of the cheering
    std::vector<int> droppedSwordParts;
    std::vector<FansGrowthBase> fansGrowth;   // read when the first fans come
};
