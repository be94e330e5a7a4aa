#include "battle/FirstBattle.h"

#include "battle/BattleManager.h"

REGISTER_COMPONENT(FirstBattle) {}

void FirstBattle::OnCreate() {
    constexpr int StoryAfterFirstBattle = 10;
    BattleManager::nextWinPlotID = StoryAfterFirstBattle;
    BattleManager::nextLosePlotID = StoryAfterFirstBattle;
}
