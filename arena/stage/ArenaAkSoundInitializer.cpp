#include "arena/stage/ArenaAkSoundInitializer.h"

#include "battle/BattleManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Timers.h"
#include "engine/sound/Sound.h"

REGISTER_COMPONENT(ArenaAkSoundInitializer) {}

void ArenaAkSoundInitializer::OnStart() { Timers::AfterFrames(0, ChooseMusic); }

void ArenaAkSoundInitializer::ChooseMusic() {
    if (!BattleManager::instance) return;
    // The boss of the tutorial enters later.
    int boss = SceneStartSetting::IsNoviceScene() ? 0 : BattleManager::instance->CurrentBossIndex();
    Sound::SetState("BGM", boss < 0 ? "PM" : "BOSS" + std::to_string(boss));
}
