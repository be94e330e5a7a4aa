#pragma once

#include "engine/Convert.h"
#include "engine/Shared.h"
#include "engine/runtime/Guard.h"
#include "engine/trees/TreeExpression.h"
#include "engine/trees/TreeNode.h"
#include "engine/trees/TreePlan.h"

class BehaviourTree;
class FieldInfo;
class OperationInfo;

// One tree at work: what its nodes remember, its variables and its tasks.
class TreeRun {
public:
    TreeRun(BehaviourTree& tree, Shared<TreePlan> plan);

    void Update();
    void LateUpdate();
    // Ends all that runs; the next update begins at the root. In the middle of an update it waits for
    // that to return.
    void Reset();
    // Its clock rests while the tree is paused.
    void Rest() { restingSince = Time::Now(); }
    void GoOn();
    void PassFrame() { rested += Time::Delta(); }   // without doing anything

    // --- For the nodes
    TreeStatus Run(const TreeNode& node);
    void Stop(const TreeNode& node);   // cuts it short, if it runs
    NodeState& State(const TreeNode& node) { return states[node.index]; }
    bool IsRunning(const TreeNode& node) const { return states[node.index].running; }
    // Whether something below `node` could not begin because `node` interrupts it.
    bool TakeInterruption(const TreeNode& node);
    double Now() const { return Time::Now() - rested; }   // scaled seconds, without pauses
    SceneObject& Object() const;
    Value CallMember(size_t member, const std::vector<TreeExpression>& arguments);
    // Starts a routine by name; absent when it has ended within the call.
    RoutineHandle StartRoutine(size_t member, const std::vector<TreeExpression>& arguments);
    // False when the value stands for no present object and no point.
    static bool FindPosition(const Value& value, Vec3& position);

    TreeStatus UpdateTask(const TaskNode& node);
    void StartTask(const TaskNode& node);
    void EndTask(const TaskNode& node);

    TreeVariables variables;

private:
    struct Binding {
        Ref<Component> component;
        const FieldInfo* field = nullptr;
        const OperationInfo* operation = nullptr;
    };
    struct OwnTask {
        std::unique_ptr<TreeTask> task;
        std::vector<Value> given;   // what its bound fields were last given
    };

    void ReadFirstValues(const Value& values);
    void Wake();
    bool IsHalted() const;
    bool IsInterrupted(const TreeNode& starting);
    Binding* Bind(size_t member);
    void FillFields(const TaskNode& node);
    template <class Call>
    void Guarded(const TaskNode& node, Call&& call);
    void ForAllTasks(void (TreeTask::*hook)());

    BehaviourTree& tree;
    Shared<TreePlan> sharedPlan;
    const TreePlan& plan;
    Reader reader;
    std::vector<NodeState> states;
    std::vector<Binding> bindings;
    std::vector<OwnTask> tasks;
    std::vector<const TaskNode*> runningTasks;
    double rested = 0;
    double restingSince = -1;   // -1: not at rest
    bool awake = false;
    bool updating = false;
    bool resetPending = false;
    const TreeNode* interrupting = nullptr;
};
