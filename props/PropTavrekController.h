#pragma once

#include "engine/Component.h"

class Animator;
class Body;
class PickableProp;

// The robot's pilot as a prop. Whoever makes him says how he got there; sooner or later he walks back to the boss.
class PropTavrekController : public Component {
public:
    float MoveSpd = 5;
    float MoveTargetReachDistance = 0.6f;

    void OnPartDestroyStart();   // jumps out of the cockpit, and is the player's to take for a while
    void OnPlayerThrowStart();   // has been thrown
    void OnHoldTimeEndStart();   // has had enough of being carried

    void MoveToPosition(const Vec3& target);   // only within the arena
    const Vec3& TargetPosition() const { return targetPosition; }

    void OnCreate() override;
    void OnUpdate() override;

private:
    void EscapePlayer();
    Routine WaitForPlayer();
    Routine GetUp();
    Routine FollowBoss();

    Ref<PickableProp> prop;
    Ref<Animator> animator;
    Ref<Body> body;
    Vec3 targetPosition{0};
    bool isWalking = false;
};
