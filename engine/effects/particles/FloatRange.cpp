/*
 * Draws numbers from a range and converts ranges from and to data, where a range with equal ends
 * is written as a plain number.
 */
#include "engine/effects/particles/FloatRange.h"

#include "engine/Random.h"

// Equal ends take nothing from the stream, so turning a fixed value into a range shifts the
// numbers drawn after it.
float FloatRange::Draw(RandomStream& chance) const { return from == to ? from : chance.Range(from, to); }

bool Converter<FloatRange>::Read(const Value& value, FloatRange& out, Reader& reader) {
    if (value.IsNumber()) {
        out = static_cast<float>(value.AsNumber());
        return true;
    }
    const Value::List& list = value.AsList();
    if (list.size() != 2 || !list[0].IsNumber() || !list[1].IsNumber()) {
        return reader.Expected("a number or [from, to]", value);
    }
    out = {static_cast<float>(list[0].AsNumber()), static_cast<float>(list[1].AsNumber())};
    return true;
}

Value Converter<FloatRange>::Write(const FloatRange& from) {
    if (from.from == from.to) return from.from;
    return Value(Value::List{from.from, from.to});
}
