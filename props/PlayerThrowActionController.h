#pragma once

#include "engine/Component.h"

class ParabolaDrawer;
class UnitBase;

// Aims what the player throws: shows the arc and the place where it ends, which the stick moves. The player
// starts and ends it with PlayerThrowActionState; the skill that throws asks it for the way.
class PlayerThrowActionController : public Component {
public:
    float AimSpd = 10;        // units a real second
    Vec2 AimDisLimt{2, 16};   // nearest and farthest, over the ground
    Vec2 PowerLimit{2, 20};   // slowest and fastest launch
    float DefaultPower = 3;   // of the launch with which the aiming begins
    float gravityScale = 1;
    Ref<ParabolaDrawer> PathHandler;   // where the throw begins, pitched upward
    Ref<SceneObject> AimTarget;        // the mark on the ground
    Ref<SceneObject> groundFx;

    void StartThrowAction();
    void EndThorwAction();
    void AimAt(const Vec3& place);     // puts the mark on the ground there
    void OnReceiveInput(Vec2 input);   // moves the mark, each frame

    bool IsAimTargetType() const { return bool(AimTarget); }
    Vec3 GetThrowPower() const;    // the launch velocity, along the axes of GetRotation
    float GetThrowSpeed() const;   // over the ground
    Vec3 GetRotation() const;      // Euler angles
    Vec3 GetTargetPosition() const { return aimPosition; }

    void OnStart() override;
    void OnUpdate() override;

private:
    bool IsAiming() const;
    void MoveMark(const Vec2& onScreen);   // units
    void Show(bool isShown);

    Ref<UnitBase> player;
    Vec3 aimPosition{0};
};
