// Nodes with several children.
#pragma once

#include "engine/trees/TreeNode.h"

// All in order until one fails.
class SequenceNode : public TreeNode {
public:
    void Start(TreeRun&, NodeState& state) const override { state.at = 0; }
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// The first that can begin and succeeds. A choice with a `when` takes over from those after it as soon
// as that holds.
class SelectorNode : public TreeNode {
public:
    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
    bool Interrupts(TreeRun& run, const TreeNode& child) const override;

private:
    bool IsAvailable(TreeRun& run, size_t child) const;
    size_t FirstToTakeOver(TreeRun& run, size_t from) const;
};

// One of those that can begin, by weight.
class RandomNode : public TreeNode {
public:
    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// All at once, until all have succeeded or one fails.
class ParallelNode : public TreeNode {
public:
    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// The first child, and beside it the second for as long as the first runs.
class MeanwhileNode : public TreeNode {
public:
    bool CanStart(TreeRun& run) const override { return children[0]->CanStart(run); }
    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};
