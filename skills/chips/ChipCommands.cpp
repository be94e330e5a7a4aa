/*
 * Runs two story commands for chips: one brings up the chip panel, the other adds a chip to the
 * player's save. Each does its work in OnEnter and ends by calling Continue or handing on its
 * Continuation, since that is what lets the story move on.
 */
#include "skills/chips/ChipCommands.h"

#include "core/config/L10NManager.h"
#include "core/config/records/SkillChipInfo.h"
#include "core/save/CurrentPlot.h"
#include "engine/Random.h"
#include "engine/ui/CanvasGroup.h"
#include "skills/chips/SkillChips.h"
#include "skills/chips/panel/SkillChipPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"

#include <algorithm>

REGISTER_RECORD(OpenSkillChipSystem) {
    Field("interactive", &OpenSkillChipSystem::interactive);
    Field("isWaitUntilClose", &OpenSkillChipSystem::isWaitUntilClose);
}

REGISTER_RECORD(UnlockSkillChip) {
    Field("skillName", &UnlockSkillChip::skillName);
    Field("useRandom", &UnlockSkillChip::useRandom);
}

void OpenSkillChipSystem::OnEnter() {
    // The value of interactive counts only when the panel is opened here; one that is already up
    // keeps its state.
    if (!UIManager::Instance()->IsPanelShow<SkillChipPanel>()) {
        UIManager::Instance()->ShowUIForm<SkillChipPanel>()->canvasGroup->interactable = interactive;
    }
    if (isWaitUntilClose) {
        // The routine is static and carries the continuation with it, so it uses nothing of the
        // command while it waits.
        StartRoutine(WaitUntilClosed(Continuation()));
    } else {
        Continue();
    }
}

Routine OpenSkillChipSystem::WaitUntilClosed(std::function<void()> goOn) {
    co_await Until([] { return !UIManager::Instance()->IsPanelShow<SkillChipPanel>(); });
    goOn();
}

void UnlockSkillChip::OnEnter() {
    std::vector<SkillChipType>& unlocked = CurrentPlot().unlockedSkillChips;
    std::vector<SkillChipType> candidates;
    for (const auto& [name, number] : Type::Of<SkillChipType>().EnumMembers()) {
        auto chip = static_cast<SkillChipType>(number);
        bool isNew = chip != SkillChipType::None && std::ranges::find(unlocked, chip) == unlocked.end();
        // A named chip that is already unlocked leaves the list empty, and the command then goes
        // on without a message.
        if (isNew && (useRandom || chip == skillName)) candidates.push_back(chip);
    }
    if (!candidates.empty()) {
        unlocked.push_back(useRandom ? Random::Pick(candidates) : skillName);
        std::string news = L10NManager::GetCurrentL10NContentByKey("解锁芯片：", "解锁芯片：");
        HintMessagePanel::Instance()->ShowPopMessage(news + SkillChips::GetName(unlocked.back()));
    } else if (useRandom) {
        HintMessagePanel::Instance()->ShowPopMessage("已解锁全部芯片");
    }
    Continue();
}

std::string UnlockSkillChip::Summary() const {
    // Only useRandom=false without a named chip is an error.
    return useRandom || skillName != SkillChipType::None ? "" : "Error: 请选择技能芯片种类";
}
