/*
 * Carries out the leaf steps of a tree: statements, routines, waits, turns, walks and tasks. The
 * methods are const, so what a running step must remember, such as an end time, a routine or a
 * place in a list, goes into the NodeState it is given. Start prepares the step, Update reports
 * Running until there is a result, and End clears up. Turning and walking look up their target in
 * each Update and so follow one that moves.
 */
#include "engine/trees/Actions.h"

#include "engine/Random.h"
#include "engine/navigation/Agent.h"
#include "engine/trees/TreeRun.h"

static TreeStatus StatusOf(bool succeeded) { return succeeded ? TreeStatus::Success : TreeStatus::Failure; }

TreeStatus StatementNode::Update(TreeRun& run, NodeState&) const {
    Value result = value.Evaluate(run);
    switch (target) {
        case Target::Variable: run.variables.Write(variable, result); return TreeStatus::Success;
        case Target::Global: GlobalTreeVariables().Write(variable, result); return TreeStatus::Success;
        case Target::Nothing: break;
    }
    // The value of a call counts as success unless it says false, while a plain condition has to
    // be true by IsTrue, where 0 fails.
    if (value.IsCall()) return StatusOf(result.AsBool(true));
    return StatusOf(TreeExpression::IsTrue(result));
}

void AwaitNode::Start(TreeRun& run, NodeState& state) const {
    state.routine = run.StartRoutine(call.index, call.parts);
}

TreeStatus AwaitNode::Update(TreeRun&, NodeState& state) const {
    // An empty handle means that nothing runs any more, so a start that gave no routine succeeds
    // at once.
    return state.routine ? TreeStatus::Running : TreeStatus::Success;
}

void AwaitNode::End(TreeRun&, NodeState& state) const { Routines::Stop(state.routine); }

void WaitNode::Start(TreeRun& run, NodeState& state) const {
    float from = shortest.Number(run), to = longest.Number(run);
    // The moment is drawn once, so the wait does not change while it runs: 1 and 3 end it between
    // 1 and 3 seconds from now. When the longest is not above the shortest, the shortest alone
    // counts.
    state.until = run.Now() + (from < to ? Random::Range(from, to) : from);
}

TreeStatus WaitNode::Update(TreeRun& run, NodeState& state) const {
    return Time::HasCome(run.Now(), state.until) ? TreeStatus::Success : TreeStatus::Running;
}

TreeStatus WaitUntilNode::Update(TreeRun& run, NodeState&) const {
    return condition.Holds(run) ? TreeStatus::Success : TreeStatus::Running;
}

TreeStatus TurnNode::Update(TreeRun& run, NodeState&) const {
    Vec3 position;
    if (!TreeRun::FindPosition(target.Evaluate(run), position)) return TreeStatus::Failure;
    SceneObject& object = run.Object();
    Vec3 way = Flat(position - object.Position());
    float angle = SignedAngle(Flat(object.Forward()), way);
    float step = speed.Number(run) * Time::Delta();   // scaled time
    // Bounded on both sides so that the turn cannot pass the target: at 180 degrees a second and a
    // frame of 0.02 seconds the step is 3.6. An angle of 90 leaves 86.4 and goes on, one of -2 is
    // turned in full.
    float turn = Clamp(angle, -step, step);
    if (turn != 0) object.SetRotation(AngleAxis(turn, Up) * object.Rotation());
    // An exact tolerance of 0 would miss by rounding.
    return std::abs(angle - turn) <= std::max(tolerance.Number(run), 0.1f) ? TreeStatus::Success
                                                                           : TreeStatus::Running;
}

static bool FindGoal(TreeRun& run, const TreeExpression& target, size_t next, Vec3& goal) {
    Value value = target.Evaluate(run);
    if (TreeRun::FindPosition(value, goal)) return true;
    const Value::List& points = value.AsList();
    // The count wraps round, so with 3 points a count of 4 gives index 1. The test for an empty
    // list must come first, as it keeps the remainder from dividing by zero.
    return !points.empty() && TreeRun::FindPosition(points[next % points.size()], goal);
}

void WalkNode::Start(TreeRun& run, NodeState& state) const {
    Vec3 goal;
    Ref<Agent> agent = run.Object().Get<Agent>();
    // Nothing is reported from here; Update makes the same checks and turns them into a failure.
    if (!agent || !FindGoal(run, target, state.at, goal)) return;
    agent->SetStopped(false);
    agent->SetDestination(goal);
}

TreeStatus WalkNode::Update(TreeRun& run, NodeState& state) const {
    // A target that has moved less than this is followed to its old place.
    constexpr float Noticeable = 0.25f;
    Vec3 goal;
    Ref<Agent> agent = run.Object().Get<Agent>();
    if (!agent || !agent->IsOnSurface() || !FindGoal(run, target, state.at, goal)) return TreeStatus::Failure;

    bool isNear = Length(Flat(goal - run.Object().Position())) <= near.Number(run);
    if (isNear || agent->HasArrived()) {
        if (!isNear && !agent->IsPathComplete()) return TreeStatus::Failure;   // no way leads there
        // Start does not reset this count, which is how the next walk gets the next point of a
        // list. A walk that fails leaves it as it is.
        ++state.at;
        return TreeStatus::Success;
    }
    if (!agent->HasPath() || Length(Flat(goal - agent->Destination())) > Noticeable) {
        agent->SetDestination(goal);
    }
    return TreeStatus::Running;
}

void WalkNode::End(TreeRun& run, NodeState&) const {
    if (Ref<Agent> agent = run.Object().Get<Agent>()) agent->ClearPath();
}

void TaskNode::Start(TreeRun& run, NodeState&) const { run.StartTask(*this); }
TreeStatus TaskNode::Update(TreeRun& run, NodeState&) const { return run.UpdateTask(*this); }
void TaskNode::End(TreeRun& run, NodeState&) const { run.EndTask(*this); }
