#include "engine/animation/authoring/Limb.h"

#include "engine/Type.h"

REGISTER_RECORD(Limb) {
    Field("nodes", &Limb::nodes);
    Field("on", &Limb::on);
    Field("bend", &Limb::bend);
}

void Limb::Reach(const Vec3& point, Quat& upper, Quat& lower) const {
    float distance = Clamp(Length(point), 0.05f, 1);
    Vec3 way = Length(point) > 0 ? Normalized(point) : -Up;
    // The joint lies beside the straight way, on the side to which the limb bends.
    Vec3 side = bend - way * Dot(bend, way);
    if (Length(side) < 1e-3f) side = Cross(Right, way);
    side = Normalized(side);
    float angle = std::acos(distance);
    Vec3 along = way * std::cos(angle) + side * std::sin(angle);
    // Knees point forward and close backward, elbows the other way round: their fronts are opposite.
    bool isKnee = bend.z >= 0;
    Vec3 front = side * std::cos(angle) - way * std::sin(angle);
    if (!isKnee) front = -front;
    Vec3 up = -along;
    upper = glm::normalize(glm::quat_cast(glm::mat3(Cross(up, front), up, front)));
    lower = AngleAxis(2 * angle * RadToDeg * (isKnee ? 1.0f : -1.0f), Right);
}
