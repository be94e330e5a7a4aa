/*
 * Shows an effect on the wall or ground that a bullet has met, found by casting rays around its
 * place, and turns it to the surface's normal.
 */
#include "units/bullets/BulletSurface.h"

#include "core/config/TagLayerConfig.h"
#include "engine/physics/Physics.h"
#include "player/effects/EffectFactory.h"
#include "units/bullets/BulletBase.h"

static bool IsSurface(const RayHit& hit) {
    Ref<SceneObject> object = hit.collider->object;
    bool isSolid = object->Tag() == TagLayerConfig::ObstacleTag || object->Tag() == TagLayerConfig::GroundTag;
    return isSolid && !TagLayerConfig::IsLayer(object, TagLayerConfig::AirWallLayer);
}

void ShowSurfaceEffect(const BulletBase& bullet, const std::string& effect, LayerMask layers,
                       bool looksDown) {
    if (effect.empty()) return;
    Vec3 place = bullet.Position(), forward = bullet.object->Forward();
    float step = bullet.GetLastStepMoveDistance();
    // The bullet may already be inside the wall, so the ray starts one step behind it and ends one
    // step ahead: a step of 0.4 gives a ray of 0.8.
    std::vector<RayHit> hits = Physics::RaycastAll(place - forward * step, forward, 2 * step, layers);
    // Looks down only when the first cast met nothing at all; a hit that is no surface already
    // prevents it.
    if (hits.empty() && looksDown) hits = Physics::RaycastAll(place, -Up, Physics::Endless, layers);
    for (const RayHit& hit : hits) {
        // Air walls and things that aren't solid are passed over, and the first surface in the
        // list ends the search.
        if (!IsSurface(hit)) continue;
        if (Ref<EffectBase> made = EffectFactory::CreateEffect(effect)) {
            made->object->SetPosition(hit.point);
            made->object->SetUp(hit.normal);
        }
        return;
    }
}
