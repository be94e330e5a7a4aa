#pragma once

#include "engine/Ref.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// A value of a kind known only at run time: a piece of a data file, or an argument or result of an
// operation called by name. Maps keep the order in which they were written.
class Value {
public:
    using List = std::vector<Value>;
    using Map = std::vector<std::pair<std::string, Value>>;

    Value() = default;
    Value(bool v) : data(v) {}
    Value(int v) : data(int64_t{v}) {}
    Value(unsigned v) : data(int64_t{v}) {}
    Value(int64_t v) : data(v) {}
    Value(float v) : data(double{v}) {}
    Value(double v) : data(v) {}
    Value(const char* v) : data(std::string(v)) {}
    Value(std::string v) : data(std::move(v)) {}
    Value(List v) : data(std::move(v)) {}
    Value(Map v) : data(std::move(v)) {}
    Value(Ref<Referable> v) : data(v) {}
    // A plain pointer would silently become `true`.
    template <class T, class = std::enable_if_t<!std::is_same_v<std::remove_cv_t<T>, char>>>
    Value(T*) = delete;

    bool IsNone() const { return data.index() == 0; }
    bool IsBool() const { return std::holds_alternative<bool>(data); }
    bool IsInt() const { return std::holds_alternative<int64_t>(data); }
    bool IsNumber() const { return IsInt() || std::holds_alternative<double>(data); }
    bool IsText() const { return std::holds_alternative<std::string>(data); }
    bool IsList() const { return std::holds_alternative<List>(data); }
    bool IsMap() const { return std::holds_alternative<Map>(data); }
    bool IsObject() const { return std::holds_alternative<Ref<Referable>>(data); }

    // Each gives `fallback` or something empty when the value is of another kind.
    bool AsBool(bool fallback = false) const;
    int64_t AsInt(int64_t fallback = 0) const;
    double AsNumber(double fallback = 0) const;
    const std::string& AsText() const;
    const List& AsList() const;
    const Map& AsMap() const;
    Ref<Referable> AsObject() const;
    List& MakeList();
    Map& MakeMap();

    // The member `key` of a map; a none value when absent. Of a repeated key the last one counts.
    const Value& operator[](std::string_view key) const;
    bool Has(std::string_view key) const;
    // Sets a member, in place if the key is there already.
    void Set(std::string_view key, Value value);

    // For messages: "a number", "a list", ...
    const char* KindName() const;
    // Compact text of the value, for messages and the log.
    std::string ToText() const;

    int line = 0;   // where it stands in its file; 0 when made in code

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, Ref<Referable>, List, Map> data;
};
