#pragma once

#include "engine/Event.h"
#include "engine/Timers.h"
#include "swordcasting/BackpackData.h"

#include <vector>

// What one battle, or one stage of a boss rush, has brought.
struct BattleResults {
    bool isOver = false;       // nothing can take the gains away any more; they wait to be booked
    bool isTutorial = false;   // whose results aren't shown
    int lastBattleScore = 0;
    int bossKilledCount = 0;   // in this boss rush
    int lastGetBasicFansCount = 0;
    int lastGetExtraFansCount = 0;
    int lastGetBasicGold = 0;
    float lastBattleTime = 0;   // seconds
    int lastKillBossID = -1;    // -1: none
    int foughtBossID = -1;      // also of a lost battle
    int tempPickedRubbish = 0;
    int tempAccomplishedMissionCount = 0;
    bool tempLongerDazed = false;
    int tempLimitedDodgeCount = 0;
    float tempFinalPlayerHpPercent = 0;   // 0 to 1; the next stage of a boss rush begins with it
    bool shouldPostScreamChickenMicroblog = false;
    bool isMatchLose = false;
    bool isDirivaMode = false;         // fought with the help that an advert brings
    int uploadToLeaderboardTime = 0;   // milliseconds; 0: none
    std::string uploadedSwordInfo;     // the sword that made that time, as JSON
};

// The gains of a battle, kept apart until the player has seen them. From its end on each save holds them, too: whoever
// ends the game before that, or leaves for the title, sees them when he comes back.
class BattleTempResourceManager : public BattleResults {
public:
    // Within a boss rush the player keeps these, items and gold.
    bool shouldPostBeatBoss10Microblog = false;
    bool shouldPostBeatBoss12Microblog = false;

    int loseInRow = 0;   // outlives ClearData

    const std::vector<BackpackItemInfo>& TempItemInfos() const { return tempItemInfos; }
    void AddTempItem(const BackpackItemInfo& info);

    int TempPickedGold() const { return tempPickedGold; }
    void SetTempPickedGold(int value);
    void AddTempPickedGold(int addCount);
    void AddTempPickedGoldWithoutTriggerEvent(int addCount) { tempPickedGold += addCount; }
    int GetActualRewardGold() const { return tempPickedGold; }
    Event<int, int> OnPickedGoldChanged;   // by how much, and the new total

    void ClearData(bool isDuringBossRush);
    // Into the document of the save, which is written at the next save point.
    void ApplyTempResourceToSaveData();
    void Book();   // the same, if there is a save, and nothing is left here
    // From the end of the battle on: nobody has to sit through the cheering to keep what he has won.
    void Save() const;

    // --- For the save manager, before it writes the document and after it has read one
    void KeepInSave() const;
    void TakeFromSave();   // also what was fought, as if the game had never ended

private:
    void SaveSoon();
    void UnlockFans() const;
    void PostMicroblogs();

    std::vector<BackpackItemInfo> tempItemInfos;
    int tempPickedGold = 0;
    Timer nextSave;
};
