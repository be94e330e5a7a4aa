#pragma once

#include <string>

// What has a name and a description to show, in the player's language.
class IDescriptor {
public:
    virtual ~IDescriptor() = default;
    virtual std::string GetName() const = 0;
    virtual std::string GetDescription() const = 0;
};
