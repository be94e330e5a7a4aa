/*
 * Cuts a round hole into bodies that stand between the eye and the object in sight. For each
 * camera the calls have one order: PlaceFor gives the window for the view, Take moves bodies from
 * the solid list into the queue here, DrawAround draws them without the hole, and DrawInside draws
 * what is in it and empties the queue. IsOpen asks that queue, so its answer holds only between
 * Take and DrawInside.
 */
#include "engine/graphics/scene/SightWindow.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/models/MeshQueue.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/graphics/models/Outline.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace SightWindow {

static MeshQueue queue;

Vec4 PlaceFor(const Camera& camera, const DrawView& view) {
    if (!camera.inSight || camera.sightRadius <= 0) return Vec4(0);
    Vec3 target = camera.inSight->Position() + camera.sightOffset;
    Vec3 place = camera.ToScreen(target);
    if (place.z <= camera.nearPlane) return Vec4(0);
    float pixels = camera.sightRadius * view.projection[1][1] * view.size.y / 2;
    // With radius 1.5, projection[1][1] = 2 and a height of 1000 pixels, 1500 pixels become 150 at
    // depth 10, and the result holds 1 / 150.
    if (!camera.orthographic) pixels /= place.z;
    return {place.x, place.y, 1 / std::max(pixels, 1.0f), Distance(target, view.position)};
}

// Whether any of it can lie between the eye and the window, so far before it.
static bool Reaches(const Bounds& bounds, const DrawView& view, float before = 0) {
    Vec3 target = view.camera->inSight->Position() + view.camera->sightOffset;
    Vec3 toEye = view.camera->orthographic ? -view.forward : Normalized(view.position - target);
    Vec3 way = bounds.center - target;
    float nearer = Dot(way, toEye), size = Length(bounds.extent);
    return nearer + size > before && Length(way - toEye * nearer) < size + view.camera->sightRadius;
}

// Gold that lies about somebody's feet stays whole: only a heap before the camera opens.
static bool Opens(const MeshRenderer& body, const DrawView& view) {
    constexpr float FromFeet = 4;
    return body.object->GetAbove<Outline>() ||
           (body.object->GetAbove<HidesNobody>() && Reaches(body.WorldBounds(), view, FromFeet));
}

void Take(std::vector<Drawable*>& solid, const DrawView& view) {
    if (view.window.w <= 0) return;
    std::erase_if(solid, [&](Drawable* drawable) {
        const auto* body = dynamic_cast<const MeshRenderer*>(drawable);
        if (!body || !Reaches(body->WorldBounds(), view)) return false;
        if (body->object->IsBelow(view.camera->inSight.Get()) || !Opens(*body, view)) return false;
        body->AddTo(queue);
        return true;
    });
}

bool IsOpen() { return !queue.IsEmpty(); }

void DrawAround(const DrawView& view) {
    if (view.window.w <= 0) return;
    // Also while nothing is in the way, so that no shader has to be made in the middle of a fight.
    MeshShaders::Prepare({MeshLook::AroundWindow, MeshLook::FlatAroundWindow});
    if (!IsOpen()) return;
    queue.Send();
    queue.Draw(MeshLook::AroundWindow);
}

void DrawInside(const DrawView& view) {
    if (view.window.w <= 0) return;
    MeshShaders::Prepare({MeshLook::InWindow});
    if (!IsOpen()) return;
    int around[4];
    glGetIntegerv(GL_SCISSOR_BOX, around);
    // Turns 1 / radius back into pixels, with one more for the fraction that the cast drops.
    const int radius = static_cast<int>(1 / view.window.z) + 1;
    const int left = std::max(static_cast<int>(view.window.x) - radius, around[0]);
    const int bottom = std::max(static_cast<int>(view.window.y) - radius, around[1]);
    const int right = std::min(static_cast<int>(view.window.x) + radius, around[0] + around[2]);
    const int top = std::min(static_cast<int>(view.window.y) + radius, around[1] + around[3]);
    // Not below 0, as glScissor refuses negative sizes: a window wholly beside the camera's part
    // gives an empty box.
    glScissor(left, bottom, std::max(right - left, 0), std::max(top - bottom, 0));
    glEnable(GL_CULL_FACE);
    queue.DrawOutside(MeshLook::InWindow);
    glDisable(GL_CULL_FACE);
    glScissor(around[0], around[1], around[2], around[3]);
    queue.Clear();
}

void Stop() { queue.Free(); }

}   // namespace SightWindow
