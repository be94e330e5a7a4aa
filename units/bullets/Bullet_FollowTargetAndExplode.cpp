/*
 * Starts the homing clock anew at each reset, so that every flight reads followCurve from its
 * beginning.
 */
#include "units/bullets/Bullet_FollowTargetAndExplode.h"

REGISTER_COMPONENT(Bullet_FollowTargetAndExplode) {
    Field("followCurve", &Bullet_FollowTargetAndExplode::followCurve);
}

void Bullet_FollowTargetAndExplode::OnSetDefaultData() {
    Bullet_FireBall::OnSetDefaultData();
    homing.Restart();
}
