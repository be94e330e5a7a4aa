#pragma once

#include "engine/trees/TreeTask.h"

// Waits until the cubes that the cube boss has sent out are back.
class CheckIsBossCubeVirtualAttackSkillFinished : public TreeTask {
public:
    TreeStatus OnUpdate() override;
};
