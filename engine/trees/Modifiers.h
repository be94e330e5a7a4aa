// What a tree's file may write beside any step to change how it runs.
#pragma once

#include "engine/trees/TreeNode.h"

class ModifierNode : public TreeNode {
public:
    bool CanStart(TreeRun& run) const override { return Child().CanStart(run); }

protected:
    const TreeNode& Child() const { return *children[0]; }
};

// Begins only when the condition holds.
class IfNode : public ModifierNode {
public:
    TreeExpression condition;

    bool CanStart(TreeRun& run) const override { return condition.Holds(run) && Child().CanStart(run); }
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// Ends with a failure as soon as the condition no longer holds.
class WhileNode : public ModifierNode {
public:
    TreeExpression condition;

    bool CanStart(TreeRun& run) const override { return condition.Holds(run) && Child().CanStart(run); }
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
    bool Interrupts(TreeRun& run, const TreeNode&) const override { return !condition.Holds(run); }
};

// Can begin again only some time after its last end.
class CooldownNode : public ModifierNode {
public:
    TreeExpression seconds;

    bool CanStart(TreeRun& run) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
    void End(TreeRun& run, NodeState& state) const override;
};

// Ends with a failure when it takes too long.
class LimitNode : public ModifierNode {
public:
    TreeExpression seconds;

    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// Again and again, at most once a frame, until one run fails.
class RepeatNode : public ModifierNode {
public:
    TreeExpression count;   // `true`: without end

    void Start(TreeRun&, NodeState& state) const override { state.at = 0; }
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// Turns a result into another.
class ResultNode : public ModifierNode {
public:
    TreeStatus ofSuccess = TreeStatus::Success;
    TreeStatus ofFailure = TreeStatus::Failure;

    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};
