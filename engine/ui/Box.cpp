#include "engine/ui/Box.h"

bool Converter<Edges>::Read(const Value& value, Edges& out, Reader& reader) {
    auto number = [](const Value& part) { return static_cast<float>(part.AsNumber()); };
    const Value::List& list = value.AsList();
    if (value.IsNumber()) {
        out = {number(value), number(value), number(value), number(value)};
    } else if (list.size() == 2) {
        out = {number(list[0]), number(list[1]), number(list[0]), number(list[1])};
    } else if (list.size() == 4) {
        out = {number(list[0]), number(list[1]), number(list[2]), number(list[3])};
    } else {
        return reader.Expected("a number, [sides, top and bottom] or [left, top, right, bottom]", value);
    }
    return true;
}

Value Converter<Edges>::Write(const Edges& from) {
    return Value::List{from.left, from.top, from.right, from.bottom};
}
