/*
 * Assigns values to flowchart variables without changing their declared kind, and checks variable
 * names in commands against the chart being read.
 */
#include "engine/flowcharts/FlowVariables.h"

const FlowVariables* declaredVariables = nullptr;

bool FlowVariable::Set(const Value& given) {
    switch (kind) {
        case Kind::Bool:
            if (!given.IsBool()) return false;
            value = given;
            return true;
        case Kind::Int:
            if (!given.IsNumber()) return false;
            // Each number is accepted but stored through AsInt, so the variable stays an int.
            value = given.AsInt();
            return true;
        case Kind::Float:
            if (!given.IsNumber()) return false;
            value = given.AsNumber();
            return true;
        default:
            if (!given.IsText()) return false;
            value = given;
            return true;
    }
}

bool Converter<FlowVariableName>::Read(const Value& value, FlowVariableName& out, Reader& reader) {
    // While no chart is being read the pointer is null and every name is refused.
    if (!declaredVariables || !declaredVariables->Has(value.AsText())) {
        return reader.Expected("a variable of the flowchart", value);
    }
    out.key = value.AsText();
    return true;
}

Value Converter<FlowVariableName>::Write(const FlowVariableName& from) { return from.key; }
