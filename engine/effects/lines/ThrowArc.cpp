/*
 * Draws the path of a throw as dashes that run along it. AddTo cuts the shown seconds into short
 * bands, and WorldBounds samples the same path for the test against the view; both take their
 * points from Place.
 */
#include "engine/effects/lines/ThrowArc.h"

#include <algorithm>

REGISTER_COMPONENT(ThrowArc) {
    Field("velocity", &ThrowArc::velocity);
    Field("gravityScale", &ThrowArc::gravityScale);
    Field("seconds", &ThrowArc::seconds);
    Field("dash", &ThrowArc::dash);
}

// Thrown straight up at 5 with a gravityScale of 1, a body is 2.5 - 1.23 = 1.27 units up after
// half a second.
Vec3 ThrowArc::Place(const Vec3& start, const Vec3& velocity, float gravityScale, float t) {
    return start + velocity * t + Vec3(0, -9.81f * gravityScale, 0) * (0.5f * t * t);
}

Bounds ThrowArc::WorldBounds() const {
    Bounds bounds;
    Vec3 thrown = object->Rotation() * velocity;
    for (int i = 0; i <= 8; ++i) {
        bounds.Include(Place(Position(), thrown, gravityScale, seconds * static_cast<float>(i) / 8));
    }
    bounds.extent += std::max(width, endWidth) + 0.2f;
    return bounds;
}

void ThrowArc::AddTo(RibbonBatch& batch) const {
    static std::vector<RibbonBatch::Point> band;
    constexpr int steps = 3;   // of a dash
    Vec3 thrown = object->Rotation() * velocity;
    // A gap of 0 would keep the loop below from ever moving on.
    float gap = std::max(dash, 0.01f);
    // Real time: they run on while an aiming player has slowed the game down.
    float first = static_cast<float>(std::fmod(Time::Real() * 0.25, gap)) - gap;
    for (float start = first; start < seconds; start += gap) {
        band.clear();
        for (int i = 0; i <= steps; ++i) {
            // A dash fills 0.6 of its gap. The first may begin before 0, so it is cut at both ends
            // and grows out of the start.
            float t = Clamp(start + gap * 0.6f * static_cast<float>(i) / steps, 0, seconds);
            float part = seconds > 0 ? t / seconds : 0;
            band.push_back({Place(Position(), thrown, gravityScale, t), WidthAt(part), ColorAt(part), Zero});
        }
        batch.Add(band, glow);
    }
}
