#include "battle/BattleManager.h"

REGISTER_COMPONENT(BattleManager) {}

void BattleManager::StartBattle() {}
