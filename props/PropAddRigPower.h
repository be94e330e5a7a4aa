#pragma once

#include "engine/Component.h"

class Collider;

// Throws its object up and a little aside when it starts: out of a bin, an ad board, a spectator's hands.
class PropAddRigPower : public Component {
public:
    float Power = 100;                     // upward, units a second
    float RandomPowerPositionRadius = 1;   // how far off the middle it is pushed, which makes it spin
    float randomDirPower = 0;              // over the ground, units a second
    bool isFixToCenter = true;             // far out it flies toward the middle of the arena

    // Before it starts.
    void SetPower(float power, float randomDirPower, bool isFixToCenter);

    void OnCreate() override;
    void OnStart() override;

private:
    Vec3 PushAside() const;
    Routine PassThroughOthers();

    std::vector<Ref<Collider>> collidersList;   // the solid ones
};
