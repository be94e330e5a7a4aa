#pragma once

#include "engine/Convert.h"

#include <string>
#include <string_view>

// JSON for what programs read and write: saves, replies of servers. (Data files that people write are read by
// engine/runtime/DataFile.h.)
//
//     std::string text = Json::Write(save);      // any registered record, list, map or value
//     Json::Read(text, save, "slot 1");
//
// Written are all fields in the order of their registration, enumerations as numbers, keys of maps as texts,
// what is absent as null, dates in ISO 8601 form. Reading goes through the fields and setters in the order of
// the text; a member that does not fit is logged and left as it was, unknown ones are passed over, and the
// entries of lists and maps join those that the record's constructor has made.
namespace Json {

enum class Layout { Compact, Indented };
// Whether member names have to match in letter case.
enum class Names { Exact, IgnoreCase };

// None when the text is not JSON; `source` then stands in the log, unless it is empty. Comments are allowed.
// Of a repeated member the later value counts, at the place of the first.
Value Parse(std::string_view text, const std::string& source);
// Whether a text is an object or a list that can be parsed. Nothing is logged.
bool IsWhole(std::string_view text);
// A group or list with something in it.
bool HasChildren(const Value& value);

std::string WriteValue(const Value& value, Layout layout = Layout::Compact);

// Registered records of a class that is known only at run time, such as the kind of a template.
bool ReadObject(const Value& value, Referable& record, const std::string& source, Names names = Names::Exact);
Value WriteObject(const Referable& record);

// False when the value is of another kind altogether.
template <class T>
bool FromValue(const Value& value, T& out, const std::string& source, Names names = Names::Exact) {
    Reader reader;
    reader.source = source;
    reader.stored = true;
    reader.ignoreCase = names == Names::IgnoreCase;
    return Converter<T>::Read(value, out, reader);
}
// False when the text is not JSON or of another kind.
template <class T>
bool Read(std::string_view text, T& out, const std::string& source, Names names = Names::Exact) {
    Value value = Parse(text, source);
    return !value.IsNone() && FromValue(value, out, source, names);
}

template <class T>
Value ToValue(const T& from) {
    StoredForm form;
    return Converter<T>::Write(from);
}
template <class T>
std::string Write(const T& from, Layout layout = Layout::Compact) {
    return WriteValue(ToValue(from), layout);
}

}   // namespace Json
