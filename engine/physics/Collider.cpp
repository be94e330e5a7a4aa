#include "engine/physics/Collider.h"

#include "engine/physics/Body.h"
#include "engine/physics/core/Feel.h"

REGISTER_RECORD(PhysicsMaterial) {
    Field("friction", &PhysicsMaterial::friction);
    Field("bounciness", &PhysicsMaterial::bounciness);
}

REGISTER_COMPONENT(Collider) {
    Field("material", &Collider::material);
    Property("isTrigger", &Collider::IsTrigger, &Collider::SetTrigger);
}

void Collider::OnEnable() { Physics::space.Add(*this); }

void Collider::OnDisable() {
    if (place >= 0) Physics::space.Remove(*this);
}

void Collider::SetTrigger(bool value) {
    if (isTrigger == value) return;
    isTrigger = value;
    Reshape();
}

void Collider::Reshape() {
    if (place >= 0) Physics::space.Reshape(*this);
}

void Collider::AppendPlaced(const std::vector<Vec3>& local, std::vector<Vec3>& corners) const {
    // In a mirror the clock runs the other way.
    bool isMirrored = glm::determinant(glm::mat3(object->Matrix())) < 0;
    for (size_t i = 0; i + 2 < local.size(); i += 3) {
        for (size_t j : {i, i + (isMirrored ? 2 : 1), i + (isMirrored ? 1 : 2)}) {
            corners.push_back(object->ToWorld(local[j]));
        }
    }
}

Ref<Body> Collider::GetBody() const { return object->GetAbove<Body>(); }

Bounds Collider::WorldBounds() const { return Physics::Space::ShapeOf(*this).WorldBounds(); }

Vec3 Collider::ClosestPoint(const Vec3& point) const {
    Physics::Convex target;
    target.center = point;
    Physics::Meeting meeting = Physics::Between(target, Physics::Space::RecordOf(*this));
    return meeting.distance <= 0 ? point : meeting.point;
}
