#include "battle/matches/ChallengeMatchManager.h"

#include "battle/BattleManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"

REGISTER_COMPONENT(ChallengeMatchManager) {}

void ChallengeMatchManager::OnStart() {
    BattleManager::OnBattleEnded.Add(this, &ChallengeMatchManager::OnBattleEnded);
}

void ChallengeMatchManager::EndSubMatch(bool win) {
    std::optional<ChallengeSubMatchIndex> match = std::exchange(currentSubMatchIndex, std::nullopt);
    Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData;
    if (!win || !match || !save) return;
    if (ChallengeMatchData* series = save->GamePlotData.challengeMatchDataDic.Find(match->type))
        series->completedDic[match->index] = true;
    GameSaveDataManager::SetVariable(WonMatches, GameSaveDataManager::GetInt(WonMatches) + 1);
}

void ChallengeMatchManager::OnBattleEnded(bool win) {
    BattleManager::instance->battleScoreChecker.CheckResult();
    Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData;
    if (win && save) save->GameStatData.SetBossKilledCount(save->GameStatData.BossKilledCount() + 1);
    EndSubMatch(win);
}
