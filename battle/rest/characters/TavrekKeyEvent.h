#pragma once

#include "engine/Component.h"

// Beside Tavrek's animator: what the player feels of a blow with his wrench.
class TavrekKeyEvent : public Component {
public:
    void KeyEvent_WrenchHit();
};
