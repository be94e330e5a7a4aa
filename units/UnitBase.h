#pragma once

#include "engine/Component.h"

// Base of everything that fights.
class UnitBase : public Component {
public:
    virtual float HpMax() const { return 0; }
};
