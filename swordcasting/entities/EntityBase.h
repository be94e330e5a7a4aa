#pragma once

#include "engine/ui/sprites/Sprite.h"
#include "swordcasting/BackpackData.h"

// The world's side of an item that the player can own: stands on the item's template.
class EntityBase : public Component {
public:
    virtual BackpackItemInfo GetBackpackItemInfo() const = 0;   // a new entry each time
    virtual std::string GetName() const = 0;
    virtual std::string GetDescription() const = 0;
    virtual Sprite GetIcon() const = 0;                   // may be empty
    virtual Ref<SceneObject> GenerateModel() const = 0;   // a new object at the top level
};
