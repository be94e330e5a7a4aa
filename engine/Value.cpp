/*
 * Reads and changes values whose kind is known only at run time. The reading functions do not fail
 * on another kind but give a fallback or a shared empty object, so lookups can be chained through
 * absent members. The Make functions and Set turn the value into the kind they need, dropping what
 * it held.
 */
#include "engine/Value.h"

#include "engine/Log.h"

#include <algorithm>
#include <cmath>

namespace {
// Returned by reference in place of what is absent, so they have to last. The address of `none`
// also marks a missing key.
const Value none;
const std::string noText;
const Value::List noList;
const Value::Map noMap;
}   // namespace

bool Value::AsBool(bool fallback) const {
    auto* v = std::get_if<bool>(&data);
    return v ? *v : fallback;
}

int64_t Value::AsInt(int64_t fallback) const {
    if (auto* v = std::get_if<int64_t>(&data)) return *v;
    auto* v = std::get_if<double>(&data);
    if (!v || std::isnan(*v)) return fallback;
    constexpr double limit = 9223372036854775808.0;   // 2^63: outside of it a conversion may give anything
    // Fractions are cut off towards zero, -2.7 to -2. The upper test includes the limit, as 2^63
    // itself no longer fits, while -2^63 does.
    return *v >= limit ? INT64_MAX : *v < -limit ? INT64_MIN : static_cast<int64_t>(*v);
}

double Value::AsNumber(double fallback) const {
    if (auto* v = std::get_if<double>(&data)) return *v;
    if (auto* v = std::get_if<int64_t>(&data)) return static_cast<double>(*v);
    return fallback;
}

const std::string& Value::AsText() const {
    auto* v = std::get_if<std::string>(&data);
    return v ? *v : noText;
}

const Value::List& Value::AsList() const {
    auto* v = std::get_if<List>(&data);
    return v ? *v : noList;
}

const Value::Map& Value::AsMap() const {
    auto* v = std::get_if<Map>(&data);
    return v ? *v : noMap;
}

Ref<Referable> Value::AsObject() const {
    auto* v = std::get_if<Ref<Referable>>(&data);
    return v ? *v : nullptr;
}

Value::List& Value::MakeList() {
    if (!IsList()) data = List{};
    return std::get<List>(data);
}

Value::Map& Value::MakeMap() {
    if (!IsMap()) data = Map{};
    return std::get<Map>(data);
}

const Value& Value::operator[](std::string_view key) const {
    const Map& map = AsMap();
    // From the end, which makes the last of several equal keys count.
    auto found = std::find_if(map.rbegin(), map.rend(), [&](auto& member) { return member.first == key; });
    return found == map.rend() ? none : found->second;
}

// Compares addresses, so a member that is there but holds nothing still counts as present.
bool Value::Has(std::string_view key) const { return &(*this)[key] != &none; }

void Value::Set(std::string_view key, Value value) {
    for (auto& [name, member] : MakeMap()) {
        if (name == key) {
            member = std::move(value);
            return;
        }
    }
    MakeMap().emplace_back(key, std::move(value));
}

const char* Value::KindName() const {
    if (IsNone()) return "nothing";
    if (IsBool()) return "true or false";
    if (IsNumber()) return "a number";
    if (IsText()) return "a text";
    if (IsList()) return "a list";
    if (IsMap()) return "a group {}";
    return "an object";
}

std::string Value::ToText() const {
    if (IsNone()) return "null";
    if (IsBool()) return AsBool() ? "true" : "false";
    // Before the test for numbers, which whole numbers would pass as well.
    if (IsInt()) return std::to_string(AsInt());
    if (IsNumber()) return Log::Join(AsNumber());
    if (IsText()) return "\"" + AsText() + "\"";
    if (IsObject()) return AsObject() ? "an object" : "an absent object";
    std::string text;
    for (const Value& item : AsList()) text += (text.empty() ? "" : ", ") + item.ToText();
    if (IsList()) return "[" + text + "]";
    for (auto& [key, member] : AsMap()) {
        text += (text.empty() ? "\"" : ", \"") + key + "\": " + member.ToText();
    }
    return "{" + text + "}";
}
