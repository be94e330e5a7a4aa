#include "engine/graphics/SceneDrawing.h"

#include "engine/Guard.h"
#include "engine/Systems.h"
#include "engine/World.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Context.h"
#include "engine/graphics/DrawableList.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Texture.h"

#include <epoxy/gl.h>

namespace {

DrawView ViewOf(const Camera& camera) {
    DrawView view;
    view.pass = Pass::Solid;
    view.camera = &camera;
    view.view = camera.View();
    view.projection = camera.Projection();
    view.position = camera.Position();
    view.right = camera.object->Right();
    view.up = camera.object->Up();
    view.forward = camera.object->Forward();
    return view;
}

// Opens the camera's part of the target for drawing and clears it.
void OpenViewport(const Camera& camera, const Texture& target) {
    target.DrawInto();
    Vec2 size(target.Width(), target.Height());
    int x = RoundHalfToEven(camera.viewport.x * size.x), y = RoundHalfToEven(camera.viewport.y * size.y);
    int width = std::max(RoundHalfToEven(camera.viewport.z * size.x), 1);
    int height = std::max(RoundHalfToEven(camera.viewport.w * size.y), 1);
    glViewport(x, y, width, height);
    glScissor(x, y, width, height);
    glEnable(GL_SCISSOR_TEST);
    glDepthMask(GL_TRUE);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    const Color& color = camera.background;
    glClearColor(color.r, color.g, color.b, color.a);
    // Each camera has a depth of its own: a later one draws over what is there.
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT | (camera.clears ? GL_COLOR_BUFFER_BIT : 0u));
}

void SetState(Pass pass) {
    bool blends = pass == Pass::Transparent;
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(blends ? GL_FALSE : GL_TRUE);
    blends ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    blends ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
}

void DrawPass(const std::vector<Drawable*>& drawables, const DrawView& view) {
    for (Drawable* drawable : drawables) {
        SetState(view.pass);
        Guard::Run(drawable, "drawing", [&] { drawable->Draw(view); });
    }
}

void SortFarToNear(std::vector<Drawable*>& drawables, const DrawView& view) {
    std::vector<std::pair<float, Drawable*>> order;
    for (Drawable* drawable : drawables) {
        order.emplace_back(Dot(drawable->WorldBounds().center - view.position, view.forward), drawable);
    }
    std::stable_sort(order.begin(), order.end(), [](auto& a, auto& b) { return a.first > b.first; });
    for (size_t i = 0; i < order.size(); ++i) drawables[i] = order[i].second;
}

}   // namespace

void DrawScene(const Camera& camera, const Texture& target) {
    if (!GraphicsContext::Number()) return;
    DrawView view = ViewOf(camera);
    Frustum space(view.projection * view.view);
    OpenViewport(camera, target);

    DrawPass(DrawableList::Find(Pass::Solid, camera.mask, space), view);

    view.pass = Pass::Transparent;
    std::vector<Drawable*> transparent = DrawableList::Find(Pass::Transparent, camera.mask, space);
    SortFarToNear(transparent, view);
    DrawPass(transparent, view);

    glDepthMask(GL_TRUE);
    glDisable(GL_SCISSOR_TEST);
}

namespace Graphics {

void DrawOwnTargets() {
    for (Camera* camera : Camera::Enabled()) {
        if (camera->Target()) DrawScene(*camera, *camera->Target());
    }
}

void DrawMainCamera() {
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    for (Camera* camera : Camera::Enabled()) {
        if (!camera->Target()) DrawScene(*camera, Screen());
    }
}

void StopCameras() {}

}   // namespace Graphics
