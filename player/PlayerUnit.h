#pragma once

#include "units/UnitBase.h"

class Animator;
class Body;

// The fighter that the player moves. So far it walks.
class PlayerUnit : public UnitBase {
public:
    float speed = 5;        // units a second
    float turnSpeed = 900;  // degrees a second

    void OnStart() override;
    void OnUpdate() override;
    void OnStep() override;

private:
    Ref<Body> body;
    Ref<Animator> animator;
    Vec3 walk{0};
};
