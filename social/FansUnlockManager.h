#pragma once

// Decides which fans a battle brings. Each rule says whether it brought one; as long as there are no fans to
// be had, none does.
class FansUnlockManager {
public:
    static inline int UnlockedFansCountInPreviousBattle = 0;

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
    static bool UnlockRandomFanByVictory() { return false; }
};
