#pragma once

#include "engine/trees/TreeSyntax.h"

// Builds a tree from its file. A step with a mistake is reported and left out.
class TreeReader {
public:
    TreeReader(TreePlan& plan, Reader& reader) : plan(plan), reader(reader), syntax(plan, reader) {}

    void Read(const Value& file);

private:
    struct Word {
        const char* name;
        TreeNodePointer (TreeReader::*read)(const Value& value, const Value& step);
        std::vector<std::string_view> options;
    };
    static const std::vector<Word>& Words();

    // `forParent` is what may stand beside it because of its parent.
    TreeNodePointer Step(const Value& value, std::string_view forParent = {});
    TreeNodePointer Group(const Value& step, std::string_view forParent);
    TreeNodePointer Text(const Value& text);
    TreeNodePointer Task(const Type& type, const Value& fields);
    template <class Node>
    TreeNodePointer Steps(const Value& list, const char* option = "", Value fallback = {});

    TreeNodePointer Do(const Value& value, const Value& step);
    TreeNodePointer Select(const Value& value, const Value& step);
    TreeNodePointer Random(const Value& value, const Value& step);
    TreeNodePointer Parallel(const Value& value, const Value& step);
    TreeNodePointer Wait(const Value& value, const Value& step);
    TreeNodePointer WaitUntil(const Value& value, const Value& step);
    TreeNodePointer Await(const Value& value, const Value& step);
    TreeNodePointer Turn(const Value& value, const Value& step);
    TreeNodePointer Walk(const Value& value, const Value& step);

    // Puts what stands beside a step around it. False after a mistake.
    bool Modify(TreeNodePointer& node, const Value& step);
    // Reads a member of the step if it is there; false after a mistake.
    bool Option(const Value& step, const char* name, TreeExpression& out);
    bool Place(const Value& value, TreeExpression& out);
    void Number(TreeNode& node, const TreeNode* parent);

    TreePlan& plan;
    Reader& reader;
    TreeSyntax syntax;
};
