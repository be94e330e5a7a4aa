#pragma once

#include "engine/physics/Collider.h"

#include <memory>
#include <string>

// The exact shape of a mesh, for scenery and kinematic bodies. Triggers and bodies that are moved by forces
// take the smallest shape without dents around it, as does a convex one. Two exact ones don't meet each other.
// An exact one is a shell: who is fast enough gets inside.
//
// "MeshCollider": { "mesh": "Ramp", "convex": true }
class MeshCollider : public Collider {
public:
    MeshCollider();
    ~MeshCollider() override;

    const std::string& MeshName() const { return meshName; }
    void SetMesh(const std::string& name);
    // Three corners for each triangle, against the clock as seen from the front.
    void SetTriangles(std::vector<Vec3> corners);
    // Empty for a mesh with a name.
    std::vector<Vec3> OwnTriangles() const;
    bool IsConvex() const { return isConvex; }
    void SetConvex(bool value);

    void AppendTriangles(std::vector<Vec3>& corners) const override;

private:
    Physics::Convex LocalShape() const override;
    const Physics::TriangleMesh* Triangles() const override { return mesh.get(); }
    bool IsHull() const override { return isConvex || IsTrigger(); }

    std::string meshName;
    std::shared_ptr<const Physics::TriangleMesh> mesh;
    bool isConvex = false;
};
