#pragma once

#include "engine/Convert.h"
#include "engine/trees/TreeNode.h"
#include "engine/trees/TreeVariables.h"

#include <string>
#include <vector>

class TaskNode;

// A behaviour tree as it stands in its file. All that run it share one.
class TreePlan {
public:
    // Something of the object's components that the tree reads or calls. Each running tree looks it up
    // once.
    struct Member {
        std::string name;
        bool isCall;   // with brackets: never a plain value
        int line;
    };

    std::string source;
    TreeVariables variables;   // with their first values
    std::vector<Member> members;
    std::vector<const TaskNode*> tasks;
    std::vector<const TreeNode*> nodes;   // in the order of their indices
    TreeNodePointer root;                 // none when the file can't be used
};

template <>
struct Converter<TreePlan> {
    static bool Read(const Value& value, TreePlan& out, Reader& reader);
};
