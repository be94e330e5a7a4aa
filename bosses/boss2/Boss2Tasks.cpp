// Steps of the lizard's tree that wait for the outcome of a move.
#include "bosses/boss2/Boss2ActionMgrComponent.h"
#include "bosses/boss2/Boss2Controller.h"
#include "bosses/tasks/BossBehaviorTreeActionBase.h"
#include "engine/navigation/Agent.h"

class RollDash : public BossBehaviorTreeActionBase<Boss2Controller> {
public:
    float rollSpeed = 20;

    void OnStart() override {
        actions = bossController->ActionManager();
        actions->isRollEnd = false;
        actions->rollSpeed = rollSpeed;
        bossController->UseRollRush();
    }
    TreeStatus OnUpdate() override { return actions->isRollEnd ? Success : Running; }

private:
    Ref<Boss2ActionMgrComponent> actions;
};

// Fails when the tongue has missed.
class PreyWithTongue : public BossBehaviorTreeActionBase<Boss2Controller> {
public:
    void OnStart() override {
        actions = bossController->ActionManager();
        actions->preyStatus = Prey::Doing;
        bossController->PreyAttack();
    }
    TreeStatus OnUpdate() override {
        if (actions->preyStatus == Prey::Finished) return Success;
        return actions->preyStatus == Prey::Failed ? Failure : Running;
    }
    void OnEnd() override {
        if (actions) actions->preyStatus = Prey::Undone;
    }

private:
    using Prey = Boss2ActionMgrComponent::PreyStatus;
    Ref<Boss2ActionMgrComponent> actions;
};

REGISTER_RECORD(RollDash) { Field("rollSpeed", &RollDash::rollSpeed); }
REGISTER_RECORD(PreyWithTongue) {}
