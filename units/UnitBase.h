#pragma once

#include "engine/Component.h"
#include "units/BaseCountState.h"

// Base of everything that fights.
class UnitBase : public Component {
public:
    BaseCountState InvincibleState;    // takes no hits
    BaseCountState WaitReBirthState;   // its death waits for a second life

    virtual float HpMax() const { return 0; }
    virtual void SetDead() {}
};
