#pragma once

#include "engine/Value.h"

#include <string>
#include <string_view>
#include <vector>

class SceneObject;

// Named values, each of the kind of its first one: true or false, a number, a text, a point [x, y, z],
// an object (null: none yet) or a list of objects [].
class TreeVariables {
public:
    static constexpr size_t None = SIZE_MAX;

    void Declare(std::string name, Value first);
    size_t Find(std::string_view name) const;
    const Value& operator[](size_t index) const { return variables[index].value; }
    const std::string& Name(size_t index) const { return variables[index].name; }
    bool IsObject(size_t index) const { return variables[index].kind == Kind::Object; }
    bool IsObjectList(size_t index) const { return variables[index].kind == Kind::Objects; }
    size_t Count() const { return variables.size(); }
    // A value of another kind is reported and changes nothing.
    void Write(size_t index, const Value& value);

private:
    enum class Kind { Bool, Number, Text, Point, Object, Objects };
    struct Variable {
        std::string name;
        Kind kind;
        Value value;
    };
    static Kind KindOf(const Value& value);

    std::vector<Variable> variables;
};

// Those that all trees see.
TreeVariables& GlobalTreeVariables();
// The object that a value stands for: itself or that of a component.
SceneObject* ObjectOf(const Value& value);
