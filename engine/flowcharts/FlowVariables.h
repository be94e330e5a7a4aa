#pragma once

#include "engine/Convert.h"
#include "engine/data/OrderedMap.h"

#include <string>

// A value that the blocks of a flowchart share. It keeps the kind with which it was declared.
struct FlowVariable {
    enum class Kind { Bool, Int, Float, String };

    Kind kind = Kind::Int;
    Value value;

    // False, and nothing changes, when the given value is of another kind.
    bool Set(const Value& given);
};

using FlowVariables = OrderedMap<std::string, FlowVariable>;

// The name of a variable, as the field of a command.
struct FlowVariableName {
    std::string key;
};
DECLARE_CONVERTER(FlowVariableName);

// The field of a command that may be written as a constant or as the name of a variable.
template <class T>
struct FlowValue {
    T constant{};
    std::string variable;   // empty for a constant

    FlowValue() = default;
    FlowValue(T constant) : constant(std::move(constant)) {}
};

// The variables of the chart whose file is being read, so that names can be told from constants.
extern const FlowVariables* declaredVariables;

template <class T>
struct Converter<FlowValue<T>> {
    static bool Read(const Value& value, FlowValue<T>& out, Reader& reader) {
        out.variable.clear();
        if (value.IsText() && declaredVariables && declaredVariables->Has(value.AsText())) {
            out.variable = value.AsText();
            return true;
        }
        return Converter<T>::Read(value, out.constant, reader);
    }
    static Value Write(const FlowValue<T>& from) {
        return from.variable.empty() ? Converter<T>::Write(from.constant) : Value(from.variable);
    }
    static void Retarget(FlowValue<T>& from) { Converter<T>::Retarget(from.constant); }
};
