#pragma once

#include "core/config/PropertyMonitor.h"
#include "engine/data/DateTime.h"

// The numbers that a save slot shows. Most mirror what other systems count.
class GameStatisticsData : public PropertyMonitorClass<GameStatisticsData> {
public:
    int BossKilledCount() const { return bossKilledCount; }   // battles won
    void SetBossKilledCount(int value) { SetValue("bossKilledCount", bossKilledCount, value); }
    int PerformanceMatchCount() const { return performanceMatchCount; }
    void SetPerformanceMatchCount(int value) {
        SetValue("performanceMatchCount", performanceMatchCount, value);
    }
    int GoldCount() const { return goldCount; }
    void SetGoldCount(int value) { SetValue("goldCount", goldCount, value); }
    int VoucherCount() const { return voucherCount; }
    void SetVoucherCount(int value) { SetValue("voucherCount", voucherCount, value); }
    int FansCount() const { return fansCount; }
    void SetFansCount(int value) { SetValue("fansCount", fansCount, value); }

    int playedTime = 0;   // seconds
    DateTime lastSaveDateTime;

    void BeforeSaveAction();   // takes over the counts and the time of the moment

private:
    int bossKilledCount = 0;
    int performanceMatchCount = 0;
    int goldCount = 0;
    int voucherCount = 0;
    int fansCount = 0;
};
