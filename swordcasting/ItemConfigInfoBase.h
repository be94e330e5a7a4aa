#pragma once

#include "engine/ui/sprites/Sprite.h"

#include <string>

// What is the same for every piece of an item.
struct ItemConfigInfoBase {
    int id = 0;
    std::string name, description;   // keys of texts
    Sprite icon;                     // none: it is shown by its model

    virtual ~ItemConfigInfoBase() = default;
    virtual std::string GetName() const;
    virtual std::string GetDescription() const;
};
