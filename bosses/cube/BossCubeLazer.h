#pragma once

#include "bosses/UnitCore.h"

class Collider;

// One leg of the cube boss's laser. It grows to the next wall and sends the next leg off from there, until the
// first one is killed.
class BossCubeLazer : public UnitCore {
public:
    Ref<SceneObject> m_OffsetTrans;   // the beam; its scale along z is its length
    Ref<SceneObject> way, nextWay;    // strips on the ground: where it will grow, and where the next leg will
    float m_EnlargePerFrame = 100;    // units a second

    static Ref<BossCubeLazer> Fire(const Vec3& place, const Vec3& direction, int attack);

    void DeadAction() override;
    void OnStart() override;

private:
    Routine Launch();
    static Ref<Collider> GetWallCollider(const Vec3& startPos, const Vec3& dir);   // none without a wall

    Ref<BossCubeLazer> m_ReflectionLazer;
};
