#pragma once

#include "engine/Component.h"

// Shows the way of a throw from its object as a row of dots, one for each physics step.
class ParabolaDrawer : public Component {
public:
    float GravityScale = 1;
    float PreDrawTime = 1;        // seconds of the flight that are shown
    Vec3 MoveVelocity{0, 1, 0};   // at the launch, along the object's axes

    // From the start up to the first physics step at or after `seconds`.
    static std::vector<Vec3> Sample(const SceneObject& start, const Vec3& velocity, float gravityScale,
                                    float seconds);

    void UpdateEffectLine();
    void UpdateLine();   // without the dots
    void SetEffectsLinePosition();
    void DisplayEffectsLine(bool shouldDisplay);
    void UpdateToTargetTranPos(Ref<SceneObject> target, bool asChild = false);
    const std::vector<Vec3>& Points() const { return points; }
    Vec3 GetLastPoint() const;   // on the ground: the start, mirrored at the highest point

    void OnEnable() override { UpdateEffectLine(); }
    void OnUpdate() override { UpdateEffectLine(); }

private:
    std::vector<Vec3> points;
    std::vector<Ref<SceneObject>> dots;   // kept for the next throw
};
