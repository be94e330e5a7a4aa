#include "social/FansUnlockManager.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceConfig.h"
#include "core/config/AudioEventDefine.h"
#include "core/config/GameConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "core/save/PlayTimeRecorder.h"
#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "social/KorvaleSystem.h"
#include "social/fans/FansDisplayController.h"
#include "ui/rewards/UnlockFansPanel.h"

#include <algorithm>

REGISTER_COMPONENT(FansUnlockManager) {}

namespace {

using Condition = const FansUnlockCondition&;
using ConditionTest = std::function<bool(Condition)>;

std::vector<int> LockedFans(FUC kind, const ConditionTest& isMet = {}) {
    std::vector<int> ids;
    for (const FansConfigData* fan : FansUnlockManager::AllFans()) {
        Condition condition = fan->fansUnlockCondition;
        if (condition.kind != kind || FansUnlockManager::IsUnlocked(fan->id)) continue;
        if (!isMet || isMet(condition)) ids.push_back(fan->id);
    }
    return ids;
}

bool UnlockAll(FUC kind, const ConditionTest& isMet = {}) {
    std::vector<int> ids = LockedFans(kind, isMet);
    for (int id : ids) FansUnlockManager::UnlockFans(id);
    return !ids.empty();
}

bool IsAnyUnlocked(FUC kind) {
    return std::ranges::any_of(FansUnlockManager::AllFans(), [kind](const FansConfigData* fan) {
        return fan->fansUnlockCondition.kind == kind && FansUnlockManager::IsUnlocked(fan->id);
    });
}

}   // namespace

void FansUnlockManager::OnCreate() {
    KorvaleSystem::OnFansDataChanged.Add(this,
                                         [](const FansData& fans) { UnlockByFansCount(fans.totalCount); });
}

std::vector<const FansConfigData*> FansUnlockManager::AllFans() {
    std::vector<const FansConfigData*> fans;
    const AudienceConfig* audience = GameConfig::AudienceConfig();
    if (!audience) return fans;
    for (const RandomAudienceConfig& kind : audience->RandomConfigSetList) {
        Ref<AudienceBase> member = kind.Original();
        if (member && member->fansConfig.id > FansConfigData::RANDOM_ID) fans.push_back(&member->fansConfig);
    }
    return fans;
}

bool FansUnlockManager::IsUnlocked(int fansID) { return Contains(CurrentPlot().unlockedFansIDList, fansID); }

bool FansUnlockManager::UnlockFans(int fansID) {
    Ref<AudienceBase> fan =
        fansID > FansConfigData::RANDOM_ID ? AudienceConfig::GetFansByID(fansID) : nullptr;
    if (!fan || !AddOnce(CurrentPlot().unlockedFansIDList, fansID)) return false;
    UnlockFansPanel::AddFansToDisplay(fan);
    CurrentPlot().newUnlockedFansIdDict[fansID] = true;
    if (KorvaleSystem::IsShow()) KorvaleSystem::RefreshNewable(NewableRefreshFlags::Fans);
    if (FansDisplayController::instance) FansDisplayController::instance->NewFanUnlock(fansID);
    ++UnlockedFansCountInPreviousBattle;
    Sound::Post("Play_UI_NewFans", AudioEventDefine::CommonObject());
    return true;
}

bool FansUnlockManager::UnlockByFansCount(int fansCount) {
    return UnlockAll(FUC::FansCount,
                     [fansCount](Condition condition) { return condition.target <= fansCount; });
}

bool FansUnlockManager::UnlockByKillBoss(int bossID) {
    if (bossID == -1) return false;
    std::vector<int> ids =
        LockedFans(FUC::KillBoss, [bossID](Condition condition) { return condition.target == bossID; });
    return !ids.empty() && UnlockFans(ids.front());
}

bool FansUnlockManager::UnlockByPickedGolds(int pickedGoldCount) {
    return pickedGoldCount >= 2000 && UnlockAll(FUC::PickGold);
}

bool FansUnlockManager::UnlockByPickedRubbish(int pickedRubbishCount) {
    return pickedRubbishCount >= 50 && UnlockAll(FUC::PickRubbish);
}

bool FansUnlockManager::UnlockByInBattleCondition(bool win, int missionCount, bool isLongerDazed,
                                                  float killTimeCost, int limitedDodgeCount,
                                                  float leftHpPercent) {
    using enum InBattleFUCType;
    const std::pair<InBattleFUCType, bool> feats[] = {{KillBossQuickly, win && killTimeCost <= 90},
                                                      {ALittleDamage, win && leftHpPercent >= 0.6f},
                                                      {AccomplishMissions, missionCount >= 10},
                                                      {LongerDazed, isLongerDazed},
                                                      {LimitedDodges, limitedDodgeCount >= 4}};
    bool any = false;
    for (const auto& feat : feats) {
        if (feat.second)
            any |= UnlockAll(FUC::InBattle, [&](Condition one) { return one.feat == feat.first; });
    }
    return any;
}

bool FansUnlockManager::UnlockByDirivaModeVictory(bool dirivaModeVictory) {
    return dirivaModeVictory && UnlockAll(FUC::DirivaModeVictory);
}

bool FansUnlockManager::UnlockByGameTotalStatisticsCondition() {
    using enum GameTotalStatisticsFUCType;
    const GameSaveData& save = *GameSaveDataManager::Instance().currentGameSaveData;
    const std::pair<GameTotalStatisticsFUCType, bool> totals[] = {
        {GameTotalTime, PlayTimeRecorder::playTime >= 7200},
        {KillBossTotalNumber, save.GameStatData.BossKilledCount() >= 10},
        {LimitedDodgesTotalNumber, save.GamePlotData.totalLimitedDodgesNumber >= 200}};
    bool any = false;
    for (const auto& total : totals) {
        if (!total.second) continue;
        any |=
            UnlockAll(FUC::GameTotalStatistics, [&](Condition one) { return one.statistic == total.first; });
    }
    return any;
}

bool FansUnlockManager::UnlockBySpeakingTo(int fansID) {
    return UnlockAll(FUC::SpeakToFans, [fansID](Condition condition) { return condition.target == fansID; });
}

bool FansUnlockManager::UnlockRandomFanByFUC(FUC kind) {
    std::vector<int> ids = LockedFans(kind);
    return !ids.empty() && UnlockFans(Random::Pick(ids));
}

bool FansUnlockManager::IsPickedGoldFanUnlocked() { return IsAnyUnlocked(FUC::PickGold); }
bool FansUnlockManager::IsPickedRubbishFanUnlocked() { return IsAnyUnlocked(FUC::PickRubbish); }
