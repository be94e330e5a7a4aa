#pragma once

#include "engine/trees/TreeExpression.h"
#include "engine/trees/TreeTask.h"

#include <memory>
#include <vector>

class TreeRun;

// What a running tree remembers of one of its nodes.
struct NodeState {
    bool running = false;
    bool done = false;       // for the parent's use: this child needs no more attention
    size_t at = 0;           // the child whose turn it is, or a count
    double until = 0;        // a moment on the tree's clock
    RoutineHandle routine;   // that the node waits for
};

// A node of a tree's file. All trees of the same file share it, so it never changes.
class TreeNode {
public:
    virtual ~TreeNode() = default;

    // Whether its conditions allow it now. Otherwise a list skips it and a choice takes another.
    virtual bool CanStart(TreeRun&) const { return true; }
    virtual void Start(TreeRun&, NodeState&) const {}
    virtual TreeStatus Update(TreeRun& run, NodeState& state) const = 0;
    // Also when it is cut short. Its children have ended by then.
    virtual void End(TreeRun&, NodeState&) const {}
    // Whether `child` has to give way before anything new begins below it.
    virtual bool Interrupts(TreeRun&, const TreeNode& /*child*/) const { return false; }

    std::vector<std::unique_ptr<TreeNode>> children;
    TreeExpression forParent;   // the "when" or "weight" that stands beside it
    const TreeNode* parent = nullptr;
    size_t index = 0;   // of its state
};

using TreeNodePointer = std::unique_ptr<TreeNode>;
