/*
 * Draws the depth of shadow-casting bodies as the sun sees them into a texture that the light
 * functions compare against. Draw fits the texture to the quality settings, lays a box along the
 * sun's direction around the focus, fills it and hands out the matrix into the map. The texture
 * and its framebuffer are kept between calls and remade when the size changes.
 */
#include "engine/graphics/light/ShadowMap.h"

#include "engine/graphics/Quality.h"
#include "engine/graphics/light/Environment.h"
#include "engine/graphics/light/Lighting.h"
#include "engine/graphics/models/MeshQueue.h"
#include "engine/graphics/models/Models.h"
#include "engine/graphics/scene/DrawableList.h"
#include "engine/runtime/Guard.h"

#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

namespace ShadowMap {
namespace {

constexpr float Depth = 120;   // how far toward the sun a body may be that still casts its shadow

int size = 0;
unsigned texture = 0, framebuffer = 0;

void Resize(int wanted) {
    if (size == wanted) return;
    // Must come before the size is set, because Stop puts it back to 0.
    Stop();
    size = wanted;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT16, size, size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT,
                 nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // A sampler2DShadow needs this: a look-up gives the result of the comparison, blended between
    // pixels by the linear filter, instead of a depth.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
}

DrawView SunView(const Vec3& focus, const EnvironmentSettings& settings) {
    float radius = settings.shadowRadius;
    Quat turn = FromEuler({settings.sunAngles.x, settings.sunAngles.y, 0});
    // Moves in whole pixels, or the edges of the shadows would crawl when the camera moves.
    float pixel = 2 * radius / static_cast<float>(size);
    // In the sun's own axes x and y run across the map, so rounding them moves it by whole pixels.
    // With a radius of 30 and 2048 pixels, 1.0 is 34.13 pixels and becomes 34, or 0.996.
    Vec3 place = glm::conjugate(turn) * focus;
    place.x = std::round(place.x / pixel) * pixel;
    place.y = std::round(place.y / pixel) * pixel;
    DrawView view;
    view.pass = Pass::Shadow;
    view.camera = nullptr;
    view.view = glm::translate(Mat4(1), -place) * glm::mat4_cast(glm::conjugate(turn));
    // The near plane lies behind the view's place, toward the sun, so that tall or high bodies
    // outside the radius still cast into it.
    view.projection = glm::orthoLH_NO(-radius, radius, -radius, radius, -Depth, radius * 2);
    view.position = turn * place;
    view.right = turn * Right;
    view.up = turn * Up;
    view.forward = turn * Forward;
    view.size = Vec2(size);
    return view;
}

}   // namespace

bool Draw(const Vec3& focus, LayerMask layers, Mat4& shadowSpace) {
    const EnvironmentSettings& settings = Environment::Settings();
    int wanted = Quality::Settings().shadowSize;
    // Leaves `shadowSpace` untouched, so the caller may use it only after true.
    if (wanted <= 0 || settings.shadowStrength <= 0 || settings.sunIntensity <= 0) return false;
    Resize(wanted);
    DrawView view = SunView(focus, settings);
    Mat4 clip = view.projection * view.view;

    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, size, size);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(GL_TRUE);
    glEnable(GL_CULL_FACE);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Pushes the drawn depths a little away from the sun, more on steep surfaces, or lit surfaces
    // would shade themselves.
    glPolygonOffset(1.5f, 2);
    glClear(GL_DEPTH_BUFFER_BIT);
    // Before any drawing, since the shaders read this view's matrix from the block. No shadow
    // space, because the map can't be read while it is being filled.
    Lighting::Use(view, nullptr);
    for (Drawable* drawable : DrawableList::Find(Pass::Shadow, layers, Frustum(clip))) {
        Guard::Run(drawable, "drawing", [&] { drawable->Draw(view); });
    }
    Models::QueueOnce(view.pass, layers, Frustum(clip));
    // Queued meshes must be drawn while the map's framebuffer and the offset are still set.
    // Neither the earlier framebuffer nor its viewport is put back here; the caller sets its own.
    MeshQueue::Shared().Flush(view);
    glDisable(GL_POLYGON_OFFSET_FILL);

    glActiveTexture(GL_TEXTURE0 + Lighting::ShadowUnit);
    glBindTexture(GL_TEXTURE_2D, texture);
    glActiveTexture(GL_TEXTURE0);
    // Turns clip space from -1 to 1 into 0 to 1 for all three axes: -1 becomes 0, 0 becomes 0.5.
    shadowSpace = glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * clip;
    return true;
}

void Stop() {
    if (texture) glDeleteTextures(1, &texture);
    if (framebuffer) glDeleteFramebuffers(1, &framebuffer);
    texture = framebuffer = 0;
    size = 0;
}

}   // namespace ShadowMap
