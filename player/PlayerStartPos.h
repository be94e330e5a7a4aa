#pragma once

#include "engine/Component.h"

// Where the player enters a scene.
class PlayerStartPos : public Component {
public:
    static inline bool needSetPlayerPos = false;   // in the next scene
};
