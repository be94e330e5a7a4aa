#include "bosses/cube/Battle10EndingPlotController.h"

#include "battle/BattleManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/ui/drawing/InFront.h"
#include "ui/framework/UIManager.h"
#include "ui/story/StoryDialoguePanel.h"

REGISTER_COMPONENT(Battle10EndingPlotController) {
    Operation("EndMatch", &Battle10EndingPlotController::EndMatch);
    Operation("KnowsGoo", &Battle10EndingPlotController::KnowsGoo);
}

void Battle10EndingPlotController::OnEnable() {
    dialogueInFront = UIManager::Instance()->PreloadUIForm<StoryDialoguePanel>()->object->Add<InFront>();
}

void Battle10EndingPlotController::OnDisable() {
    if (dialogueInFront) dialogueInFront->Destroy();
}

bool Battle10EndingPlotController::KnowsGoo() const {
    return HasCurrentPlot() && CurrentPlot().GameStoryRound > 1;
}

void Battle10EndingPlotController::EndMatch() {
    BattleManager::instance->isLoseByBattle10DimensionGate = true;
    BattleManager::instance->Lose();
}
