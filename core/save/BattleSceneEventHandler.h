#pragma once

#include "engine/Component.h"

struct BossCompleteSaveData;

// In the arena: writes a battle's end into the save, the way of the story and the best result.
class BattleSceneEventHandler : public Component {
public:
    // Keeps the score and time of the battle just won, where they are the best so far.
    static void OnCompletedFreeChallenge();

    void OnStart() override;

private:
    void OnBattleEnded(bool isWin);
};
