#pragma once

#include "bosses/BossControllerBase.h"
#include "bosses/cube/CubeModelKeyEventSkills.h"

class PropAction_AddCube;

// The boss made of cubes, which the player breaks off and collects.
class BossCubeController : public BossControllerBase {
public:
    std::vector<Ref<PropAction_AddCube>> m_PropAddCubeDict;   // those that lie in the arena

    // The player has collected a cube, or has to give one back.
    void ChangeBrokenCubeTypeCount(const std::string& /*extraModelName*/, CubeColor /*type*/, bool /*add*/) {}
    void RemovePropFromPropAddCubeList(Ref<PropAction_AddCube> prop) { std::erase(m_PropAddCubeDict, prop); }
};
