#pragma once

#include "engine/Component.h"

// What lies below its object shows only inside its rectangle, which may have round corners; a large
// radius makes a circle.
class Mask : public Component {
public:
    float radius = 0;
};
