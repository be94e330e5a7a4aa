#include "engine/data/Json.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/data/Text.h"

#include <nlohmann/json.hpp>

#include <stdexcept>
#include <unordered_map>

namespace Json {
namespace {

using Ordered = nlohmann::ordered_json;

// Deeper texts come from nobody who means well, and would exhaust the stack.
constexpr int DeepestNesting = 200;

// Builds values from what the parser reports.
class Builder : public nlohmann::json_sax<Ordered> {
public:
    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(int64_t{value}); }
    bool number_unsigned(number_unsigned_t value) override {
        // What no signed number holds stays a text, from which it can still be read.
        return Put(value <= INT64_MAX ? Value(static_cast<int64_t>(value)) : Value(std::to_string(value)));
    }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Value(Value::Map{})); }
    bool start_array(size_t) override { return Open(Value(Value::List{})); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& value) override {
        open.back().key = std::move(value);
        return true;
    }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& problem) override {
        error = problem.what();
        error.erase(0, error.find("] ") + 2);   // the library's own number of the mistake
        return false;
    }

    Value result;
    std::string error;

private:
    struct Group {
        Value value;
        std::string key;
        std::unordered_map<std::string, size_t> places;   // of the members, once there are many

        // None when the key is new.
        Value* FindMember(Value::Map& map) {
            if (map.size() < 16) {
                for (auto& [name, member] : map) {
                    if (name == key) return &member;
                }
                return nullptr;
            }
            while (places.size() < map.size()) places.emplace(map[places.size()].first, places.size());
            auto place = places.find(key);
            return place == places.end() ? nullptr : &map[place->second].second;
        }
    };

    bool Put(Value value) {
        if (open.empty()) {
            result = std::move(value);
        } else if (Group& group = open.back(); group.value.IsMap()) {
            Value::Map& map = group.value.MakeMap();
            if (Value* member = group.FindMember(map)) {
                *member = std::move(value);
            } else {
                map.emplace_back(std::move(group.key), std::move(value));
            }
        } else {
            group.value.MakeList().push_back(std::move(value));
        }
        return true;
    }
    bool Open(Value group) {
        if (open.size() >= DeepestNesting) {
            error = "too many groups inside each other";
            return false;
        }
        open.push_back({std::move(group), {}, {}});
        return true;
    }
    bool Close() {
        Value group = std::move(open.back().value);
        open.pop_back();
        return Put(std::move(group));
    }

    std::vector<Group> open;
};

bool Build(std::string_view text, Builder& builder) {
    return Ordered::sax_parse(text.begin(), text.end(), &builder, Ordered::input_format_t::json, true, true);
}

Ordered ToJson(const Value& value) {
    if (value.IsBool()) return value.AsBool();
    if (value.IsInt()) return value.AsInt();
    if (value.IsNumber()) return value.AsNumber();
    if (value.IsText()) return value.AsText();
    if (value.IsList()) {
        Ordered list = Ordered::array();
        for (const Value& item : value.AsList()) list.push_back(ToJson(item));
        return list;
    }
    if (value.IsMap()) {
        // Not by operator[], which would look through all members for each one.
        Ordered::object_t members;
        for (auto& [key, member] : value.AsMap()) {
            static_cast<Ordered::object_t::Container&>(members).emplace_back(key, ToJson(member));
        }
        return members;
    }
    return nullptr;
}

const Type& TypeOf(const Referable& record) {
    const Type* type = Type::Find(ShortName(typeid(record)));
    if (!type) throw std::invalid_argument(ShortName(typeid(record)) + " is not registered");
    return *type;
}

}   // namespace

Value Parse(std::string_view text, const std::string& source) {
    Builder builder;
    if (Build(text, builder)) return std::move(builder.result);
    if (!source.empty()) Log::Error(source, ": ", builder.error);
    return {};
}

bool IsWhole(std::string_view text) {
    text = Text::Trim(text);
    bool closed =
        (text.starts_with('{') && text.ends_with('}')) || (text.starts_with('[') && text.ends_with(']'));
    Builder builder;
    return closed && Build(text, builder);
}

bool HasChildren(const Value& value) { return !value.AsMap().empty() || !value.AsList().empty(); }

std::string WriteValue(const Value& value, Layout layout) {
    // Bytes that are no UTF-8 must not cost a whole save.
    return ToJson(value).dump(layout == Layout::Indented ? 2 : -1, ' ', false,
                              Ordered::error_handler_t::replace);
}

bool ReadObject(const Value& value, Referable& record, const std::string& source, Names names) {
    Reader reader;
    reader.source = source;
    reader.stored = true;
    reader.ignoreCase = names == Names::IgnoreCase;
    return ReadRecord(value, &record, TypeOf(record), reader);
}

Value WriteObject(const Referable& record) {
    StoredForm form;
    return WriteRecord(&record, TypeOf(record));
}

}   // namespace Json
