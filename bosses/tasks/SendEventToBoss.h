#pragma once

#include "engine/trees/TreeTask.h"

#include <string>

class BossControllerBase;

// A word from the tree to whatever kind of boss it moves.
class SendEventToBoss : public TreeTask {
public:
    std::string eventName;
    Ref<SceneObject> target;

    void OnWake() override;
    TreeStatus OnUpdate() override;

private:
    Ref<BossControllerBase> bossController;
};
