#pragma once

#include "engine/Value.h"

#include <vector>

class TreeRun;

// A condition, number or call in a tree's file: "distance < 6 and not IsStiff". All names have been
// looked up when the file was read.
class TreeExpression {
public:
    enum class Kind {
        Constant,
        Variable,
        Global,
        Member,
        Distance,
        Angle,
        Not,
        And,
        Or,
        Less,
        AtMost,
        Greater,
        AtLeast,
        Equal,
        Unequal,
        Plus,
        Minus,
    };

    TreeExpression() = default;
    TreeExpression(Value constant) : constant(std::move(constant)) {}
    TreeExpression(Kind kind, std::vector<TreeExpression> parts) : kind(kind), parts(std::move(parts)) {}
    TreeExpression(Kind kind, size_t index, std::vector<TreeExpression> parts = {})
        : kind(kind), index(index), parts(std::move(parts)) {}

    Value Evaluate(TreeRun& run) const;
    bool Holds(TreeRun& run) const { return IsTrue(Evaluate(run)); }
    float Number(TreeRun& run) const { return static_cast<float>(Evaluate(run).AsNumber()); }
    // Also for calls whose result does not matter.
    bool IsCall() const { return kind == Kind::Member; }

    // False, 0, absent and empty values are not true.
    static bool IsTrue(const Value& value);
    static bool AreEqual(const Value& a, const Value& b);

    Kind kind = Kind::Constant;
    size_t index = 0;   // of the variable or member
    Value constant;
    std::vector<TreeExpression> parts;   // operands or arguments
};
