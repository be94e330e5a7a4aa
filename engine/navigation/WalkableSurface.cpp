#include "engine/navigation/WalkableSurface.h"

#include "engine/Scenes.h"
#include "engine/navigation/Agent.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

#include <algorithm>

REGISTER_COMPONENT(WalkableSurface) {
    Order(10);   // after the colliders that stand in the same scene
    Field("size", &WalkableSurface::size);
    Field("walkerRadius", &WalkableSurface::walkerRadius);
    Field("walkerHeight", &WalkableSurface::walkerHeight);
    Field("highestStep", &WalkableSurface::highestStep);
    Field("steepestSlope", &WalkableSurface::steepestSlope);
    Operation("Build", &WalkableSurface::Build);
}

static std::vector<WalkableSurface*> surfaces;

// What moves by itself is neither ground nor obstacle.
static bool StandsStill(const Collider& collider) {
    Ref<Body> body = collider.GetBody();
    bool isPushed = body && !body->isKinematic;
    return !collider.IsTrigger() && collider.IsEnabled() && !isPushed && !collider.object->GetAbove<Agent>();
}

// Notes what stands in the scene now. The work that it gives touches nothing of the scene.
WalkableSurface::MeshWork WalkableSurface::Survey() const {
    Bounds volume{Position(), size * 0.5f};
    std::vector<Vec3> corners;
    for (const Ref<Collider>& collider : Scenes::FindAll<Collider>()) {
        if (StandsStill(*collider)) collider->AppendTriangles(corners);
    }
    // The grid covers no more than what there is.
    Bounds ground;
    for (const Vec3& corner : corners) ground.Include(corner);
    Vec3 low = glm::max(volume.Min(), ground.Min()), high = glm::min(volume.Max(), ground.Max());

    bool isEmpty = corners.empty() || low.x >= high.x || low.y > high.y || low.z >= high.z;
    WalkerSize walker{walkerRadius, walkerHeight, highestStep, steepestSlope};
    return [=, corners = std::move(corners)] {
        return isEmpty ? nullptr : NavigationMesh::Build(corners, low, high, walker);
    };
}

void WalkableSurface::Use(std::shared_ptr<NavigationMesh> built) {
    if (mesh) mesh->isOutdated = true;
    mesh = std::move(built);
}

void WalkableSurface::Build() {
    StopAllRoutines();
    Use(Survey()());
}

void WalkableSurface::BuildSoon() {
    StopAllRoutines();
    StartRoutine(BuildInBackground());
}

Routine WalkableSurface::BuildInBackground() {
    MeshWork work = Survey();
    Use(co_await InBackground(work));
}

void WalkableSurface::BuildAllSoon() {
    for (const Ref<WalkableSurface>& surface : Scenes::FindAll<WalkableSurface>()) surface->BuildSoon();
}

void WalkableSurface::BuildAll() {
    for (const Ref<WalkableSurface>& surface : Scenes::FindAll<WalkableSurface>()) surface->Build();
}

void WalkableSurface::OnCreate() {
    surfaces.push_back(this);
    Build();
}

void WalkableSurface::OnDestroy() { std::erase(surfaces, this); }

void WalkableSurface::OnEnable() {
    if (mesh) mesh->isOutdated = false;
}

void WalkableSurface::OnDisable() {
    if (mesh) mesh->isOutdated = true;
}

std::shared_ptr<NavigationMesh> WalkableSurface::MeshAt(const Vec3& point) {
    std::shared_ptr<NavigationMesh> nearest;
    float shortest = INFINITY;
    for (WalkableSurface* surface : surfaces) {
        if (!surface->mesh || surface->mesh->isOutdated) continue;
        NavigationMesh::Place place = surface->mesh->FindNearest(point);
        float distance = Distance(place.point, point);
        if (!place || distance >= shortest) continue;
        nearest = surface->mesh;
        shortest = distance;
    }
    return nearest;
}
