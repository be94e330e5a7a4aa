#pragma once

#include "engine/ResetAtStop.h"

// Decides which fans a battle brings. Each rule says whether it brought one. So far everybody comes by a
// victory, so the other rules bring none.
class FansUnlockManager {
public:
    static inline int UnlockedFansCountInPreviousBattle = 0;
    static inline const ResetAtStop reset{UnlockedFansCountInPreviousBattle};

    static bool UnlockFans(int fansID);   // false for somebody unknown or here already

    static bool UnlockByKillBoss(int /*bossID*/) { return false; }
    static bool UnlockByPickedGolds(int /*pickedGoldCount*/) { return false; }
    static bool UnlockByPickedRubbish(int /*pickedRubbishCount*/) { return false; }
    static bool UnlockByInBattleCondition(bool /*win*/, int /*missionCount*/, bool /*isLongerDazed*/,
                                          float /*killTimeCost*/, int /*limitedDodgeCount*/,
                                          float /*leftHpPercent*/) {
        return false;
    }
    static bool UnlockByDirivaModeVictory(bool /*dirivaModeVictory*/) { return false; }
    static bool UnlockByGameTotalStatisticsCondition() { return false; }
    static bool UnlockRandomFanByVictory();
};
