#include "player/effects/tools/ParabolaDrawer.h"

#include "core/templates/PoolRepertory.h"
#include "engine/Log.h"
#include "engine/effects/lines/ThrowArc.h"

#include <algorithm>

REGISTER_COMPONENT(ParabolaDrawer) {
    Field("gravityScale", &ParabolaDrawer::GravityScale);
    Field("seconds", &ParabolaDrawer::PreDrawTime);
    Field("velocity", &ParabolaDrawer::MoveVelocity);
}

std::vector<Vec3> ParabolaDrawer::Sample(const SceneObject& start, const Vec3& velocity, float gravityScale,
                                         float seconds) {
    std::vector<Vec3> path{start.Position()};
    Vec3 launch = start.DirectionToWorld(velocity);
    for (float t = 0; !Time::HasCome(t, seconds);) {
        t += Time::StepLength;
        path.push_back(ThrowArc::Place(path.front(), launch, gravityScale, t));
    }
    return path;
}

void ParabolaDrawer::UpdateLine() { points = Sample(*object, MoveVelocity, GravityScale, PreDrawTime); }

void ParabolaDrawer::UpdateEffectLine() {
    UpdateLine();
    SetEffectsLinePosition();
}

void ParabolaDrawer::SetEffectsLinePosition() {
    Ref<Pool> pool = PoolRepertory::EffectPool();
    if (!pool) return;
    dots.resize(std::max(dots.size(), points.size()));
    for (size_t i = 0; i < points.size(); ++i) {
        if (!dots[i]) dots[i] = pool->Spawn("Palabola", points[i]);
        if (dots[i]) dots[i]->SetPosition(points[i]);
    }
}

void ParabolaDrawer::DisplayEffectsLine(bool shouldDisplay) {
    Log::Info("DisplayEffectsLine ", shouldDisplay ? "True" : "False");
    for (const Ref<SceneObject>& dot : dots) {
        if (dot) dot->SetActive(shouldDisplay);
    }
}

void ParabolaDrawer::UpdateToTargetTranPos(Ref<SceneObject> target, bool asChild) {
    object->SetPosition(target->Position());
    if (asChild) object->SetParent(target);
}

Vec3 ParabolaDrawer::GetLastPoint() const {
    if (points.empty()) return Flat(Position());
    Vec3 highest = *std::ranges::max_element(points, {}, [](const Vec3& point) { return point.y; });
    return Flat(2.0f * highest - points.front());
}
