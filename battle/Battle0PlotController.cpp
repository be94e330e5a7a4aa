#include "battle/Battle0PlotController.h"

#include "battle/BattleManager.h"

REGISTER_COMPONENT(Battle0PlotController) {}

void Battle0PlotController::OnCreate() {
    constexpr int StoryAfterTutorial = 10;
    BattleManager::nextWinPlotID = BattleManager::nextLosePlotID = StoryAfterTutorial;
}
