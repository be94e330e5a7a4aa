#include "core/save/BattleTempResourceManager.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/ScreenCaptureManager.h"
#include "engine/Random.h"
#include "player/input/TouchControllerManager.h"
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
    backpack.SetGold(backpack.Gold() + tempPickedGold + lastGetBasicGold);
    KorvaleSystem::AddFans(lastGetBasicFansCount + lastGetExtraFansCount, false);
    GameSaveDataManager::Instance().currentGameSaveData->GamePlotData.totalLimitedDodgesNumber +=
        tempLimitedDodgeCount;
    UnlockFans();
    PostMicroblogs();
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

void BattleTempResourceManager::PostMicroblogs() {
    Ref<TouchControllerManager> touch = TouchControllerManager::instance;
    if (shouldPostScreamChickenMicroblog && touch) {
        if (Ref<MicroblogPrepostButton> button = touch->ShowMicroblogPrepostButton(true)) {
            int fans = Random::RangeTo(5000, 10000);
            button->AddPrepostMicroblog({GamePlotData::MICROBLOG_SCREAM_CHICKEN_ID, "", fans, 0, "", 0});
        }
    }
    // Used once: the picture of a post that is out must not change.
    bool beatBoss10 = std::exchange(shouldPostBeatBoss10Microblog, false);
    bool beatBoss12 = std::exchange(shouldPostBeatBoss12Microblog, false);
    Ref<ScreenCaptureManager> pictures = ScreenCaptureManager::instance;
    if (!pictures) return;
    using Aiming = CameraController::CameraAimingType;
    if (beatBoss10) {
        pictures->ScreenCapture(true, GamePlotData::MICROBLOG_BEAT_BOSS10_1_ID, false, Aiming::Player,
                                Vec3(-2.5f, 2, -5), Vec3(0), 75);
    }
    if (beatBoss12) {
        pictures->ScreenCapture(true, GamePlotData::MICROBLOG_BEAT_BOSS12_2_ID, false, Aiming::Main, Vec3(0),
                                Vec3(0), 45);
    }
}
