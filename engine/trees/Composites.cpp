/*
 * Runs the nodes that have several children, handing control down through run.Run and a status
 * back up. The place a node has reached is in its own state.at. The `done` in a child's state is a
 * mark that the parent sets: in a selector the choice has failed, in a parallel or meanwhile node
 * it gets no more turns. Start has to set these marks before the first Update, as they may be left
 * from an earlier run.
 */
#include "engine/trees/Composites.h"

#include "engine/Random.h"
#include "engine/trees/TreeRun.h"

TreeStatus SequenceNode::Update(TreeRun& run, NodeState& state) const {
    for (; state.at < children.size(); ++state.at) {
        const TreeNode& child = *children[state.at];
        // A running child is not asked again whether it can begin, since its condition may have
        // changed meanwhile. One that cannot begin is skipped, so a list in which none can begin
        // succeeds.
        if (!run.IsRunning(child) && !child.CanStart(run)) continue;
        TreeStatus status = run.Run(child);
        // The place is kept, so a Running child is taken up again in the next Update. After a
        // success the loop goes on to the next step in the same frame.
        if (status != TreeStatus::Success) return status;
    }
    return TreeStatus::Success;
}

void SelectorNode::Start(TreeRun& run, NodeState& state) const {
    state.at = 0;
    for (const TreeNodePointer& child : children) run.State(*child).done = false;
}

bool SelectorNode::IsAvailable(TreeRun& run, size_t child) const {
    return children[child]->forParent.Holds(run) && children[child]->CanStart(run);
}

// One that has failed takes over again only after its condition has ceased to hold; otherwise it would
// cut short the next choice in every frame.
size_t SelectorNode::FirstToTakeOver(TreeRun& run, size_t from) const {
    for (size_t i = 0; i < from; ++i) {
        const TreeNode& child = *children[i];
        if (child.forParent.kind == TreeExpression::Kind::Constant) continue;   // it has no `when`
        // If choice 0 fails while its `when` holds, this mark keeps it out; a check that finds the
        // `when` false clears it, and the next time it holds the choice may take over again.
        bool& hasFailed = run.State(child).done;
        if (!child.forParent.Holds(run)) {
            hasFailed = false;
        } else if (!hasFailed && child.CanStart(run)) {
            return i;
        }
    }
    return from;
}

TreeStatus SelectorNode::Update(TreeRun& run, NodeState& state) const {
    // Choices that take over from each other without an end go on in the next frame.
    for (size_t tries = 0; tries <= children.size(); ++tries) {
        size_t first = FirstToTakeOver(run, state.at);
        if (first != state.at) {
            // When the last choice has failed, the place equals the number of children and there
            // is nothing to stop. Otherwise, with choice 2 running and choice 0 taking over, 2 is
            // stopped before the place goes back to 0.
            if (state.at < children.size()) run.Stop(*children[state.at]);
            state.at = first;
        }
        while (state.at < children.size() && !run.IsRunning(*children[state.at]) &&
               !IsAvailable(run, state.at)) {
            ++state.at;
        }
        if (state.at == children.size()) return TreeStatus::Failure;
        TreeStatus status = run.Run(*children[state.at]);
        if (status == TreeStatus::Success) return status;
        if (status == TreeStatus::Failure) {
            run.State(*children[state.at]).done = true;
            ++state.at;
        } else if (!run.TakeInterruption(*this)) {
            // Running goes up only without an interruption. After one the loop turns again, so
            // that the choice that cut in can begin in this same frame.
            return status;
        }
    }
    return TreeStatus::Running;
}

bool SelectorNode::Interrupts(TreeRun& run, const TreeNode& child) const {
    // The child must be one of this node's own, as the search has no other end.
    size_t at = 0;
    while (children[at].get() != &child) ++at;
    return FirstToTakeOver(run, at) != at;
}

void RandomNode::Start(TreeRun& run, NodeState& state) const {
    std::vector<float> chances;
    for (size_t i = 0; i < children.size(); ++i) {
        // Here forParent is the weight. A child that cannot begin gets 0; of weights 3 and 1 the
        // first is drawn three times in four.
        chances.push_back(children[i]->CanStart(run) ? children[i]->forParent.Number(run) : 0);
    }
    int chosen = Random::Weighted(chances);
    // A negative result means that there was nothing to choose; the place past the end then makes
    // Update fail.
    state.at = chosen < 0 ? children.size() : static_cast<size_t>(chosen);
}

TreeStatus RandomNode::Update(TreeRun& run, NodeState& state) const {
    return state.at < children.size() ? run.Run(*children[state.at]) : TreeStatus::Failure;
}

void ParallelNode::Start(TreeRun& run, NodeState&) const {
    // A child that cannot begin counts as done and does not hold up the others.
    for (const TreeNodePointer& child : children) run.State(*child).done = !child->CanStart(run);
}

TreeStatus ParallelNode::Update(TreeRun& run, NodeState&) const {
    TreeStatus status = TreeStatus::Success;
    for (const TreeNodePointer& child : children) {
        bool& done = run.State(*child).done;
        if (done) continue;
        TreeStatus result = run.Run(*child);
        // Returns at once, so the children after the failed one get no turn in this frame.
        if (result == TreeStatus::Failure) return result;
        if (result == TreeStatus::Running) status = result;
        done = result == TreeStatus::Success;
    }
    return status;
}

void MeanwhileNode::Start(TreeRun& run, NodeState&) const {
    run.State(*children[1]).done = !children[1]->CanStart(run);
}

TreeStatus MeanwhileNode::Update(TreeRun& run, NodeState&) const {
    TreeStatus status = run.Run(*children[0]);
    bool& done = run.State(*children[1]).done;
    // The second child's result is not passed on: success and failure both just end its turns. It
    // runs after the first and only if that is still Running.
    if (status == TreeStatus::Running && !done) done = run.Run(*children[1]) != TreeStatus::Running;
    return status;
}
