#include "battle/BattleScoreChecker.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"

void BattleScoreChecker::CheckResult() { BattleManager::TempResourceManager().lastBattleScore = Score; }
