#pragma once

#include "engine/Component.h"

class Agent;
class BehaviourTree;

// A boss of its own accord, for scenes without a battle manager: it begins to fight after a while.
class DelaySetBossActive : public Component {
public:
    float delay = 1;      // scaled seconds
    bool active = true;   // whether its tree and agent are on then

    void OnStart() override;

private:
    void Set(bool on);

    Ref<BehaviourTree> behaviorTreeScript;
    Ref<Agent> navMeshAgentScript;
};
