#pragma once

#include "engine/Component.h"
#include "swordcasting/ItemConfigInfoBase.h"
#include "swordcasting/items/BackpackItemInfo.h"

// The world's side of an item that the player can own: stands on the item's template.
class EntityBase : public Component {
public:
    EntityInfo entityInfo;   // of the piece that this object stands for

    virtual ItemConfigInfoBase& Config() = 0;
    const ItemConfigInfoBase& Config() const { return const_cast<EntityBase*>(this)->Config(); }

    BackpackItemInfo GetBackpackItemInfo() const { return {Config().id, 0, entityInfo}; }
    std::string GetName() const { return Config().GetName(); }
    std::string GetDescription() const { return Config().GetDescription(); }
    Sprite GetIcon() const { return Config().icon; }   // may be empty
    virtual Ref<SceneObject> GenerateModel() const;    // a new object at the top level

    // One piece leaves the backpack for the world, or comes back from there. The object itself is the
    // caller's business.
    virtual void Spawn();
    virtual void PutBack();
};
