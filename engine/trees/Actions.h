// The steps that do something.
#pragma once

#include "engine/trees/TreeNode.h"

// Calls an operation, tests a condition or sets a variable. A call fails when it gives false, anything
// else when it is not true.
class StatementNode : public TreeNode {
public:
    enum class Target { Nothing, Variable, Global };
    Target target = Target::Nothing;
    size_t variable = 0;
    TreeExpression value;

    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// Starts a routine and waits for its end; cut short, it stops the routine.
class AwaitNode : public TreeNode {
public:
    TreeExpression call;

    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
    void End(TreeRun& run, NodeState& state) const override;
};

class WaitNode : public TreeNode {
public:
    TreeExpression shortest, longest;   // seconds

    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

class WaitUntilNode : public TreeNode {
public:
    TreeExpression condition;

    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// Turns the object about the vertical until it faces the target.
class TurnNode : public TreeNode {
public:
    TreeExpression target;
    TreeExpression speed = Value(180);     // degrees a second
    TreeExpression tolerance = Value(5);   // degrees

    TreeStatus Update(TreeRun& run, NodeState& state) const override;
};

// Sends the object's agent after the target until it is near; of a list of objects to the next one each
// time.
class WalkNode : public TreeNode {
public:
    TreeExpression target;
    TreeExpression near = Value(0);   // along the ground; 0: as near as the agent goes

    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
    void End(TreeRun& run, NodeState& state) const override;
};

// A TreeTask.
class TaskNode : public TreeNode {
public:
    struct BoundField {
        const FieldInfo* field;
        TreeExpression variable;
    };

    const Type* type = nullptr;
    std::unique_ptr<TreeTask> original;   // with the fields from the file, to be copied
    std::vector<BoundField> boundFields;
    size_t task = 0;   // its place among the tree's tasks

    void Start(TreeRun& run, NodeState& state) const override;
    TreeStatus Update(TreeRun& run, NodeState& state) const override;
    void End(TreeRun& run, NodeState& state) const override;
};
