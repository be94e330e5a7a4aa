#include "core/save/GameStatisticsData.h"

#include "core/save/GameSaveDataManager.h"
#include "core/save/PlayTimeRecorder.h"
#include "engine/Type.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"

REGISTER_RECORD(GameStatisticsData) {
    using Data = GameStatisticsData;
    Property("bossKilledCount", &Data::BossKilledCount, &Data::SetBossKilledCount);
    Property("performanceMatchCount", &Data::PerformanceMatchCount, &Data::SetPerformanceMatchCount);
    Property("goldCount", &Data::GoldCount, &Data::SetGoldCount);
    Property("voucherCount", &Data::VoucherCount, &Data::SetVoucherCount);
    Property("fansCount", &Data::FansCount, &Data::SetFansCount);
    Field("playedTime", &Data::playedTime);
    Field("lastSaveDateTime", &Data::lastSaveDateTime);
}

void GameStatisticsData::BeforeSaveAction() {
    lastSaveDateTime = Service<Dates>().Now();
    SetGoldCount(GameSaveDataManager::GetGold());
    SetFansCount(GameSaveDataManager::GetFansCount());
    playedTime = PlayTimeRecorder::playTime;
}
