#pragma once

#include "bosses/guns/GunBase.h"
#include "engine/SceneObject.h"

// Breaks off the bursts of all guns below the object, which would otherwise run to their end.
inline void CeaseFire(SceneObject& holder) {
    for (const Ref<GunBase>& gun : holder.GetAllBelow<GunBase>()) {
        gun->StopAllRoutines();
        if (gun->GunStartFxReActive) gun->GunStartFxReActive->SetActive(false);
        if (gun->IsFiring()) gun->AllBulletFireEnd();
        gun->StopFire();
    }
}
