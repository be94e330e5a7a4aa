/*
 * Makes temporary save data, unlocks the chips, opens the status panel and gives the player the
 * things listed in take. Changes to the player's skills, from here or from elsewhere, reach the
 * slots through the two handlers.
 */
#include "yard/skills/SkillYard.h"

#include "core/config/GameConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Log.h"
#include "engine/Timers.h"
#include "player/PlayerUnit.h"
#include "skills/SkillManager.h"
#include "skills/hud/SkillSlotManager.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "yard/skills/Arsenal.h"

REGISTER_COMPONENT(SkillYard) {
    Order(100);   // after the player
    Field("take", &SkillYard::take);
}

void SkillYard::OnStart() {
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    std::vector<SkillChipType>& unlocked = CurrentPlot().unlockedSkillChips;
    for (SkillType kind : {SkillType::Active, SkillType::Passive}) {
        for (SkillChipType chip : GameConfig::skillChipTypeDic(kind)) unlocked.push_back(chip);
    }

    Ref<PlayerUnit> player = PlayerUnit::Current();
    UIManager::Instance()->ShowUIForm<PlayerStatusPanel>()->SetPlayer(player);
    skills = player->SkillManager();
    // Added before take is worked through, so the starting skills refresh the slots too.
    skills->OnSkillAdded.Add(this, [this](Ref<SkillBase>) { ShowSkillsLater(); });
    skills->OnSkillRemoved.Add(this, [this](Ref<SkillBase>) { ShowSkillsLater(); });
    // Covers skills the player had before the handlers were added.
    ShowSkillsLater();
    for (const std::string& name : take) {
        // An unknown name is logged and the rest are still given.
        if (!Arsenal::Give(*player, name)) Log::Error(Describe(), ": there is no ", name, " to take");
    }
}

// The manager tells of a change before it makes it.
void SkillYard::ShowSkillsLater() {
    // Real time lets the slots follow a change made while the game is paused.
    Timers::AfterReal(
        0, [this] { SkillSlotManager::instance->SetSkillMgr(skills); }, this);
}
