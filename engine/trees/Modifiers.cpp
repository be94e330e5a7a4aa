/*
 * Wraps one child and changes when it may begin, how long it may run or what its result means.
 * CanStart asks down through the wrapped steps, and Update runs the child and then judges its
 * status.
 */
#include "engine/trees/Modifiers.h"

#include "engine/trees/TreeRun.h"

TreeStatus IfNode::Update(TreeRun& run, NodeState&) const { return run.Run(Child()); }

TreeStatus WhileNode::Update(TreeRun& run, NodeState&) const {
    if (!condition.Holds(run)) return TreeStatus::Failure;
    TreeStatus status = run.Run(Child());
    // The condition may cease to hold while the child runs; the interruption then outweighs
    // whatever status the child gave.
    return run.TakeInterruption(*this) ? TreeStatus::Failure : status;
}

bool CooldownNode::CanStart(TreeRun& run) const {
    return Time::HasCome(run.Now(), run.State(*this).until) && Child().CanStart(run);
}

TreeStatus CooldownNode::Update(TreeRun& run, NodeState&) const { return run.Run(Child()); }

void CooldownNode::End(TreeRun& run, NodeState& state) const {
    // Counted from the end: a step that ends at 10 with a cooldown of 8 can begin again at 18.
    state.until = run.Now() + seconds.Number(run);
}

void LimitNode::Start(TreeRun& run, NodeState& state) const { state.until = run.Now() + seconds.Number(run); }

TreeStatus LimitNode::Update(TreeRun& run, NodeState& state) const {
    TreeStatus status = run.Run(Child());
    // A child that finishes in the frame in which its time is up keeps its own result.
    bool isOver = status == TreeStatus::Running && Time::HasCome(run.Now(), state.until);
    return isOver ? TreeStatus::Failure : status;
}

TreeStatus RepeatNode::Update(TreeRun& run, NodeState& state) const {
    if (run.IsRunning(Child()) || Child().CanStart(run)) {
        TreeStatus status = run.Run(Child());
        if (status != TreeStatus::Success) return status;
    }
    ++state.at;
    Value times = count.Evaluate(run);
    // A count of 3 gives Running after rounds 1 and 2 and Success after the third; a bool is never
    // enough.
    bool isEnough = !times.IsBool() && static_cast<double>(state.at) >= times.AsNumber();
    return isEnough ? TreeStatus::Success : TreeStatus::Running;
}

TreeStatus ResultNode::Update(TreeRun& run, NodeState&) const {
    switch (run.Run(Child())) {
        case TreeStatus::Success: return ofSuccess;
        case TreeStatus::Failure: return ofFailure;
        default: return TreeStatus::Running;
    }
}
