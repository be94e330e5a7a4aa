#include "bosses/boss6/Bullet_Boss6Marble.h"

#include "core/config/TagLayerConfig.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Bullet_Boss6Marble) {
    Field("upSpeed", &Bullet_Boss6Marble::verticalVelocity);
    Field("groundSpeed", &Bullet_Boss6Marble::horizontalVelocity);
    Field("birthSound", &Bullet_Boss6Marble::spawnAudio);
    Field("hitSound", &Bullet_Boss6Marble::hitAudio);
}

void Bullet_Boss6Marble::OnEnable() {
    BouncingBullet::OnEnable();
    Sound::Post(spawnAudio, object);
}

// Like every shot it faces the way it goes, also after a bounce.
void Bullet_Boss6Marble::OnLateUpdate() {
    if (Vec3 way = Flat(SelfRig()->velocity); way != Zero) object->SetRotation(LookRotation(way));
}

Vec3 Bullet_Boss6Marble::LaunchVelocity() {
    return Up * verticalVelocity + Flat(MasterUnit->object->Forward()) * horizontalVelocity;
}

void Bullet_Boss6Marble::OnHitUnit(Ref<UnitBase> hitUnit) {
    Sound::Post(hitAudio, object);
    BouncingBullet::OnHitUnit(hitUnit);
}

void Bullet_Boss6Marble::OnHitObstacle(Ref<Collider> wall) {
    Sound::Post(hitAudio, object);
    if (TagLayerConfig::IsLayer(wall->object, TagLayerConfig::AirWallLayer)) CountWall();
}
