#include "battle/Battle0PlotController.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/startup/SceneSwitchManager.h"

REGISTER_COMPONENT(Battle0PlotController) {}

void Battle0PlotController::OnStart() {
    if (SceneSwitchManager::IsLoadingScene()) {
        SceneSwitchManager::SceneLoaded.Add(this, &Battle0PlotController::GoOn);
    } else {
        GoOn();
    }
}

void Battle0PlotController::GoOn() {
    constexpr int storyAfterTutorial = 10;
    if (Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData) {
        save->GamePlotData.SetStoryPlotIndex(storyAfterTutorial);
    }
    SceneSwitchManager::LoadScene(SceneType::RestScene);
}
