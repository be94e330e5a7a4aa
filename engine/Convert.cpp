/*
 * Turns Values into typed fields and back. A Converter reads into its out parameter, or reports
 * through Reader::Expected and returns false. ReadRecord passes each member of a group to its
 * field's setter, and WriteRecord collects the fields again. Reader::stored makes reading more
 * lenient, while a living StoredForm changes what is written: vectors become maps, floats get
 * short decimals and enumerations become numbers. References to objects are paths, which
 * ReadObject resolves with FindObject or Templates.
 */
#include "engine/Convert.h"

#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>

// One per thread, so a StoredForm on one thread doesn't change what another writes.
static thread_local bool storedForm = false;

// Remembers the earlier state, so the end of a nested StoredForm leaves the outer one in force.
// They must end in reverse order, as local variables do.
StoredForm::StoredForm() : before(storedForm) { storedForm = true; }
StoredForm::~StoredForm() { storedForm = before; }
bool StoredForm::IsOn() { return storedForm; }

void Reader::Mistake(const Value& at, std::string_view message) {
    // Counted as well as logged, because ReadRecord returns true even when some of its members
    // were wrong.
    ++mistakes;
    // A line number is the most exact hint. The place is a path of keys that ReadRecord builds
    // only for stored data.
    if (at.line > 0) {
        Log::Error(source, ":", at.line, ": ", message);
    } else if (!place.empty()) {
        Log::Error(source, ", ", place, ": ", message);
    } else {
        Log::Error(source, ": ", message);
    }
}

// Always returns false, so a converter can report and fail in one statement. The found value is
// cut to 60 characters to keep the log readable.
bool Reader::Expected(std::string_view expected, const Value& found) {
    Mistake(found, Log::Join("expected ", expected, ", found ", found.ToText().substr(0, 60)));
    return false;
}

bool Converter<bool>::Read(const Value& value, bool& out, Reader& reader) {
    if (value.IsNumber()) {
        out = value.AsNumber() != 0;
        return true;
    }
    if (!value.IsBool()) return reader.Expected("true or false", value);
    out = value.AsBool();
    return true;
}

// Numbers may also arrive as texts: from key events, flowcharts and typed console commands.
static bool ReadNumber(const Value& value, double& out, Reader& reader) {
    if (value.IsNumber()) {
        out = value.AsNumber();
        return true;
    }
    if (value.IsBool()) {
        out = value.AsBool();
        return true;
    }
    const std::string& text = value.AsText();
    char* end = nullptr;
    out = std::strtod(text.c_str(), &end);
    // strtod stops at the first character that it can't use, so "12px" leaves a rest and is
    // refused. An empty text leaves none and needs its own test.
    if (text.empty() || *end) return reader.Expected("a number", value);
    return true;
}

template <class Number>
static bool ReadAs(const Value& value, Number& out, Reader& reader) {
    // Read into a local variable first, so a value that fails leaves the field as it was.
    double number = 0;
    // Whole numbers in texts are tried without a double, which is exact only up to 2^53:
    // "9007199254740993" would otherwise lose its last digit. "3.7" stops at the dot, goes on to
    // ReadNumber and is cut to 3.
    if constexpr (std::is_integral_v<Number>) {
        const std::string& text = value.AsText();
        const char* end = text.data() + text.size();
        Number whole = 0;
        auto [stop, error] = std::from_chars(text.data(), end, whole);
        if (!text.empty() && stop == end && error == std::errc()) {
            out = whole;
            return true;
        }
    }
    if (!ReadNumber(value, number, reader)) return false;
    if constexpr (std::is_integral_v<Number>) {
        constexpr double low = static_cast<double>(std::numeric_limits<Number>::min());
        constexpr double high = static_cast<double>(std::numeric_limits<Number>::max());
        // Written as a negated range so that NaN, which fails every comparison, is refused too.
        // Negative numbers for unsigned fields also end here.
        if (!(number >= low && number <= high)) return reader.Expected("a smaller number", value);
        // Large whole numbers don't survive the way through a double.
        out = value.IsInt() ? static_cast<Number>(value.AsInt()) : static_cast<Number>(number);
    } else {
        out = static_cast<Number>(number);
    }
    return true;
}

bool Converter<int>::Read(const Value& v, int& out, Reader& reader) { return ReadAs(v, out, reader); }
bool Converter<unsigned>::Read(const Value& v, unsigned& out, Reader& reader) {
    return ReadAs(v, out, reader);
}
bool Converter<int64_t>::Read(const Value& v, int64_t& out, Reader& reader) { return ReadAs(v, out, reader); }
bool Converter<uint64_t>::Read(const Value& v, uint64_t& out, Reader& reader) {
    return ReadAs(v, out, reader);
}
bool Converter<float>::Read(const Value& v, float& out, Reader& reader) { return ReadAs(v, out, reader); }
bool Converter<double>::Read(const Value& v, double& out, Reader& reader) { return ReadAs(v, out, reader); }

// Numbers and truth values are accepted as their text. An absent value empties the text only in
// stored data; elsewhere it is a mistake.
bool Converter<std::string>::Read(const Value& value, std::string& out, Reader& reader) {
    if (value.IsText()) {
        out = value.AsText();
    } else if (value.IsNumber() || value.IsBool()) {
        out = value.ToText();
    } else if (reader.stored && value.IsNone()) {
        out.clear();
    } else {
        return reader.Expected("a text", value);
    }
    return true;
}

// The result points into the text of the value and is valid only as long as that text. Numbers are
// therefore refused: their text would be a temporary with no owner.
bool Converter<std::string_view>::Read(const Value& value, std::string_view& out, Reader& reader) {
    if (!value.IsText()) return reader.Expected("a text", value);
    out = value.AsText();
    return true;
}

template <class Vector>
static bool ReadVector(const Value& value, Vector& out, Reader& reader, const char* expected) {
    constexpr const char* names[] = {"x", "y", "z", "w"};
    const Value::List& list = value.AsList();
    // Filled as a copy, so a wrong component halfway through doesn't leave the field half changed.
    Vector read = out;
    // Takes the form that WriteVector gives under StoredForm. Every component must be there, while
    // further keys are ignored; a list has to have exactly the right length.
    if (value.IsMap()) {
        for (int i = 0; i < Vector::length(); ++i) {
            if (!value[names[i]].IsNumber()) return reader.Expected(expected, value);
            read[i] = static_cast<float>(value[names[i]].AsNumber());
        }
        out = read;
        return true;
    }
    if (list.size() != static_cast<size_t>(Vector::length())) return reader.Expected(expected, value);
    for (int i = 0; i < Vector::length(); ++i) {
        if (!list[static_cast<size_t>(i)].IsNumber()) return reader.Expected(expected, value);
        read[i] = static_cast<float>(list[static_cast<size_t>(i)].AsNumber());
    }
    out = read;
    return true;
}

// As a double with the digits that the float needs: 0.1, not 0.10000000149.
static Value WriteFloat(float from) {
    if (!StoredForm::IsOn() || !std::isfinite(from)) return from;
    // to_chars writes the shortest digits that lead back to the same float, but no closing zero,
    // so one byte is kept free for it.
    char digits[32];
    *std::to_chars(digits, digits + sizeof digits - 1, from).ptr = 0;
    double shortest = std::strtod(digits, nullptr);
    // Reading the digits as a double and narrowing that rounds twice. If this misses the float,
    // the exact value is written instead of the short one.
    return static_cast<float>(shortest) == from ? Value(shortest) : Value(from);
}

template <class Vector>
static Value WriteVector(const Vector& from) {
    if (StoredForm::IsOn()) {
        constexpr const char* names[] = {"x", "y", "z", "w"};
        Value::Map map;
        for (int i = 0; i < Vector::length(); ++i) map.emplace_back(names[i], WriteFloat(from[i]));
        return Value(std::move(map));
    }
    Value::List list;
    for (int i = 0; i < Vector::length(); ++i) list.emplace_back(from[i]);
    return Value(std::move(list));
}

bool Converter<Vec2>::Read(const Value& value, Vec2& out, Reader& reader) {
    return ReadVector(value, out, reader, "[x, y]");
}

bool Converter<Vec3>::Read(const Value& value, Vec3& out, Reader& reader) {
    if (value.IsNumber()) {   // a scale or size that is the same on all axes
        out = Vec3(static_cast<float>(value.AsNumber()));
        return true;
    }
    return ReadVector(value, out, reader, "[x, y, z]");
}

bool Converter<Vec4>::Read(const Value& value, Vec4& out, Reader& reader) {
    return ReadVector(value, out, reader, "[x, y, z, w]");
}

// Rotations are held in data as three angles, not four components. The writer uses the same form
// through ToEuler, so either shape from WriteVector can be read back here.
bool Converter<Quat>::Read(const Value& value, Quat& out, Reader& reader) {
    Vec3 degrees{0};
    if (!ReadVector(value, degrees, reader, "angles [pitch, yaw, roll]")) return false;
    out = FromEuler(degrees);
    return true;
}

bool Converter<Color>::Read(const Value& value, Color& out, Reader& reader) {
    if (value.IsText()) {
        return Color::Parse(value.AsText(), out) ||
               reader.Expected("a colour of the palette or #RRGGBB", value);
    }
    const Value::List& list = value.AsList();
    if (list.size() != 3 && list.size() != 4) return reader.Expected("a colour", value);
    auto part = [&](size_t i) { return static_cast<float>(list[i].AsNumber()); };
    // A list of three is opaque. List parts aren't limited to 1, so glowing colours can be given
    // this way.
    out = {part(0), part(1), part(2), list.size() == 4 ? part(3) : 1.0f};
    return true;
}

bool Converter<Value>::Read(const Value& value, Value& out, Reader&) {
    out = value;
    return true;
}

Value Converter<bool>::Write(const bool& from) { return from; }
Value Converter<int>::Write(const int& from) { return from; }
Value Converter<unsigned>::Write(const unsigned& from) { return from; }
Value Converter<int64_t>::Write(const int64_t& from) { return from; }
Value Converter<uint64_t>::Write(const uint64_t& from) {
    // Beyond the largest signed number as a text, which every reader of numbers takes.
    return from <= INT64_MAX ? Value(static_cast<int64_t>(from)) : Value(std::to_string(from));
}
Value Converter<float>::Write(const float& from) { return WriteFloat(from); }
Value Converter<double>::Write(const double& from) { return from; }
Value Converter<std::string>::Write(const std::string& from) { return from; }
Value Converter<std::string_view>::Write(const std::string_view& from) { return std::string(from); }
Value Converter<Vec2>::Write(const Vec2& from) { return WriteVector(from); }
Value Converter<Vec3>::Write(const Vec3& from) { return WriteVector(from); }
Value Converter<Vec4>::Write(const Vec4& from) { return WriteVector(from); }
Value Converter<Quat>::Write(const Quat& from) { return WriteVector(ToEuler(from)); }
// Hex holds 256 steps per part and nothing above 1, so a glowing colour comes back clamped.
Value Converter<Color>::Write(const Color& from) { return from.ToHex(); }
Value Converter<Value>::Write(const Value& from) { return from; }

// --- Records and enumerations

bool ReadRecord(const Value& value, void* record, const Type& type, Reader& reader) {
    if (!value.IsMap()) return reader.Expected("a group {} of " + type.Name(), value);
    // Nested records extend the same place, as in "light.color". Cutting it back to this length
    // after each member keeps one key from running into the next.
    size_t outer = reader.place.size();
    for (auto& [key, member] : value.AsMap()) {
        const FieldInfo* field = type.FindField(key, reader.ignoreCase);
        if (reader.stored) reader.place += (outer ? "." : "") + key;
        if (field && field->set) {
            field->set(record, member, reader);
        } else if (!reader.stored && key != "type" && key != "enabled") {
            reader.Mistake(member, type.Name() + " has no field '" + key + "'");
        }
        reader.place.resize(outer);
    }
    // True even if single members failed: the others have been set, and the reader's count tells
    // of the mistakes.
    return true;
}

Value WriteRecord(const void* record, const Type& type) {
    Value::Map map;
    for (const FieldInfo* field : type.Fields()) map.emplace_back(field->name, field->get(record));
    return Value(std::move(map));
}

void RetargetRecord(void* record, const Type& type) {
    for (const FieldInfo* field : type.Fields()) {
        if (field->retarget) field->retarget(record);
    }
}

bool ReadEnum(const Value& value, int64_t& number, const Type& type, Reader& reader) {
    if (type.EnumValue(value, number)) return true;
    std::string names;
    for (auto& [name, member] : type.EnumMembers()) names += (names.empty() ? "" : ", ") + name;
    return reader.Expected("one of " + names, value);
}

// Stored data holds the number, so members may be renamed, but changing their numbers changes what
// existing data means.
Value WriteEnum(int64_t number, const Type& type) {
    return StoredForm::IsOn() ? Value(number) : Value(type.EnumName(number));
}

// --- References to objects

SceneObject* FindObject(const std::string& path, SceneObject* origin) {
    // Searches outwards so that the nearest match wins: at each step up from the origin, first the
    // object's own name, then the path from there. From "Arena/Door", "Lamp" is tried at Door
    // before Arena. After that comes anything below the root, and last the scenes, which are all
    // there is to search without an origin.
    for (SceneObject* at = origin; at; at = at->Parent()) {
        if (at->Name() == path) return at;
        if (Ref<SceneObject> found = at->FindPath(path)) return found.Get();
    }
    if (origin) {
        if (Ref<SceneObject> found = origin->Root()->FindBelow(path)) return found.Get();
    }
    return Scenes::FindPath(path).Get();
}

SceneObject* ReadObject(const Value& value, Reader& reader) {
    // A value that already holds an object needs no search. If it is not a SceneObject, the result
    // is null and no mistake is counted.
    if (value.IsObject()) return dynamic_cast<SceneObject*>(value.AsObject().Get());
    const std::string& path = value.AsText();
    if (path.empty()) {
        reader.Expected("the name of an object", value);
        return nullptr;
    }
    // "@Coin" means the template "Coin". An unknown one is reported and not looked for among the
    // objects of the scenes.
    if (path[0] == '@') {
        std::string name = path.substr(1);
        if (Templates::Has(name)) return Templates::Find(name).Get();
        reader.Mistake(value, "there is no template '" + name + "'");
        return nullptr;
    }
    if (SceneObject* found = FindObject(path, reader.origin)) return found;
    reader.Mistake(value, "there is no object '" + path + "'");
    return nullptr;
}
