#pragma once

#include "engine/Component.h"
#include "engine/graphics/Bounds.h"

class Body;
namespace Physics {
struct Convex;
class Space;
class TriangleMesh;
}   // namespace Physics

// How a surface takes part when two bodies touch. The greater bounciness counts. Friction works only between
// two surfaces that both have some: what walks by its velocity should have none, or it sticks to the walls
// that it runs against in the air.
struct PhysicsMaterial {
    float friction = 0.6f;
    float bounciness = 0;   // 1 keeps all speed
};

// A shape that meets others: a BoxCollider, SphereCollider, CapsuleCollider or MeshCollider. It is a part of
// the Body on its object or above it. Without one it stands still or is moved by whoever moves its object.
//
// Solid ones stop bodies and report to OnContact. Triggers stop nothing; OnTriggerEnter, Stay and Exit tell
// both sides of every pair with a trigger in it, however fast the two pass each other. Only what is put more
// than about a dozen units away within one frame meets nobody on the way. What was switched off forgets its
// contacts without a word, and meets everything anew when it is on again.
class Collider : public Component {
public:
    PhysicsMaterial material;

    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool value);
    // Absent for scenery and other things without one.
    Ref<Body> GetBody() const;

    Bounds WorldBounds() const;
    // The point of the collider nearest to `point`, which is `point` itself inside.
    Vec3 ClosestPoint(const Vec3& point) const;
    // Its surface as triangles in the world, for walkable surfaces. The corners go against the clock as seen
    // from outside, as in meshes.
    virtual void AppendTriangles(std::vector<Vec3>& corners) const = 0;

    void OnEnable() override;
    void OnDisable() override;

protected:
    // To be called after each change of the shape.
    void Reshape();
    // Puts triangles that lie around the object into the world.
    void AppendPlaced(const std::vector<Vec3>& local, std::vector<Vec3>& corners) const;

private:
    friend class Physics::Space;
    // Around the own object.
    virtual Physics::Convex LocalShape() const = 0;
    // What it is made of when it is not one convex shape.
    virtual const Physics::TriangleMesh* Triangles() const { return nullptr; }
    // Only the smallest shape without dents around these triangles counts.
    virtual bool IsHull() const { return isTrigger; }

    int place = -1;   // in Physics::Space, while switched on
    bool isTrigger = false;
};
