#pragma once

#include "engine/physics/core/Space.h"

#include <BulletCollision/CollisionShapes/btCollisionShape.h>
#include <LinearMath/btTransform.h>

#include <memory>

namespace Physics {

inline btVector3 ToBullet(const Vec3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quat& q) { return {q.x, q.y, q.z, q.w}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quat FromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

// A collider's shape as Bullet needs it; its user index is the place in the Space.
std::unique_ptr<btCollisionShape> MakeBulletShape(const Record& record, int place);
// Where that shape is in the world.
btTransform PoseOf(const Record& record);

}   // namespace Physics
