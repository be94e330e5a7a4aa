#include "battle/Battle14PlotController.h"

#include "battle/BattleManager.h"

REGISTER_COMPONENT(Battle14PlotController) {}

void Battle14PlotController::PlayMovie() {
    OnStarted();
    OnEnded();
    BattleManager::instance->StartBattle();
}
