/*
 * Works out the expressions in a tree's file. Evaluate chooses by kind and calls itself for the
 * parts, down to constants, variables, members and measurements taken from the TreeRun. IsTrue and
 * AreEqual settle how values of different kinds are judged and compared.
 */
#include "engine/trees/TreeExpression.h"

#include "engine/trees/TreeRun.h"

#include <algorithm>
#include <limits>

bool TreeExpression::IsTrue(const Value& value) {
    if (value.IsBool()) return value.AsBool();
    if (value.IsNumber()) return value.AsNumber() != 0;
    if (value.IsObject()) return bool(value.AsObject());
    return !value.AsText().empty() || !value.AsList().empty();
}

// Lets true count as 1 and false as 0 in sums and comparisons.
static double NumberOf(const Value& value) { return value.IsBool() ? value.AsBool() : value.AsNumber(); }

bool TreeExpression::AreEqual(const Value& a, const Value& b) {
    if (a.IsText() && b.IsText()) return a.AsText() == b.AsText();
    // An object on either side is enough to compare both as objects, so that null is not taken for
    // a number.
    if (a.IsObject() || b.IsObject()) return ObjectOf(a) == ObjectOf(b);
    if (a.IsList() && b.IsList()) {
        return std::equal(a.AsList().begin(), a.AsList().end(), b.AsList().begin(), b.AsList().end(),
                          AreEqual);
    }
    // The first test keeps null from equalling a number, whatever number it would be read as.
    return a.IsNone() == b.IsNone() && NumberOf(a) == NumberOf(b);
}

// Along the ground: a target in the air is as far away as its shadow. Without a target the result is not
// a number, with which no comparison holds.
static double Measure(TreeRun& run, TreeExpression::Kind kind, const Value& target) {
    Vec3 position;
    if (!TreeRun::FindPosition(target, position)) return std::numeric_limits<double>::quiet_NaN();
    SceneObject& own = run.Object();
    Vec3 way = Flat(position - own.Position());
    return kind == TreeExpression::Kind::Distance ? Length(way) : Angle(Flat(own.Forward()), way);
}

Value TreeExpression::Evaluate(TreeRun& run) const {
    // The parts are evaluated only when a case asks for them, so kinds without parts never reach
    // into the list.
    auto part = [&](size_t i) { return parts[i].Evaluate(run); };
    auto number = [&](size_t i) { return NumberOf(part(i)); };
    switch (kind) {
        case Kind::Constant: return constant;
        case Kind::Variable: return run.variables[index];
        case Kind::Global: return GlobalTreeVariables()[index];
        // The arguments are handed over as expressions, not as values.
        case Kind::Member: return run.CallMember(index, parts);
        case Kind::Distance:
        case Kind::Angle: return Measure(run, kind, part(0));
        case Kind::Not: return !parts[0].Holds(run);
        // The right side is evaluated only when the left one holds, so a call written there may
        // not run at all; with Or it runs only when the left one does not hold.
        case Kind::And: return parts[0].Holds(run) && parts[1].Holds(run);
        case Kind::Or: return parts[0].Holds(run) || parts[1].Holds(run);
        case Kind::Less: return number(0) < number(1);
        case Kind::AtMost: return number(0) <= number(1);
        case Kind::Greater: return number(0) > number(1);
        case Kind::AtLeast: return number(0) >= number(1);
        case Kind::Equal: return AreEqual(part(0), part(1));
        case Kind::Unequal: return !AreEqual(part(0), part(1));
        case Kind::Plus: return number(0) + number(1);
        case Kind::Minus: return number(0) - number(1);
    }
    return {};
}
