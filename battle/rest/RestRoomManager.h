#pragma once

#include "engine/Component.h"

// Knows the things of the rest room.
class RestRoomManager : public Component {
public:
    static inline Ref<RestRoomManager> instance;   // absent elsewhere

    void RefreshItems() {}   // shows the furniture that the player owns
    Ref<SceneObject> GetDollMachine() const { return nullptr; }
};
