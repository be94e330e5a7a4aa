#include "social/FansUnlockManager.h"

#include "arena/AudienceBase.h"
#include "arena/AudienceConfig.h"
#include "core/config/AudioEventDefine.h"
#include "core/config/GameConfig.h"
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "ui/rewards/UnlockFansPanel.h"

#include <algorithm>

static GamePlotData& Plot() { return GameSaveDataManager::Instance().currentGameSaveData->GamePlotData; }

bool FansUnlockManager::UnlockFans(int fansID) {
    Ref<AudienceBase> fan = AudienceConfig::GetFansByID(fansID);
    std::vector<int>& unlocked = Plot().unlockedFansIDList;
    if (!fan || std::ranges::find(unlocked, fansID) != unlocked.end()) return false;
    unlocked.push_back(fansID);
    UnlockFansPanel::AddFansToDisplay(fan);
    Plot().newUnlockedFansIdDict[fansID] = true;
    ++UnlockedFansCountInPreviousBattle;
    Sound::Post("Play_UI_NewFans", AudioEventDefine::CommonObject());
    return true;
}

static std::vector<int> LockedFans() {
    std::vector<int> locked;
    const AudienceConfig* audience = GameConfig::AudienceConfig();
    if (!audience) return locked;
    const std::vector<int>& unlocked = Plot().unlockedFansIDList;
    for (const RandomAudienceConfig& kind : audience->RandomConfigSetList) {
        Ref<AudienceBase> fan = kind.Original();
        int id = fan ? fan->fansConfig.id : -1;
        if (id > 0 && std::ranges::find(unlocked, id) == unlocked.end()) locked.push_back(id);
    }
    return locked;
}

bool FansUnlockManager::UnlockRandomFanByVictory() {
    std::vector<int> locked = LockedFans();
    return !locked.empty() && UnlockFans(Random::Pick(locked));
}
