#pragma once

#include "engine/Component.h"

class Animator;
class Body;
class YardBlade;

// The fighter of the training yard: runs, jumps, dashes and strikes as the player says.
class YardFighter : public Component {
public:
    float speed = 8;   // units a second
    float jumpSpeed = 11;
    float dashSpeed = 24;
    float dashTime = 0.22f;   // scaled seconds
    float turnSpeed = 900;    // degrees a second

    void OnStart() override;
    void OnUpdate() override;
    void OnStep() override;

private:
    bool IsOnGround() const;
    Vec3 WantedDirection() const;   // on the ground, as the camera sees it
    Routine Dash(Vec3 direction);

    Ref<Body> body;
    Ref<Animator> animator;
    Ref<YardBlade> blade;
    Vec3 walk{0};
    bool isDashing = false;
    bool wasOnGround = true;
};
