#pragma once

#include "engine/Component.h"

// A thing that the player can pick up.
class PickableProp : public Component {
public:
    virtual bool CouldBeDraw() const { return false; }   // a magnet may pull it
    virtual void SetMoveToTarget(Ref<SceneObject> /*target*/) {}
    virtual bool IsFollowing() const { return false; }
};
