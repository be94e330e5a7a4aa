#include "bosses/DelaySetBossActive.h"

#include "engine/Timers.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/BehaviourTree.h"

REGISTER_COMPONENT(DelaySetBossActive) {
    Field("delay", &DelaySetBossActive::delay);
    Field("active", &DelaySetBossActive::active);
}

void DelaySetBossActive::OnStart() {
    behaviorTreeScript = Get<BehaviourTree>();
    navMeshAgentScript = Get<Agent>();
    Set(false);
    Timers::After(
        delay, [this] { Set(active); }, this);
}

void DelaySetBossActive::Set(bool on) {
    if (behaviorTreeScript) behaviorTreeScript->SetEnabled(on);
    if (navMeshAgentScript) navMeshAgentScript->SetEnabled(on);
}
