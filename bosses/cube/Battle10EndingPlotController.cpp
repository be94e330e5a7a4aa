#include "bosses/cube/Battle10EndingPlotController.h"

#include "battle/BattleManager.h"

REGISTER_COMPONENT(Battle10EndingPlotController) {
    Operation("EndMatch", &Battle10EndingPlotController::EndMatch);
}

void Battle10EndingPlotController::EndMatch() {
    BattleManager::instance->isLoseByBattle10DimensionGate = true;
    BattleManager::instance->Lose();
}
