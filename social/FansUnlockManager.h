#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"
#include "social/fans/FansUnlockCondition.h"

struct FansConfigData;

// The rules by which fans are won. Each says whether it brought anybody. As a component it watches the number
// of the player's fans.
class FansUnlockManager : public Component {
public:
    static constexpr int DOUWA_FANS_ID = 220;   // comes with a redeem code

    static inline int UnlockedFansCountInPreviousBattle = 0;
    static inline const ResetAtStop reset{UnlockedFansCountInPreviousBattle};

    static std::vector<const FansConfigData*> AllFans();   // who have a name, in the order of the audience
    static bool IsUnlocked(int fansID);
    static bool UnlockFans(int fansID);   // false for somebody unknown or here already

    static bool UnlockByFansCount(int fansCount);
    static bool UnlockByKillBoss(int bossID);   // one at a time
    static bool UnlockByPickedGolds(int pickedGoldCount);
    static bool UnlockByPickedRubbish(int pickedRubbishCount);
    static bool UnlockByInBattleCondition(bool win, int missionCount, bool isLongerDazed, float killTimeCost,
                                          int limitedDodgeCount, float leftHpPercent);
    static bool UnlockByDirivaModeVictory(bool dirivaModeVictory);
    static bool UnlockByGameTotalStatisticsCondition();
    static bool UnlockBySpeakingTo(int fansID);
    static bool UnlockRandomFanByFUC(FUC kind);

    static bool IsPickedGoldFanUnlocked();
    static bool IsPickedRubbishFanUnlocked();

    void OnCreate() override;
};
