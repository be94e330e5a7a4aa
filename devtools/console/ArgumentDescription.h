#pragma once

#include "engine/Type.h"

#include <string>
#include <vector>

// One argument of a console command: what it is called, and how what was typed becomes its value.
class ArgumentDescription {
public:
    // The argument is asked for only when an earlier one has one of these values.
    struct DependencyDescription {
        size_t dependsIndex = 0;
        std::vector<std::string> Dpendencies;   // its values
    };

    std::string name;
    std::string defaultValue{};   // stands in its field at first
    std::vector<DependencyDescription> depends{};

    enum class Kind { Int32, Boolean, String, Enumeration };
    Kind kind = Kind::String;
    const Type* enumeration = nullptr;

    template <class T>
    void SetType() {
        if constexpr (std::is_enum_v<T>) {
            kind = Kind::Enumeration;
            enumeration = &Type::Of<T>();
        } else if constexpr (std::is_same_v<T, bool>) {
            kind = Kind::Boolean;
        } else if constexpr (std::is_same_v<T, int>) {
            kind = Kind::Int32;
        } else {
            static_assert(std::is_same_v<T, std::string>,
                          "commands take numbers, truth values, texts and enumerations");
        }
    }

    bool IsOptional() const { return !depends.empty(); }
    std::string TypeName() const;
    // None when the text is no such value; `error` then says why. Members of enumerations come as numbers.
    Value Convert(const std::string& text, std::string& error) const;
    // As dependencies compare it: a member by its name, however it was typed.
    std::string GetValue(const std::string& text) const;
    // The members whose names begin with the text, or with the name of the member that has this number.
    std::vector<std::string> FilteredCandinates(const std::string& text) const;

private:
    Value ConvertMember(const std::string& text, std::string& error) const;
};

bool StartsWithIgnoringCase(std::string_view text, std::string_view start);
