/*
 * Works out directions, angles, rotations and float-to-int conversions, with guards where rounding
 * or a zero length would give not-a-number. The float TurnToward asks AngleBetween for the short
 * way, which in turn rests on WrapAngle. ToEuler undoes the order in which FromEuler multiplies,
 * so the two must change together.
 */
#include "engine/Math.h"

#include <algorithm>
#include <limits>

Vec3 Normalized(const Vec3& v) {
    float length = Length(v);
    return length > 1e-12f ? v / length : Zero;
}

float Angle(const Vec3& a, const Vec3& b) {
    float lengths = Length(a) * Length(b);
    if (lengths <= 1e-12f) return 0;
    return std::acos(Clamp(Dot(a, b) / lengths, -1, 1)) * RadToDeg;
}

float SignedAngle(const Vec3& a, const Vec3& b, const Vec3& axis) {
    float angle = Angle(a, b);
    return Dot(Cross(a, b), axis) < 0 ? -angle : angle;
}

float MoveToward(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + (to > from ? step : -step);
}

Vec3 MoveToward(const Vec3& from, const Vec3& to, float step) {
    float distance = Distance(from, to);
    return distance <= step ? to : from + (to - from) * (step / distance);
}

float TurnToward(float from, float to, float step) {
    // From 350 to 10 with step 5: the short way is 20, the goal 370, the result 355. Nothing wraps
    // the result, so it may leave 0..360.
    return MoveToward(from, from + AngleBetween(from, to), step);
}

float WrapAngle(float degrees) {
    float angle = std::fmod(degrees, 360.0f);
    if (angle < 0) angle += 360.0f;
    // A tiny negative angle plus 360 rounds to exactly 360, which has to read as 0.
    return angle >= 360.0f ? 0.0f : angle;
}

float AngleBetween(float from, float to) {
    float angle = WrapAngle(to - from);
    return angle > 180.0f ? angle - 360.0f : angle;
}

Quat FromEuler(const Vec3& degrees) {
    return AngleAxis(degrees.y, Up) * AngleAxis(degrees.x, Right) * AngleAxis(degrees.z, Forward);
}

Vec3 ToEuler(const Quat& q) {
    Vec3 forward = q * Forward;
    float pitch = std::asin(Clamp(-forward.y, -1, 1)) * RadToDeg;
    // Looking straight up or down, yaw and roll turn about the same axis: all of it counts as yaw.
    if (std::abs(forward.y) > 0.99999f) {
        Vec3 right = q * Right;
        return {WrapAngle(pitch), WrapAngle(std::atan2(-right.z, right.x) * RadToDeg), 0};
    }
    float yaw = std::atan2(forward.x, forward.z) * RadToDeg;
    // With yaw and pitch taken off, only roll is left, and it shows in where Right points.
    Quat rest = glm::conjugate(FromEuler({pitch, yaw, 0})) * q;
    Vec3 right = rest * Right;
    return {WrapAngle(pitch), WrapAngle(yaw), WrapAngle(std::atan2(right.y, right.x) * RadToDeg)};
}

Quat LookRotation(const Vec3& forward, const Vec3& up) {
    Vec3 z = Normalized(forward);
    if (z == Zero) return NoRotation;
    Vec3 x = Normalized(Cross(up, z));
    // `up` is zero or parallel to the view, so another axis stands in: Forward for a steep view,
    // Up otherwise.
    if (x == Zero) x = Normalized(Cross(std::abs(z.y) > 0.9f ? Forward : Up, z));
    return glm::normalize(glm::quat_cast(glm::mat3(x, Cross(z, x), z)));
}

Quat AngleAxis(float degrees, const Vec3& axis) {
    return glm::angleAxis(degrees * DegToRad, Normalized(axis));
}

Quat Slerp(const Quat& a, const Quat& b, float t) { return glm::slerp(a, b, Clamp01(t)); }

Quat Nlerp(const Quat& a, const Quat& b, float t) {
    // q and -q are the same rotation; the flip keeps the blend on the short way.
    Quat target = glm::dot(a, b) < 0 ? -b : b;
    return glm::normalize(a * (1 - Clamp01(t)) + target * Clamp01(t));
}

Quat TurnToward(const Quat& from, const Quat& to, float degrees) {
    float cosine = std::min(1.0f, std::abs(glm::dot(from, to)));
    float angle = 2.0f * std::acos(cosine) * RadToDeg;
    // Two rotations 90 degrees apart with 30 allowed give Slerp a third. Equal ones return early,
    // before a division by zero.
    return angle <= degrees ? to : Slerp(from, to, degrees / angle);
}

static int Saturate(float v) {
    if (std::isnan(v)) return 0;
    // Casting a float outside the range of int is undefined. 2147483648 is the first float too
    // large, while -2147483648 still fits, hence >= here and < below.
    if (v >= 2147483648.0f) return std::numeric_limits<int>::max();
    if (v < -2147483648.0f) return std::numeric_limits<int>::min();
    return static_cast<int>(v);
}

int Truncate(float v) { return Saturate(v); }
int Ceiling(float v) { return Saturate(std::ceil(v)); }
int RoundHalfToEven(float v) { return Saturate(std::nearbyint(v)); }
