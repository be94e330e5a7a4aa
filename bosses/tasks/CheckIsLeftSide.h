#pragma once

#include "engine/trees/TreeTask.h"

// Whether a target is to the left; straight ahead and behind are not.
class CheckIsLeftSide : public TreeTask {
public:
    Ref<SceneObject> target;

    TreeStatus OnUpdate() override;
};
