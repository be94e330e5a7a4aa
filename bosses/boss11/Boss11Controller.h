#pragma once

#include "bosses/BossControllerBase.h"

class PickableProp;

// The boss who fights with one kind of sword after another.
class Boss11Controller : public BossControllerBase {
public:
    int flySwordUsableByPlayerCount = 0;                 // flying ones that the player has won, and may throw
    std::vector<Ref<SceneObject>> flySwordList;          // those that follow him
    std::vector<Ref<PickableProp>> m_PropFlySwordList;   // those that lie in the arena
};
