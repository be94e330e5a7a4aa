// What the social app does with the player's fans.
#include "core/config/L10NManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/data/Format.h"
#include "social/KorvaleSystem.h"
#include "ui/hud/HintMessagePanel.h"

void KorvaleSystem::AddFans(int count, bool showMessage) {
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    bool hasFansClub = saves.GetExtraVariable<bool>("HaveFansClub");
    if (hasFansClub) count = static_cast<int>(static_cast<float>(count) * 1.5f);
    GameSaveData& save = *saves.currentGameSaveData;
    FansData& fans = save.GamePlotData.fansData;
    fans.totalCount += count;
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
