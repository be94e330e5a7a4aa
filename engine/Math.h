// Vectors, rotations and the number rules of the game.
//
// The world is left-handed: y up, z forward, x right. Angles are degrees. Positive yaw turns forward
// toward right, positive pitch looks down; roll is applied first, then pitch, then yaw.
#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <cmath>
#include <cstdint>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

constexpr float Pi = 3.14159265358979f;
constexpr float TwoPi = 2.0f * Pi;
constexpr float DegToRad = Pi / 180.0f;
constexpr float RadToDeg = 180.0f / Pi;

constexpr Vec3 Zero{0, 0, 0};
constexpr Vec3 One{1, 1, 1};
constexpr Vec3 Up{0, 1, 0};
constexpr Vec3 Right{1, 0, 0};
constexpr Vec3 Forward{0, 0, 1};
constexpr Quat NoRotation{1, 0, 0, 0};

inline float Length(const Vec3& v) { return std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z); }
inline float Distance(const Vec3& a, const Vec3& b) { return Length(b - a); }
inline float Dot(const Vec3& a, const Vec3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 Cross(const Vec3& a, const Vec3& b) { return glm::cross(a, b); }
inline Vec3 Flat(const Vec3& v) { return {v.x, 0, v.z}; }

// The zero vector stays zero.
Vec3 Normalized(const Vec3& v);
// Degrees between two directions, 0 to 180.
float Angle(const Vec3& a, const Vec3& b);
// Degrees from a to b about `axis`, -180 to 180.
float SignedAngle(const Vec3& a, const Vec3& b, const Vec3& axis = Up);

inline float Clamp(float v, float low, float high) { return v < low ? low : v > high ? high : v; }
inline float Clamp01(float v) { return Clamp(v, 0, 1); }
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline Vec3 Lerp(const Vec3& a, const Vec3& b, float t) { return a + (b - a) * Clamp01(t); }
// Goes from `from` toward `to` by at most `step`.
float MoveToward(float from, float to, float step);
Vec3 MoveToward(const Vec3& from, const Vec3& to, float step);
// The same for degrees, the short way round.
float TurnToward(float from, float to, float step);
// An angle as 0..360, and the short way from one angle to another as -180..180.
float WrapAngle(float degrees);
float AngleBetween(float from, float to);

// Euler angles are (pitch, yaw, roll), read back in 0..360.
Quat FromEuler(const Vec3& degrees);
Vec3 ToEuler(const Quat& rotation);
// The rotation that looks along `forward`; a zero direction gives no rotation.
Quat LookRotation(const Vec3& forward, const Vec3& up = Up);
Quat AngleAxis(float degrees, const Vec3& axis);
Quat Slerp(const Quat& a, const Quat& b, float t);
// Normalized linear, for small differences.
Quat Nlerp(const Quat& a, const Quat& b, float t);
Quat TurnToward(const Quat& from, const Quat& to, float degrees);

// A float becomes a whole number in one of three ways, each saturating; not-a-number gives 0.
int Truncate(float v);
int Ceiling(float v);
int RoundHalfToEven(float v);
