#include "devtools/console/ArgumentDescription.h"

#include "engine/data/Format.h"
#include "engine/data/Text.h"

bool StartsWithIgnoringCase(std::string_view text, std::string_view start) {
    return Text::SameIgnoringCase(text.substr(0, start.size()), start);
}

std::string ArgumentDescription::TypeName() const {
    switch (kind) {
        case Kind::Int32: return "Int32";
        case Kind::Boolean: return "Boolean";
        case Kind::String: return "String";
        default: return enumeration->Name();
    }
}

Value ArgumentDescription::ConvertMember(const std::string& text, std::string& error) const {
    int64_t number = 0;
    const bool isNumber = Text::Read(text, number);
    for (const auto& [member, value] : enumeration->EnumMembers()) {
        if (isNumber ? value == number : Text::SameIgnoringCase(member, text)) return value;
    }
    error = isNumber ? Format("Failed Convert\"{0}\" to {1}.", text, TypeName())
                     : Format("Value \"{0}\" is not an valid property.", text);
    return {};
}

Value ArgumentDescription::Convert(const std::string& text, std::string& error) const {
    if (kind == Kind::String) return text;
    if (kind == Kind::Enumeration) return ConvertMember(text, error);
    if (int number = 0; kind == Kind::Int32 && Text::Read(text, number)) return number;
    if (bool truth = false; kind == Kind::Boolean && Text::Read(text, truth)) return truth;
    error = kind == Kind::Int32 ? "It is no whole number, or too large." : "It is neither true nor false.";
    return {};
}

std::string ArgumentDescription::GetValue(const std::string& text) const {
    if (kind != Kind::Enumeration) return text;
    std::string error;
    const Value member = ConvertMember(text, error);
    return member.IsNone() ? "" : enumeration->EnumName(member.AsInt());
}

std::vector<std::string> ArgumentDescription::FilteredCandinates(const std::string& text) const {
    if (kind != Kind::Enumeration) return {};
    const std::string named = GetValue(text), start = named.empty() ? text : named;
    std::vector<std::string> candidates;
    for (const auto& [member, value] : enumeration->EnumMembers()) {
        if (StartsWithIgnoringCase(member, start)) candidates.push_back(member);
    }
    return candidates;
}
