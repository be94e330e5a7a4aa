#pragma once

#include "engine/trees/TreeTask.h"

class Agent;

// A step of the trees of one kind of boss. Either may be missing.
template <class TBossController>
class BossBehaviorTreeActionBase : public TreeTask {
public:
    void OnWake() override {
        navMeshAgent = Get<Agent>();
        bossController = Get<TBossController>();
    }

protected:
    Ref<TBossController> bossController;
    Ref<Agent> navMeshAgent;
};
