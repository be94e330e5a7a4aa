#include "engine/physics/MeshCollider.h"

#include "engine/graphics/meshes/Meshes.h"
#include "engine/physics/core/Convex.h"
#include "engine/physics/core/TriangleMesh.h"

#include <map>

REGISTER_COMPONENT(MeshCollider) {
    Property("mesh", &MeshCollider::MeshName, &MeshCollider::SetMesh);
    Property("triangles", &MeshCollider::OwnTriangles, &MeshCollider::SetTriangles);
    Property("convex", &MeshCollider::IsConvex, &MeshCollider::SetConvex);
}

MeshCollider::MeshCollider() = default;
MeshCollider::~MeshCollider() = default;

// Colliders with the same mesh share its triangles.
static std::shared_ptr<const Physics::TriangleMesh> TrianglesOf(const std::string& name) {
    static std::map<std::string, std::weak_ptr<const Physics::TriangleMesh>> known;
    std::weak_ptr<const Physics::TriangleMesh>& place = known[name];
    if (auto present = place.lock()) return present;
    MeshPointer mesh = Meshes::Find(name);
    std::vector<Vec3> corners;
    for (uint32_t index : mesh->Indices()) corners.push_back(mesh->Vertices()[index].position);
    auto made = std::make_shared<const Physics::TriangleMesh>(std::move(corners));
    place = made;
    return made;
}

void MeshCollider::SetMesh(const std::string& name) {
    meshName = name;
    mesh = name.empty() ? nullptr : TrianglesOf(name);
    Reshape();
}

void MeshCollider::SetTriangles(std::vector<Vec3> corners) {
    if (corners.empty()) return;
    meshName.clear();
    mesh = std::make_shared<const Physics::TriangleMesh>(std::move(corners));
    Reshape();
}

std::vector<Vec3> MeshCollider::OwnTriangles() const {
    return mesh && meshName.empty() ? mesh->Corners() : std::vector<Vec3>();
}

void MeshCollider::SetConvex(bool value) {
    isConvex = value;
    Reshape();
}

// Without a mesh, a point.
Physics::Convex MeshCollider::LocalShape() const { return {}; }

void MeshCollider::AppendTriangles(std::vector<Vec3>& corners) const {
    if (mesh) AppendPlaced(mesh->Corners(), corners);
}
