#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

class BattleTempResourceManager;

// Runs a battle from its start to the win or the loss.
class BattleManager : public Component {
public:
    static inline Ref<BattleManager> instance;   // of the battle scene
    static inline Event<> OnBattleStarted;
    static inline Event<bool> OnBattleEnded;   // whether it was won

    // Where the story goes after the next battle; -1 leaves it.
    static inline int nextWinPlotID = -1;
    static inline int nextLosePlotID = -1;
    static inline int nextBossLevel = 1;

    // What the battle has earned, until it is booked in the rest room.
    static BattleTempResourceManager& TempResourceManager();
    static bool IsNovice();   // this is the tutorial battle

    bool isLoseByBattle10DimensionGate = false;

    void StartBattle();
};
