/*
 * Converts between JSON text, the engine's Value and registered records. Reading runs from text to
 * Value by JsonText and on to the record by ReadRecord; writing runs back through WriteRecord and
 * ToJson. The record functions find the Type by the record's class at run time.
 */
#include "engine/data/Json.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/data/Text.h"
#include "engine/runtime/JsonText.h"

#include <nlohmann/json.hpp>

#include <stdexcept>

namespace Json {
namespace {

using Ordered = nlohmann::ordered_json;

// Calls itself for lists and maps. A value of none of the tested kinds becomes null.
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
            // Appending to the underlying container does not look for an equal key, so the keys of
            // the map have to be distinct already.
            static_cast<Ordered::object_t::Container&>(members).emplace_back(key, ToJson(member));
        }
        return members;
    }
    return nullptr;
}

// Throws for a class that is not registered, so ReadObject and WriteObject do too.
const Type& TypeOf(const Referable& record) {
    const Type* type = Type::Find(ShortName(typeid(record)));
    if (!type) throw std::invalid_argument(ShortName(typeid(record)) + " is not registered");
    return *type;
}

}   // namespace

Value Parse(std::string_view text, const std::string& source) {
    JsonText json(text, false);
    if (!json.error.empty() && !source.empty()) {
        Log::Error(source, ": line ", json.line, ": ", json.error);
    }
    return std::move(json.value);
}

bool IsWhole(std::string_view text) {
    text = Text::Trim(text);
    // The brackets are compared before parsing, so that "5" or "{a]" costs no parse.
    bool isClosed =
        (text.starts_with('{') && text.ends_with('}')) || (text.starts_with('[') && text.ends_with(']'));
    return isClosed && JsonText(text, false).error.empty();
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
    // Passed to nothing, but it has to live until WriteRecord has returned.
    StoredForm form;
    return WriteRecord(&record, TypeOf(record));
}

}   // namespace Json
