/*
 * Keeps named values in a plain vector and holds each to the kind of its first value. Declaring
 * appends an entry and fixes its kind, finding turns a name into an index, and reading and writing
 * go by that index, which stays good because entries are never removed or reordered.
 */
#include "engine/trees/TreeVariables.h"

#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/trees/TreeExpression.h"

#include <algorithm>

SceneObject* ObjectOf(const Value& value) {
    Referable* target = value.AsObject().Get();
    if (auto* component = dynamic_cast<Component*>(target)) return component->object;
    return dynamic_cast<SceneObject*>(target);
}

TreeVariables::Kind TreeVariables::KindOf(const Value& value) {
    if (value.IsBool()) return Kind::Bool;
    if (value.IsNumber()) return Kind::Number;
    if (value.IsText()) return Kind::Text;
    const Value::List& list = value.AsList();
    // Exactly three numbers make a point; an empty list or [1, 2] falls through to a list of
    // objects.
    bool isPoint =
        list.size() == 3 && std::all_of(list.begin(), list.end(), [](auto& v) { return v.IsNumber(); });
    if (isPoint) return Kind::Point;
    return value.IsList() ? Kind::Objects : Kind::Object;
}

void TreeVariables::Declare(std::string name, Value first) {
    // Taken before `first` is moved from.
    Kind kind = KindOf(first);
    variables.push_back({std::move(name), kind, std::move(first)});
}

size_t TreeVariables::Find(std::string_view name) const {
    for (size_t i = 0; i < variables.size(); ++i) {
        if (variables[i].name == name) return i;
    }
    return None;
}

void TreeVariables::Write(size_t index, const Value& value) {
    Variable& variable = variables[index];
    Kind given = KindOf(value);
    if (variable.kind == Kind::Bool && given == Kind::Number) {
        variable.value = TreeExpression::IsTrue(value);
    } else if (variable.kind == Kind::Number && given == Kind::Bool) {
        variable.value = value.AsBool() ? 1 : 0;
    } else if (variable.kind == Kind::Object && given == Kind::Object) {
        SceneObject* object = ObjectOf(value);
        // A written component is stored as its scene object, so the same object compares alike
        // however it was given.
        variable.value = object ? Value(Ref<Referable>(object)) : Value();
    } else if (variable.kind == given) {
        variable.value = value;
    } else {
        Log::ErrorOnce(Log::Join("the tree variable '", variable.name, "' can't become ", value.ToText()));
    }
}
