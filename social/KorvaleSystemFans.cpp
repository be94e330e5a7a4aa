// What the social app does with the player's fans.
#include "core/config/L10NManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/startup/AchievementManager.h"
#include "core/util/CappedSum.h"
#include "engine/data/Format.h"
#include "social/KorvaleSystem.h"
#include "ui/hud/HintMessagePanel.h"

#include <algorithm>
#include <cmath>

void KorvaleSystem::AddFans(int count, bool showMessage) {
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    bool hasFansClub = saves.GetExtraVariable<bool>("HaveFansClub");
    if (hasFansClub) count = CappedSum(count, count / 2);
    GameSaveData& save = *saves.currentGameSaveData;
    FansData& fans = save.GamePlotData.fansData;
    fans.totalCount = CappedSum(fans.totalCount, count);
    fans.newCount = count;
    save.GameStatData.SetFansCount(fans.totalCount);
    if (count == 0) return;
    if (showMessage) {
        std::string pattern =
            L10NManager::GetCurrentL10NContentByKey(count > 0 ? "Hint.Get.Fans" : "Hint.Lose.Fans");
        HintMessagePanel::Instance()->ShowPopMessage(Format(pattern, count));
    }
    OnFansDataChanged(FansData(fans));
}

void KorvaleSystem::SetFansCount(int count) {
    GameSaveData& save = *GameSaveDataManager::Instance().currentGameSaveData;
    save.GamePlotData.fansData.totalCount = count;
    save.GameStatData.SetFansCount(count);
    OnFansDataChanged(FansData(save.GamePlotData.fansData));
}

// 1,000,000 fans are place 437; from 10,000,000 on each step has its number.
int KorvaleSystem::GetRankByFansCount(int fansCount) {
    constexpr int Unknown = 9999;
    if (fansCount < 50'000) return Unknown;
    if (fansCount <= 9'999'999) {
        float place = -187.8f * std::log(static_cast<float>(fansCount)) + 3031.9f;
        return std::clamp(static_cast<int>(place), 5, 999);
    }
    if (fansCount < 11'000'000) return 4;
    if (fansCount < 13'000'000) return 3;
    if (fansCount < 16'000'000) return 2;
    using Achievements = AchievementManager;
    Achievements::CheckAndUnlockAchievement(Achievements::TOP_RANKING,
                                            Achievements::AchievementType::Instant);
    return 1;
}

std::string KorvaleSystem::GetCurrentRankDisplayString() {
    const GameSaveData& save = *GameSaveDataManager::Instance().currentGameSaveData;
    int rank = GetRankByFansCount(save.GamePlotData.fansData.totalCount);
    return rank >= 1000 ? "999+" : std::to_string(rank);
}
