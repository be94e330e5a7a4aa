#pragma once

#include <string>

// What is the same for every piece of an item.
struct ItemConfigInfoBase {
    int id = 0;
    std::string name, description;   // keys of texts

    virtual ~ItemConfigInfoBase() = default;
    virtual std::string GetName() const;
    virtual std::string GetDescription() const;
};
