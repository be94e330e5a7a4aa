#pragma once

#include "engine/Component.h"

#include <functional>

// Turns a head, an arm or a turret toward a target, within limits. The UnitPartLookTargetController above it gives it
// the target and the time. It turns a node of its own: one that the animator moves would be put back.
class UnitPartLookTarget : public Component {
public:
    Vec3 SelfPivotOffset{0};   // from its place to where it aims from
    int UpdatePriority = 0;    // the highest aims first: a turret before its barrel
    Ref<SceneObject> Target;
    float Elevation = 0, Depression = 0;   // lowest and highest pitch; up is below 0
    float MinY = 0, MaxY = 0;              // and yaw
    float RoteSpd = 15;                    // degrees in a sixtieth of a second
    float RoteSpdScale = 1;
    std::function<void()> OnUpdateCallback;   // after each step
    bool IsPause = false;

    Vec3 RealPivotPos() const { return Position() + SelfPivotOffset; }
    void SetIn(Ref<SceneObject> tran) { Target = tran; }
    void AddRoteSpdScaleTimed(float addValue, float time);   // scaled seconds
    void Aim(float deltaTime);

    void OnEnable() override { RoteSpdScale = 1; }
    void OnDisable() override { RoteSpdScale = 1; }

private:
    Routine RunRoteSpdScale(float addValue, float time);
};
