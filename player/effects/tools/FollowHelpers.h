// Effects that keep to something without being its child.
#pragma once

#include "engine/Component.h"

// Leaves its parent, and has the pose of its target for as long as that exists.
class KeepWithTarget : public Component {
public:
    Ref<SceneObject> Target;

    void OnCreate() override { object->SetParent(nullptr); }
    void OnUpdate() override;
};

// Follows softly at an offset. With a lock target it stays behind whom it follows and looks past him at that.
class FollowTarget : public Component {
public:
    Ref<SceneObject> TargetTransform;   // the player unless set
    Ref<SceneObject> LockTarget;
    Vec3 Offset{0};
    Vec3 OriginEuler{0};                      // without a lock target
    float Smoothing = 1, TurnSmoothing = 1;   // shares of the way in a second
    bool StaysOnGround = false;

    void OnStart() override;
    void OnStep() override;

private:
    void Approach(Vec3 goal);
};

class SetTransformUpWithWorldUp : public Component {
public:
    void OnEnable() override { object->SetUp(Up); }
};
