/*
 * Starts the battle at once; BattleManager::instance must be set by then.
 */
#include "arena/StartMovieControl.h"

#include "battle/BattleManager.h"

REGISTER_COMPONENT(StartMovieControl) {}

void StartMovieControl::PlayMovie() { BattleManager::instance->StartBattle(); }
