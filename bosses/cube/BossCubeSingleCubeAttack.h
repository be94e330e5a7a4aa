#pragma once

#include "engine/Component.h"

class AtkActionController;
class MeshRenderer;

// One of the boss's cubes: whole or a ghost, with hit boxes of its own.
class BossCubeSingleCubeAttack : public Component {
public:
    Ref<MeshRenderer> solid, ghost;   // its two looks, each on a child
    Ref<SceneObject> aimMark;         // shows on the ground where the ghost will come down
    float m_FollowingTime = 0.2f;     // seconds for which it aims anew

    bool hasFinishedVirtualAttack = true;

    void Break();
    void Restore();
    void FallApart(const Vec3& centre);

    void DoVirtualAttack() { StartRoutine(VirtualAttack()); }
    void DoDimensionGateAttack();   // it vanishes when it hits
    void EndDimensionGateAttack();

    void OnStart() override;

private:
    Routine VirtualAttack();

    Ref<AtkActionController> attacks;
};
