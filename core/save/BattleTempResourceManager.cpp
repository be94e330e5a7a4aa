#include "core/save/BattleTempResourceManager.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/ScreenCaptureManager.h"
#include "engine/Random.h"
#include "social/FansUnlockManager.h"
#include "social/KorvaleSystem.h"
#include "social/MicroblogPrepostButton.h"
#include "ui/battlehud/BattleEndGoldGainPanel.h"

#include <utility>

void BattleTempResourceManager::SetTempPickedGold(int value) {
    int change = value - tempPickedGold;
    if (change == 0) return;
    tempPickedGold = value;
    OnPickedGoldChanged(change, value);
}

void BattleTempResourceManager::AddTempPickedGold(int addCount) {
    SetTempPickedGold(tempPickedGold + addCount);
    if (BattleEndGoldGainPanel::instance) BattleEndGoldGainPanel::instance->UpdateGoldCountUI();
}

void BattleTempResourceManager::ClearData(bool isDuringBossRush) {
    if (!isDuringBossRush) {
        tempItemInfos.clear();
        SetTempPickedGold(0);
    }
    static_cast<BattleResults&>(*this) = {};
}

void BattleTempResourceManager::ApplyTempResourceToSaveData() {
    FansUnlockManager::UnlockedFansCountInPreviousBattle = 0;
    BackpackData& backpack = BackpackData::Instance();
    for (const BackpackItemInfo& item : tempItemInfos) backpack.Add(item, 1, true, true);
    backpack.AddGold(tempPickedGold + lastGetBasicGold);
    KorvaleSystem::AddFans(lastGetBasicFansCount + lastGetExtraFansCount, false);
    GameSaveDataManager::Instance().currentGameSaveData->GamePlotData.totalLimitedDodgesNumber +=
        tempLimitedDodgeCount;
    UnlockFans();
    PostMicroblogs();
}

void BattleTempResourceManager::BookWithoutResults() {
    if (GameSaveDataManager::Instance().currentGameSaveData) ApplyTempResourceToSaveData();
    ClearData(false);
}

void BattleTempResourceManager::UnlockFans() const {
    using Fans = FansUnlockManager;
    Fans::UnlockByKillBoss(lastKillBossID);
    Fans::UnlockByPickedGolds(tempPickedGold);
    Fans::UnlockByPickedRubbish(tempPickedRubbish);
    Fans::UnlockByInBattleCondition(lastKillBossID != -1, tempAccomplishedMissionCount, tempLongerDazed,
                                    lastBattleTime, tempLimitedDodgeCount, tempFinalPlayerHpPercent);
    Fans::UnlockByDirivaModeVictory(isDirivaMode && !isMatchLose);
    Fans::UnlockByGameTotalStatisticsCondition();
    // Every victory brings somebody, as long as there is anybody left.
    if (!isMatchLose && Fans::UnlockedFansCountInPreviousBattle == 0)
        Fans::UnlockRandomFanByFUC(FUC::Victory);
}

// A famous win can be told in two ways; the proud one's picture is taken now, the other's when the boss fell.
static void OfferPostsOfWin(int proud, int dry, CameraController::CameraAimingType aiming, const Vec3& offset,
                            float fieldOfView) {
    constexpr int Fans = 10'000;
    if (Ref<ScreenCaptureManager> pictures = ScreenCaptureManager::instance)
        pictures->ScreenCapture(true, proud, false, aiming, offset, Vec3(0), fieldOfView);
    MicroblogPrepostButton::Offer({proud, "Microblog.Tone.Proud", Fans, dry, "Microblog.Tone.Dry", Fans});
}

void BattleTempResourceManager::PostMicroblogs() {
    using Plot = GamePlotData;
    using Aiming = CameraController::CameraAimingType;
    if (shouldPostScreamChickenMicroblog)
        MicroblogPrepostButton::Offer({Plot::MICROBLOG_SCREAM_CHICKEN_ID, "", Random::RangeTo(5000, 10000)});
    // Used once: the picture of a post that is out must not change.
    if (std::exchange(shouldPostBeatBoss10Microblog, false)) {
        OfferPostsOfWin(Plot::MICROBLOG_BEAT_BOSS10_1_ID, Plot::MICROBLOG_BEAT_BOSS10_2_ID, Aiming::Player,
                        {-2.5f, 2, -5}, 75);
    }
    if (std::exchange(shouldPostBeatBoss12Microblog, false)) {
        OfferPostsOfWin(Plot::MICROBLOG_BEAT_BOSS12_2_ID, Plot::MICROBLOG_BEAT_BOSS12_1_ID, Aiming::Main,
                        Vec3(0), 45);
    }
}
