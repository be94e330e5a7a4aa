#pragma once

#include "core/save/CurrentPlot.h"
#include "player/PlayerUnit.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/Sword.h"
#include "tests/support/ArenaTest.h"

// A new game, and a player with his sword.
class SwordTest : public ArenaTest {
public:
    SwordTest() : player(AddPlayer()) {
        Saves().CreateNewSaveData(0);
        Held().LoadData(true);
        Frames(2);
    }

    static GameSaveDataManager& Saves() { return GameSaveDataManager::Instance(); }
    static BackpackData& Backpack() { return BackpackData::Instance(); }
    Sword& Held() const { return *player->currentSword; }

    Ref<PlayerUnit> player;
};
