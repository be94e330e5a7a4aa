#include "devtools/fighter/DangerSight.h"

#include "engine/Scenes.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/models/MeshRenderer.h"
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
    static const Color warning = Color::Named("warning"), danger = Color::Named("danger");
    auto isLike = [&](const Color& other) {
        return std::abs(color.r - other.r) + std::abs(color.g - other.g) + std::abs(color.b - other.b) < 0.2f;
    };
    return isLike(warning) || isLike(danger);
}

bool LiesOnGround(const Bounds& bounds) {
    return bounds.Max().y < HighestMark && bounds.extent.y < 0.15f &&
           std::max(bounds.extent.x, bounds.extent.z) * 2 > SmallestMark;
}

GroundShape Circle(const Vec3& center, float radius) {
    std::vector<Vec3> points;
    for (float angle = 0; angle < 360; angle += 30)
        points.push_back(center + AngleAxis(angle, Up) * Forward * radius);
    return GroundShape(std::move(points));
}

// What is drawn in several layers is seen as one mark.
void AddMark(std::vector<Danger>& dangers, Ref<Referable> source, GroundShape place) {
    Vec3 middle = place.Middle();
    bool isKnown = std::ranges::any_of(
        dangers, [&](const Danger& other) { return Distance(other.place.Middle(), middle) < 0.3f; });
    if (!isKnown) dangers.push_back({source, std::move(place)});
}

void SeeMarks(std::vector<Danger>& dangers) {
    for (const Ref<MeshRenderer>& renderer : Scenes::FindAll<MeshRenderer>()) {
        if (!renderer->IsEnabled() || !IsColorOfDanger(renderer->GetColor())) continue;
        if (!LiesOnGround(renderer->WorldBounds())) continue;
        std::vector<Vec3> points;
        Mat4 matrix = renderer->MeshMatrix();
        for (const Mesh::Vertex& vertex : renderer->GetMesh()->Vertices()) {
            points.push_back(Vec3(matrix * Vec4(vertex.position, 1)));
        }
        AddMark(dangers, renderer, GroundShape(std::move(points)));
    }
    for (const Ref<ParticleSystem>& system : Scenes::FindAll<ParticleSystem>()) {
        if (system->facing != ParticleFacing::Ground || system->Particles().empty()) continue;
        const Particle& first = system->Particles().front();
        Vec3 place = system->local ? system->object->ToWorld(first.position) : first.position;
        float size = first.size * system->object->Scale().x;
        if (!IsColorOfDanger(first.color) || place.y > HighestMark || size < SmallestMark) continue;
        AddMark(dangers, system, Circle(place, size / 2));
    }
}

void SeeBlows(const UnitBase& own, std::vector<Danger>& dangers) {
    for (const Ref<AtkHelperObj>& blow : Scenes::FindAll<AtkHelperObj>()) {
        Ref<UnitBase> master = blow->MasterUnit();
        if (!master || !master->IsEnemyToForce(own.UnitForce) || !blow->IsSelecting()) continue;
        dangers.push_back({blow, GroundShape(GroundShape::PointsOf(*blow->object))});
    }
}

// The way that a shot will take next.
void SeeShots(const UnitBase& own, std::vector<Danger>& dangers) {
    constexpr float Ahead = 0.5f, HalfWidth = 0.7f;   // seconds; units
    if (!BulletManager::instance) return;
    for (const Ref<BulletBase>& bullet : BulletManager::instance->RunningBulletList) {
        if (!bullet || bullet->State != BulletBase::BulletState::Stand || !bullet->MasterUnit) continue;
        if (!bullet->MasterUnit->IsEnemyToForce(own.UnitForce)) continue;
        Vec3 way = Normalized(Flat(bullet->object->Forward()));
        Vec3 side = Vec3(way.z, 0, -way.x) * HalfWidth;
        Vec3 from = bullet->Position(), to = from + way * bullet->Speed() * Ahead;
        dangers.push_back({bullet, GroundShape({from - side, from + side, to + side, to - side})});
    }
}

}   // namespace

std::vector<Danger> SeeDangers() {
    std::vector<Danger> dangers;
    Ref<PlayerUnit> own = PlayerUnit::Current();
    if (!own) return dangers;
    SeeMarks(dangers);
    SeeBlows(*own, dangers);
    SeeShots(*own, dangers);
    return dangers;
}
