#include "engine/physics/core/BulletShape.h"

#include "engine/physics/core/TriangleMesh.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btCapsuleShape.h>
#include <BulletCollision/CollisionShapes/btConvexHullShape.h>
#include <BulletCollision/CollisionShapes/btScaledBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>

#include <algorithm>

namespace Physics {
namespace {

// The axes of a mesh carry the scale of its object, which Bullet wants apart.
void Split(const glm::mat3& axes, glm::mat3& turn, Vec3& scale) {
    turn = axes;
    for (int i = 0; i < 3; ++i) {
        scale[i] = std::max(Length(axes[i]), 1e-6f);
        turn[i] /= scale[i];
    }
    if (glm::determinant(turn) >= 0) return;
    turn[0] = -turn[0];
    scale.x = -scale.x;
}

std::unique_ptr<btCollisionShape> MakeHull(const Convex& shape, const Vec3& scale) {
    auto hull = std::make_unique<btConvexHullShape>();
    for (int i = 0; i < shape.count; ++i) hull->addPoint(ToBullet(shape.points[i] * scale), false);
    hull->recalcLocalAabb();
    hull->setMargin(0.005f);   // lies around the points
    return hull;
}

}   // namespace

std::unique_ptr<btCollisionShape> MakeBulletShape(const Record& record, int place) {
    const Convex& shape = record.shape;
    std::unique_ptr<btCollisionShape> made;
    if (shape.points) {
        glm::mat3 turn;
        Vec3 scale;
        Split(shape.axes, turn, scale);
        if (record.mesh) {
            made =
                std::make_unique<btScaledBvhTriangleMeshShape>(&record.mesh->BulletShape(), ToBullet(scale));
        } else {
            made = MakeHull(shape, scale);
        }
    } else if (shape.radius > 0 && shape.half == Zero) {
        made = std::make_unique<btSphereShape>(shape.radius);
    } else if (shape.radius > 0) {
        made = std::make_unique<btCapsuleShape>(shape.radius, shape.half.y * 2);
    } else {
        made = std::make_unique<btBoxShape>(ToBullet(glm::max(shape.half, Vec3(1e-4f))));
    }
    made->setUserIndex(place);
    return made;
}

btTransform PoseOf(const Record& record) {
    glm::mat3 turn = record.shape.axes;
    Vec3 scale;
    if (record.shape.points) Split(record.shape.axes, turn, scale);
    return btTransform(ToBullet(glm::normalize(glm::quat_cast(turn))), ToBullet(record.shape.center));
}

}   // namespace Physics
