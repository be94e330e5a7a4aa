/*
 * Turns a camera's settings and its object's pose into matrices, and maps points between world,
 * viewport and screen. Enabled cameras stand in a shared list, from which Main and Enabled pick.
 * View and Projection feed the mapping to the screen and the visible space, while FromScreen goes
 * the opposite way by the same lens numbers. DrawNow notes the frame, which DrawIfMissed and
 * IsPictureOld compare with the current one.
 */
#include "engine/graphics/Camera.h"

#include "engine/Log.h"
#include "engine/graphics/Frustum.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/scene/SceneDrawing.h"

#include <glm/gtc/matrix_transform.hpp>

REGISTER_COMPONENT(Camera) {
    Field("fieldOfView", &Camera::fieldOfView);
    Field("orthographic", &Camera::orthographic);
    Field("orthographicSize", &Camera::orthographicSize);
    Field("nearPlane", &Camera::nearPlane);
    Field("farPlane", &Camera::farPlane);
    Field("mask", &Camera::mask);
    Field("clears", &Camera::clears);
    Field("background", &Camera::background);
    Field("viewport", &Camera::viewport);
    Field("order", &Camera::order);
    Field("showsSky", &Camera::showsSky);
    Field("drawsShadows", &Camera::drawsShadows);
    Field("focus", &Camera::focus);
    Field("inSight", &Camera::inSight);
    Field("sightOffset", &Camera::sightOffset);
    Field("sightRadius", &Camera::sightRadius);
    Field("physicalLens", &Camera::physicalLens);
    Field("lensShift", &Camera::lensShift);
}

static std::vector<Ref<Camera>> cameras;

void Camera::OnEnable() {
    cameras.push_back(this);
    // What was drawn before it was switched off no longer counts as a picture.
    lastDrawn = -1;
}
void Camera::OnDisable() { std::erase(cameras, Ref<Camera>(this)); }

std::vector<Camera*> Camera::Enabled() {
    std::vector<Camera*> enabled;
    for (const Ref<Camera>& camera : cameras) {
        if (camera) enabled.push_back(camera.Get());
    }
    // The stable sort leaves cameras of equal order in the sequence in which they were enabled.
    std::stable_sort(enabled.begin(), enabled.end(), [](auto* a, auto* b) { return a->order < b->order; });
    return enabled;
}

Ref<Camera> Camera::Main() {
    for (const Ref<Camera>& camera : cameras) {
        if (camera && camera->object->Tag() == "MainCamera") return camera;
    }
    return nullptr;
}

void Camera::UseTexture(int width, int height) {
    target = std::make_shared<Texture>(width, height);
    lastDrawn = -1;
}

void Camera::DrawNow() {
    if (!target) {
        Log::ErrorOnce(Describe() + ": has no texture to draw into");
        return;
    }
    lastDrawn = Time::Frame();
    DrawScene(*this, *target);
}

void Camera::DrawIfMissed() {
    if (lastDrawn != Time::Frame()) DrawNow();
}

// A picture drawn in frame 100 is old from frame 115 on.
bool Camera::IsPictureOld() const { return lastDrawn < 0 || Time::Frame() - lastDrawn >= 15; }

Vec2 Camera::TargetSize() const {
    return target ? Vec2(target->Width(), target->Height()) : Vec2(Graphics::Width(), Graphics::Height());
}

float Camera::Aspect() const {
    Vec2 size = TargetSize();
    // The viewport's share counts: the left half of a 1600 by 800 target has aspect 1, not 2. The
    // lower limit of one pixel avoids a division by zero.
    return size.x * viewport.z / std::max(size.y * viewport.w, 1.0f);
}

Mat4 Camera::View() const {
    // The inverse of the pose: first the camera's place moves to the origin, then the conjugate,
    // which for a unit rotation is its inverse, turns the world back.
    return glm::mat4_cast(glm::conjugate(object->Rotation())) * glm::translate(Mat4(1), -Position());
}

Mat4 Camera::Projection() const {
    Mat4 projection;
    if (orthographic) {
        float height = orthographicSize, width = height * Aspect();
        projection = glm::orthoLH_NO(-width, width, -height, height, nearPlane, farPlane);
    } else {
        projection = glm::perspectiveLH_NO(fieldOfView * DegToRad, Aspect(), nearPlane, farPlane);
    }
    Vec2 shift = Shift();
    // Clip space is 2 wide, hence the factor: a shift of 0.1 moves the picture by 0.2 there, a
    // tenth of its size. Applied after the projection, it is scaled by w and so is equal at every
    // depth.
    return shift == Vec2(0) ? projection : glm::translate(Mat4(1), Vec3(-shift * 2.0f, 0)) * projection;
}

Vec3 Camera::ToViewport(const Vec3& worldPoint) const {
    Vec4 seen = View() * Vec4(worldPoint, 1);
    Vec4 clip = Projection() * seen;
    // Keeps the division finite for points in the plane of the camera, where w is 0 in
    // perspective.
    float w = std::abs(clip.w) < 1e-6f ? 1e-6f : clip.w;
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::ToScreen(const Vec3& worldPoint) const {
    Vec3 place = ToViewport(worldPoint);
    Vec2 size = TargetSize();
    return {(viewport.x + place.x * viewport.z) * size.x, (viewport.y + place.y * viewport.w) * size.y,
            place.z};
}

ViewRay Camera::RayThrough(const Vec2& screenPoint) const {
    Vec3 near = FromScreen(screenPoint, nearPlane);
    // Two points one unit apart in depth give the direction, which also suits orthographic
    // cameras, whose rays start at different places but run parallel.
    return {near, Normalized(FromScreen(screenPoint, nearPlane + 1) - near)};
}

Vec3 Camera::FromScreen(const Vec2& screenPoint, float distance) const {
    Vec2 size = TargetSize();
    Vec2 place{(screenPoint.x / size.x - viewport.x) / viewport.z * 2 - 1,
               (screenPoint.y / size.y - viewport.y) / viewport.w * 2 - 1};
    // Takes back the shift that Projection put in.
    place += Shift() * 2.0f;
    // With 60 degrees and a distance of 10 this is tan(30°) * 10, about 5.77; an orthographic
    // camera sees the same height at any distance.
    float halfHeight = orthographic ? orthographicSize : std::tan(fieldOfView * DegToRad / 2) * distance;
    Vec3 seen{place.x * halfHeight * Aspect(), place.y * halfHeight, distance};
    return Position() + object->Rotation() * seen;
}

Frustum Camera::VisibleSpace() const { return Frustum(Projection() * View()); }

bool Camera::Sees(const Bounds& bounds) const { return VisibleSpace().Meets(bounds); }
