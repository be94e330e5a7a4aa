#pragma once

#include "units/UnitBase.h"

// A thrown drill. It grows, bores into the ground in front of the player, hurts whoever is near, and stands in
// the way of all who walk until it is gone.
class DrillAttack : public UnitBase {
public:
    Ref<SceneObject> m_Root;   // that spins
    Ref<SceneObject> drillFx, groundFx;

    void OnStart() override;

private:
    void DoAttack();
    void Vanish();
};
