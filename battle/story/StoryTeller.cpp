/*
 * Plays what is due at a place, the main story's step first and otherwise a side story. OnCreate
 * copies the main hints out of HudHintManager before it fills the manager's list up, so steps
 * keeps only the written ones, and CurrentStep searches those. Tell compares the place with that
 * step, waits until the flowchart block has ended and then sends "Told".
 */
#include "battle/story/StoryTeller.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/flowcharts/Flowchart.h"

#include <algorithm>

REGISTER_COMPONENT(StoryTeller) {
    Order(-65);   // after the markers' manager, before the first of them shows
    Field("afterEnd", &StoryTeller::afterEnd);
    Operation("IsCareer", &StoryTeller::IsCareer);
    Operation("HasJustLost", &StoryTeller::HasJustLost);
    Operation("Round", &StoryTeller::Round);
}

bool StoryTeller::IsCareer() const { return !GameSaveDataManager::Instance().IsTemporary(); }
int StoryTeller::Round() const { return CurrentPlot().GameStoryRound; }

// A step holds until the next one, so that no index is without a marker, wherever a save has come from.
void StoryTeller::OnCreate() {
    constexpr int End = 150;
    instance = this;
    afterEnd->SetActive(Round() > 1);
    hasJustLost = BattleManager::TempResourceManager().isMatchLose;
    std::vector<HudHintManager::HudHintInfo>& hints = HudHintManager::instance->hudHintInfoList;
    std::ranges::copy_if(hints, std::back_inserter(steps),
                         [](const auto& hint) { return !hint.IsSidePlot(); });
    for (size_t i = 0; i < steps.size(); ++i) {
        // Copies go up to the index before the next step, and after the last step up to 149. With
        // steps at 18 and 21, step 18 is repeated for 19 and 20. This needs the steps in rising
        // order of plotId.
        int next = i + 1 < steps.size() ? steps[i + 1].plotId : End;
        for (int index = steps[i].plotId + 1; index < next; ++index)
            hints.emplace_back(steps[i]).plotId = index;
    }
}

const HudHintManager::HudHintInfo* StoryTeller::CurrentStep() const {
    // There must be at least one step, and it also counts for indexes before its own. With steps
    // at 18 and 21, index 20 gives step 18, so Tell runs block "Step18".
    const HudHintManager::HudHintInfo* current = &steps.front();
    for (const auto& step : steps) {
        if (step.plotId <= CurrentPlot().StoryPlotIndex()) current = &step;
    }
    return current;
}

static Routine RunToEnd(Ref<SceneObject> holder, std::string block) {
    Ref<Flowchart> chart = holder->Get<Flowchart>();
    chart->Run(block);
    // The condition may refer to chart and block, since both live in the coroutine's frame while
    // it waits.
    co_await Until([&] { return !chart->IsBusy(block); });
}

Task<bool> StoryTeller::Tell(Ref<SceneObject> place) {
    const HudHintManager::HudHintInfo* step = CurrentStep();
    int side = HudHintManager::instance->SidePlotAt(place);
    // A Fight marker has no block to run here, so its place can still tell a side story.
    if (step->objectTransform == place && step->iconType != HudHintManager::IconType::Fight) {
        co_await RunToEnd(
            object->FindChild("Chapter" + std::to_string(GamePlotData::ChapterOf(step->plotId))),
            "Step" + std::to_string(step->plotId));
    } else if (side != -1) {
        co_await RunToEnd(object->FindChild("Sides"), "Side" + std::to_string(side));
        HudHintManager::instance->SidePlotDone(side);
    } else {
        co_return false;
    }
    Get<Flowchart>()->Send("Told");
    co_return true;
}
