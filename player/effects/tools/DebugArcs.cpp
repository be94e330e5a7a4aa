#include "player/effects/tools/DebugArcs.h"

#include "engine/effects/lines/DebugLines.h"
#include "engine/graphics/Camera.h"
#include "player/effects/tools/ParabolaDrawer.h"

REGISTER_COMPONENT(Parabola) {
    Field("gravity", &Parabola::gravity);
    Field("length", &Parabola::maxLength);
}
REGISTER_COMPONENT(PhysicalPath) {
    Field("gravityScale", &PhysicalPath::GravityScale);
    Field("seconds", &PhysicalPath::PreDrawTime);
    Field("velocity", &PhysicalPath::MoveVec);
}

static void DrawDashes(const std::vector<Vec3>& points, Ref<Camera> only) {
    for (size_t i = 1; i < points.size(); i += 2) DebugLines::Add(points[i - 1], points[i], White, only);
}

std::vector<Vec3> Parabola::Points() const {
    constexpr float StepLength = 0.2f;
    std::vector<Vec3> points{Position()};
    Vec3 step = object->Forward() * StepLength;
    for (float length = 0; length < maxLength; length += Length(step)) {
        step.y -= gravity * 0.1f;
        points.push_back(points.back() + step);
    }
    return points;
}

void Parabola::OnDrawHelpers() { DrawDashes(Points(), nullptr); }

void PhysicalPath::OnDrawHelpers() {
    if (Ref<Camera> camera = Camera::Main()) {
        DrawDashes(ParabolaDrawer::Sample(*object, MoveVec, GravityScale, PreDrawTime), camera);
    }
}
