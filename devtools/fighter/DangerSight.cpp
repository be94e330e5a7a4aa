#include "devtools/fighter/DangerSight.h"

#include "engine/Scenes.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/BoxCollider.h"
#include "player/PlayerUnit.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/BulletManager.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/selectors/UnitSelector.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float SmallestMark = 1;     // units across
constexpr float HighestMark = 0.6f;   // above the ground

bool IsColorOfDanger(const Color& color) {
    auto isLike = [&](const char* name) {
        Color other;
        Color::Parse(name, other);
        return std::abs(color.r - other.r) + std::abs(color.g - other.g) +
                   std::abs(color.b - other.b) <
               0.2f;
    };
    return isLike("warning") || isLike("danger");
}

bool IsMark(const Bounds& bounds) {
    return bounds.Max().y < HighestMark && bounds.extent.y < 0.15f &&
           std::max(bounds.extent.x, bounds.extent.z) * 2 > SmallestMark;
}

DangerZone Around(Ref<Referable> source, const Vec3& center, float radius) {
    DangerZone zone{.source = source, .center = center};
    zone.halfWidth = zone.halfLength = radius;
    zone.isRound = true;
    return zone;
}

// A box of the size 1 that a matrix has put somewhere.
DangerZone Placed(Ref<Referable> source, const Mat4& matrix, const Vec3& size, const Vec3& center) {
    DangerZone zone{.source = source, .center = Vec3(matrix * Vec4(center, 1))};
    Vec3 right = Flat(Vec3(matrix[0])) * size.x, forward = Flat(Vec3(matrix[2])) * size.z;
    zone.right = Normalized(right);
    zone.forward = Normalized(forward);
    zone.halfWidth = Length(right) / 2;
    zone.halfLength = Length(forward) / 2;
    return zone;
}

void SeeMarks(std::vector<DangerZone>& zones) {
    for (const Ref<MeshRenderer>& renderer : Scenes::FindAll<MeshRenderer>()) {
        if (!renderer->IsEnabled() || !IsColorOfDanger(renderer->GetColor()) ||
            !IsMark(renderer->WorldBounds()))
            continue;
        const Bounds& own = renderer->GetMesh()->LocalBounds();
        DangerZone zone = Placed(renderer, renderer->MeshMatrix(), own.extent * 2.0f, own.center);
        zone.isRound = renderer->MeshName() != "box";
        zones.push_back(zone);
    }
    for (const Ref<ParticleSystem>& system : Scenes::FindAll<ParticleSystem>()) {
        if (system->facing != ParticleFacing::Ground || system->Particles().empty()) continue;
        const Particle& first = system->Particles().front();
        if (!IsColorOfDanger(first.color) || system->Position().y > HighestMark ||
            first.size < SmallestMark)
            continue;
        Vec3 place = system->local ? system->object->ToWorld(first.position) : first.position;
        zones.push_back(Around(system, place, first.size * system->object->Scale().x / 2));
    }
}

void SeeBlows(const UnitBase& own, std::vector<DangerZone>& zones) {
    for (const Ref<AtkHelperObj>& blow : Scenes::FindAll<AtkHelperObj>()) {
        Ref<UnitBase> master = blow->MasterUnit();
        if (!master || !master->IsEnemyToForce(own.UnitForce) || !blow->IsSelecting()) continue;
        for (const Ref<Collider>& collider : blow->Selector()->object->GetAllBelow<Collider>()) {
            if (auto* box = dynamic_cast<BoxCollider*>(collider.Get())) {
                zones.push_back(Placed(blow, box->object->Matrix(), box->Size(), box->Center()));
            } else {
                Bounds bounds = collider->WorldBounds();
                zones.push_back(
                    Around(blow, bounds.center, std::max(bounds.extent.x, bounds.extent.z)));
            }
        }
    }
}

// The way that a shot will take next.
void SeeShots(const UnitBase& own, std::vector<DangerZone>& zones) {
    constexpr float Ahead = 0.5f, HalfWidth = 0.7f;   // seconds; units
    if (!BulletManager::instance) return;
    for (const Ref<BulletBase>& bullet : BulletManager::instance->RunningBulletList) {
        if (!bullet || bullet->State != BulletBase::BulletState::Stand || !bullet->MasterUnit)
            continue;
        if (!bullet->MasterUnit->IsEnemyToForce(own.UnitForce)) continue;
        DangerZone zone{.source = bullet};
        zone.forward = Normalized(Flat(bullet->object->Forward()));
        zone.right = {zone.forward.z, 0, -zone.forward.x};
        zone.halfWidth = HalfWidth;
        zone.halfLength = bullet->Speed() * Ahead / 2;
        zone.center = bullet->Position() + zone.forward * zone.halfLength;
        zones.push_back(zone);
    }
}

}   // namespace

float DangerZone::Depth(const Vec3& point) const {
    Vec3 way = Flat(point - center);
    if (isRound) return halfWidth - Length(way);
    return std::min(halfWidth - std::abs(Dot(way, right)),
                    halfLength - std::abs(Dot(way, forward)));
}

std::vector<DangerZone> SeeDangers() {
    std::vector<DangerZone> zones;
    Ref<PlayerUnit> own = PlayerUnit::Current();
    if (!own) return zones;
    SeeMarks(zones);
    SeeBlows(*own, zones);
    SeeShots(*own, zones);
    return zones;
}
