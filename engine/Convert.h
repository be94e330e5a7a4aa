// How typed fields and arguments are read from values and written back.
#pragma once

#include "engine/Color.h"
#include "engine/Math.h"
#include "engine/Ref.h"
#include "engine/Value.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class SceneObject;
class Type;

// Goes along while data are read: knows the place for messages and where names are looked up from.
class Reader {
public:
    std::string source;              // the file, or what made the call
    SceneObject* origin = nullptr;   // names of other objects are looked up from here

    // For what programs have written instead of people (see engine/data/Json.h): unknown members are passed
    // over, an absent list or text may stand as null, and entries join those that a list already has.
    bool stored = false;
    bool ignoreCase = false;   // of member names
    std::string place{};       // "plot.level": the member being read, for messages
    int mistakes = 0;          // so far

    // Reports a mistake with file and line; reading goes on after it.
    void Mistake(const Value& at, std::string_view message);
    // Reports that `expected` should stand there. Always false.
    bool Expected(std::string_view expected, const Value& found);
};

// While one lives, values are written as other programs expect them: enumerations as numbers, vectors as
// {x, y, z}, floats with no more digits than they need. In data files people write names and lists.
class StoredForm {
public:
    StoredForm();
    ~StoredForm();
    static bool IsOn();

private:
    bool before;
};

// For kinds that hold no references.
struct NoReferences {
    template <class T>
    static void Retarget(T&) {}
};

#define DECLARE_CONVERTER(T)                             \
    template <>                                          \
    struct Converter<T> : NoReferences {                 \
        static bool Read(const Value&, T& out, Reader&); \
        static Value Write(const T&);                    \
    }

bool ReadRecord(const Value& value, void* record, const Type& type, Reader& reader);
Value WriteRecord(const void* record, const Type& type);
void RetargetRecord(void* record, const Type& type);
bool ReadEnum(const Value& value, int64_t& number, const Type& type, Reader& reader);
Value WriteEnum(int64_t number, const Type& type);
template <class T>
const Type& TypeFor();

// Enumerations and registered records.
template <class T>
struct Converter {
    static bool Read(const Value& value, T& out, Reader& reader) {
        if constexpr (std::is_enum_v<T>) {
            int64_t number = 0;
            if (!ReadEnum(value, number, TypeFor<T>(), reader)) return false;
            out = static_cast<T>(number);
            return true;
        } else {
            return ReadRecord(value, &out, TypeFor<T>(), reader);
        }
    }
    static Value Write(const T& from) {
        if constexpr (std::is_enum_v<T>) {
            return WriteEnum(static_cast<int64_t>(from), TypeFor<T>());
        } else {
            return WriteRecord(&from, TypeFor<T>());
        }
    }
    static void Retarget(T& record) {
        if constexpr (!std::is_enum_v<T>) RetargetRecord(&record, TypeFor<T>());
    }
};

DECLARE_CONVERTER(bool);
DECLARE_CONVERTER(int);
DECLARE_CONVERTER(unsigned);
DECLARE_CONVERTER(int64_t);
DECLARE_CONVERTER(uint64_t);
DECLARE_CONVERTER(float);
DECLARE_CONVERTER(double);
DECLARE_CONVERTER(std::string);
DECLARE_CONVERTER(std::string_view);   // of arguments: lives as long as the value that it is read from
DECLARE_CONVERTER(Vec2);
DECLARE_CONVERTER(Vec3);
DECLARE_CONVERTER(Vec4);
DECLARE_CONVERTER(Quat);    // in files as Euler angles
DECLARE_CONVERTER(Color);   // a palette name, "#RRGGBB", "#RRGGBBAA" or [r, g, b, a]
DECLARE_CONVERTER(Value);   // as it stands

// By name or path, from the nearest surroundings of `origin` outward, so that short names do. None when there
// is no such object.
SceneObject* FindObject(const std::string& path, SceneObject* origin);
// Finds the object that a text names from the reader's origin; a component of it for other kinds.
SceneObject* ReadObject(const Value& value, Reader& reader);
template <class T>
Ref<T> PartOf(SceneObject* object);   // in Component.h

template <class T>
struct Converter<Ref<T>> {
    static bool Read(const Value& value, Ref<T>& out, Reader& reader) {
        if (value.IsNone()) {
            out = nullptr;
            return true;
        }
        if (value.IsObject()) {
            Referable* given = value.AsObject().Get();
            out = dynamic_cast<T*>(given);
            if (given && !out) out = PartOf<T>(dynamic_cast<SceneObject*>(given));
            return true;
        }
        SceneObject* object = ReadObject(value, reader);
        if (!object) return false;
        out = PartOf<T>(object);
        return out ? true : reader.Expected("an object with such a component", value);
    }
    static Value Write(const Ref<T>& from) {
        return Value(Ref<Referable>(dynamic_cast<Referable*>(from.Get())));
    }
    static void Retarget(Ref<T>& ref) { ref.PointAtTwin(); }
};

// What may be missing stands as null.
template <class T>
struct Converter<std::optional<T>> {
    static bool Read(const Value& value, std::optional<T>& out, Reader& reader) {
        if (value.IsNone()) {
            out.reset();
            return true;
        }
        T read = out.value_or(T{});
        if (!Converter<T>::Read(value, read, reader)) return false;
        out = std::move(read);
        return true;
    }
    static Value Write(const std::optional<T>& from) { return from ? Converter<T>::Write(*from) : Value(); }
    static void Retarget(std::optional<T>& from) {
        if (from) Converter<T>::Retarget(*from);
    }
};

template <class T>
struct Converter<std::vector<T>> {
    static bool Read(const Value& value, std::vector<T>& out, Reader& reader) {
        if (!value.IsList() && !(reader.stored && value.IsNone())) return reader.Expected("a list", value);
        if (!reader.stored || value.IsNone()) out.clear();
        for (const Value& item : value.AsList()) {
            T element{};
            if (Converter<T>::Read(item, element, reader)) out.push_back(std::move(element));
        }
        return true;
    }
    static Value Write(const std::vector<T>& from) {
        Value::List list;
        for (const T& item : from) list.push_back(Converter<T>::Write(item));
        return Value(std::move(list));
    }
    static void Retarget(std::vector<T>& items) {
        if constexpr (!std::is_same_v<T, bool>) {
            for (T& item : items) Converter<T>::Retarget(item);
        }
    }
};

template <class T>
struct Converter<std::map<std::string, T>> {
    static bool Read(const Value& value, std::map<std::string, T>& out, Reader& reader) {
        if (!value.IsMap()) return reader.Expected("a group {}", value);
        for (auto& [key, member] : value.AsMap()) Converter<T>::Read(member, out[key], reader);
        return true;
    }
    static Value Write(const std::map<std::string, T>& from) {
        Value::Map map;
        for (auto& [key, member] : from) map.emplace_back(key, Converter<T>::Write(member));
        return Value(std::move(map));
    }
    static void Retarget(std::map<std::string, T>& members) {
        for (auto& [key, member] : members) Converter<T>::Retarget(member);
    }
};
