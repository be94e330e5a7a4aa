// Places, directions and throws.
#include "core/util/CommonUtil.h"

#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/ui/UI.h"

namespace CommonUtil {

Vec3 GetOnGroundPosition(const Vec3& pos, float offsetY) {
    // The 100 count from the raised start: with an offset of 2, ground down to 98 below `pos` is
    // found.
    return Physics::Raycast(pos + Up * offsetY, -Up, 100, Layers::Mask({"Ground"})).point;
}

Vec3 GetMousePositionOnGround() {
    Ref<Camera> camera = Camera::Main();
    if (!camera) return Zero;
    ViewRay ray = camera->RayThrough(Input::PointerPosition());
    return Physics::Raycast(ray.origin, ray.direction, 1'000'000, Layers::Mask({"Ground"})).point;
}

float CheckIfMovementHitWall(const Vec3& startPos, const Vec3& dir, float moveDistance,
                             float minDistanceToWall) {
    // The ray is longer than the move by the distance to keep. For a move of 5 and a distance of 1
    // it reaches 6: a wall at 5.5 allows 4.5, one at 0.4 gives -0.6, and without a wall the full 5
    // remain.
    RayHit wall =
        Physics::Raycast(startPos, dir, moveDistance + minDistanceToWall, Layers::Mask({"AirWall"}));
    return wall ? wall.distance - minDistanceToWall : moveDistance;
}

Vec3 GetCameraRelativeDirection(const Vec2& input) {
    Ref<Camera> camera = Camera::Main();
    if (!camera) return Zero;
    // Levelled and brought back to length 1, so that the camera's tilt doesn't slow the move. The
    // input's own length stays in the result: a stick pushed halfway gives half a vector.
    Vec3 forward = Normalized(Flat(camera->object->Forward()));
    Vec3 right{forward.z, 0, -forward.x};
    return right * input.x + forward * input.y;
}

Vec3 GetVerticalVector(const Vec3& dir) {
    // Comes before the test of x, so a zero vector ends here too and is not divided by.
    if (dir.z == 0) return -Forward;
    // What the formula comes to when x goes to 0.
    if (dir.x == 0) return dir.z > 0 ? -Right : Right;
    // The product with `dir` is -dir.z + dir.z, thus 0, whatever its height. (3, 0, 4) gives
    // (-4/3, 0, 1), which is (-0.8, 0, 0.6) at length 1.
    return Normalized({-dir.z / dir.x, 0, 1});
}

// By Pythagoras, with the line going on past both points: for (3, 4, 0) and the x axis it is the
// root of 25 - 9, which is 4.
float DistanceToLine(const Vec3& point, const Vec3& linePoint1, const Vec3& linePoint2) {
    Vec3 way = point - linePoint1;
    float along = Dot(way, Normalized(linePoint2 - linePoint1));
    // Rounding can leave a little less than nothing for a point on the line.
    return std::sqrt(std::max(0.0f, Dot(way, way) - along * along));
}

Vec3 GetCenterOfTransforms(const std::vector<Ref<SceneObject>>& objects) {
    Vec3 sum{0};
    for (const Ref<SceneObject>& object : objects) sum += object->Position();
    return objects.empty() ? sum : sum / static_cast<float>(objects.size());
}

bool IsTouchedUI() { return UI::IsMouseOverUI(); }

static float Gravity(float scale) { return std::abs(Physics::Gravity.y) * scale; }

// Of an angle as it is read back, 360 - x for an upward one.
static float UpwardPitch(float xAngle) { return std::abs(xAngle - 360) * DegToRad; }

// From h + d tan(pitch) = g t^2 / 2 and speed = d / t.
static float LevelSpeed(float distance, float gravity, float height, float pitch) {
    // With gravity 10, distance 10, height 0 and 45 degrees this is the root of 50, about 7.07. If
    // the aim passes below height 0 at that distance, the root is of a negative number and the
    // result not a number.
    return std::sqrt(gravity * distance * distance / (2 * (height + distance * std::tan(pitch))));
}

float GetParabolaStartSpdByDistance(float distance, float gravityScale, Ref<SceneObject> start) {
    return GetParabolaStartSpdByDistance(distance, gravityScale, start->Position(), start->Euler().x);
}

float GetParabolaStartSpdByDistance(float distance, float gravityScale, const Vec3& startPos,
                                    float startXangle) {
    float pitch = UpwardPitch(startXangle);
    // The level speed is the cosine's share of the whole: 7.07 at 45 degrees makes a start speed
    // of 10.
    return LevelSpeed(distance, Gravity(gravityScale), startPos.y, pitch) / std::cos(pitch);
}

float GetParabolaStartHrizontalSpdByDistance(float distance, float gravityScale, Ref<SceneObject> start) {
    return LevelSpeed(distance, Gravity(gravityScale), start->Position().y, UpwardPitch(start->Euler().x));
}

float GetParabolaOnGroundDistance(Ref<SceneObject> start, float startSpd, float gravityScale) {
    float gravity = Gravity(gravityScale);
    float pitch = UpwardPitch(start->Euler().x);
    float upSpeed = startSpd * std::sin(pitch);
    // The flight is taken as a rise to the top and a fall from there to height 0. For a downward
    // throw this time is negative, and the sum below still comes out right, as if the thing had
    // already passed its top.
    float upTime = upSpeed / gravity;
    float top = start->Position().y + upSpeed * upTime - gravity * upTime * upTime / 2;
    // Speed 10 at 45 degrees from height 0 with gravity 10: 0.707 s up, a top of 2.5, 0.707 s
    // down, and 7.07 * 1.414 makes 10.
    return startSpd * std::cos(pitch) * (upTime + std::sqrt(2 * top / gravity));
}

}   // namespace CommonUtil
