#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

// A thing that the player can pick up.
class PickableProp : public Component {
public:
    std::string nameKey, descriptionKey;   // texts
    Sprite icon;

    virtual std::string GetName() const;
    virtual std::string GetDescription() const;

    virtual bool CouldBeDraw() const { return false; }   // a magnet may pull it
    virtual void SetMoveToTarget(Ref<SceneObject> /*target*/) {}
    virtual bool IsFollowing() const { return false; }
};
