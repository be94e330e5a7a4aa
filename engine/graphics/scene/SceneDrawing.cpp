/*
 * Draws the cameras' pictures. DrawScene takes one camera through a fixed order: shadows,
 * clearing, solid bodies, outlines, sky, then transparent bodies from far to near with the sight
 * window's contents among them. Drawables draw themselves or fill the shared MeshQueue, which
 * DrawPass flushes. Cameras without a target of their own share one canvas that is finished after
 * the last of them; a camera with a target gets a canvas alone. The steps hand GL state to one
 * another, so moving one can change those after it.
 */
#include "engine/graphics/scene/SceneDrawing.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Context.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/crowd/CrowdPictures.h"
#include "engine/graphics/light/Environment.h"
#include "engine/graphics/light/Lighting.h"
#include "engine/graphics/light/ShadowMap.h"
#include "engine/graphics/light/Sky.h"
#include "engine/graphics/models/MeshQueue.h"
#include "engine/graphics/models/Models.h"
#include "engine/graphics/models/Outline.h"
#include "engine/graphics/scene/DrawableList.h"
#include "engine/graphics/scene/SightWindow.h"
#include "engine/graphics/screen/Canvas.h"
#include "engine/graphics/screen/Finishing.h"
#include "engine/graphics/screen/FullScreen.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Systems.h"
#include "engine/runtime/World.h"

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
    view.size = camera.TargetSize() * Vec2(camera.viewport.z, camera.viewport.w);
    // Last, as PlaceFor reads the projection, size and position filled in above.
    view.window = SightWindow::PlaceFor(camera, view);
    return view;
}

// Opens the camera's part of the target for drawing and clears it.
void OpenViewport(const Camera& camera, const Canvas& canvas) {
    canvas.DrawInto();
    Vec2 size(canvas.Width(), canvas.Height());
    int x = RoundHalfToEven(camera.viewport.x * size.x), y = RoundHalfToEven(camera.viewport.y * size.y);
    int width = std::max(RoundHalfToEven(camera.viewport.z * size.x), 1);
    int height = std::max(RoundHalfToEven(camera.viewport.w * size.y), 1);
    glViewport(x, y, width, height);
    // glClear heeds the scissor but not the viewport: without this, a camera with only a part of
    // the screen would wipe the rest.
    glScissor(x, y, width, height);
    glEnable(GL_SCISSOR_TEST);
    // The masks hold for glClear as well: with depth writing off, the old depth would stay.
    glDepthMask(GL_TRUE);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    Color color = camera.background;
    if (!camera.Target()) color.a = 1;   // there is nothing behind the screen
    // Colour times alpha, the form in which blending leaves it in the canvas: half-transparent
    // white becomes 0.5 in all four channels. Canvas::Finish straightens it for a transparent
    // texture.
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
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

// The state is set before each drawable, as the one before may have changed it. Transparent ones
// are flushed one by one to keep their order; solid ones gather in the queue until the end, where
// the depth test sorts them out.
void DrawPass(const std::vector<Drawable*>& drawables, const DrawView& view) {
    for (Drawable* drawable : drawables) {
        SetState(view.pass);
        Guard::Run(drawable, "drawing", [&] { drawable->Draw(view); });
        if (view.pass == Pass::Transparent) MeshQueue::Shared().Flush(view);
    }
    SetState(view.pass);
    MeshQueue::Shared().Flush(view);
}

// Without a focus, a place in the middle distance.
Vec3 FocusOf(const Camera& camera, const DrawView& view) {
    if (camera.focus) return camera.focus->Position();
    return view.position + view.forward * (Environment::Settings().shadowRadius * 0.6f);
}

// The distance of the far end: by it, what stands on or in something large is the nearer one.
float FarEnd(const Drawable& drawable, const DrawView& view) {
    // Half the box's size along the view is added to the depth of its middle. A pool with its
    // middle at 10 and a half size of 50 counts as 60, a flame at 20 with a half size of 1 as 21,
    // so the transparent pass paints the flame after the pool.
    Bounds bounds = drawable.WorldBounds();
    return Dot(bounds.center - view.position, view.forward) + Dot(bounds.extent, glm::abs(view.forward));
}

// Solid ones from near to far, so that little is painted twice; transparent ones the other way.
void Sort(std::vector<Drawable*>& drawables, const DrawView& view) {
    float sign = view.pass == Pass::Transparent ? -1.0f : 1.0f;
    std::vector<std::pair<float, Drawable*>> order;
    // Each distance is worked out once, before the sorting. The sign turns the order: 30 and 10
    // become -30 and -10, so the farther comes first. Equal ones keep the order of the list.
    for (Drawable* drawable : drawables) order.emplace_back(FarEnd(*drawable, view) * sign, drawable);
    std::stable_sort(order.begin(), order.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (size_t i = 0; i < order.size(); ++i) drawables[i] = order[i].second;
}

}   // namespace

void DrawScene(const Camera& camera, const Texture& target) {
    if (!GraphicsContext::Number()) return;
    Canvas canvas(target.Width(), target.Height());
    DrawScene(camera, canvas, false);
    canvas.Finish(target, camera.background.a < 1);
}

void DrawScene(const Camera& camera, const Canvas& canvas, bool glowInAlpha) {
    Environment::isIgnored = camera.inDaylight;
    DrawView view = ViewOf(camera);
    Frustum space(view.projection * view.view);
    Mat4 shadowSpace;
    bool hasShadows = camera.drawsShadows && ShadowMap::Draw(FocusOf(camera, view), camera.mask, shadowSpace);
    OpenViewport(camera, canvas);
    Lighting::Use(view, hasShadows ? &shadowSpace : nullptr, glowInAlpha);

    Models::QueueOnce(Pass::Solid, camera.mask, space);
    std::vector<Drawable*> solid = DrawableList::Find(Pass::Solid, camera.mask, space);
    SightWindow::Take(solid, view);
    SetState(view.pass);
    SightWindow::DrawAround(view);
    Sort(solid, view);
    DrawPass(solid, view);

    Outline::DrawAll(view, space);
    if (camera.clears && camera.showsSky && camera.background.a >= 1) Sky::Draw(view);

    Lighting::EndGlowInAlpha();
    view.pass = Pass::Transparent;
    std::vector<Drawable*> transparent = DrawableList::Find(Pass::Transparent, camera.mask, space);
    Sort(transparent, view);
    Models::QueueOnce(Pass::Transparent, camera.mask, space);
    SetState(view.pass);
    Outline::Protect(true);
    MeshQueue::Shared().Flush(view);
    // The list runs from far to near, so this cuts it at the distance of the object in sight: with
    // the window at 12, bodies at 30 and 18 are drawn before its contents and one at 6 after them.
    // Without a window DrawInside does nothing, and the place of the cut doesn't matter.
    auto nearer = std::ranges::find_if(
        transparent, [&](const Drawable* drawable) { return FarEnd(*drawable, view) < view.window.w; });
    DrawPass({transparent.begin(), nearer}, view);
    SightWindow::DrawInside(view);
    DrawPass({nearer, transparent.end()}, view);
    Outline::Protect(false);

    glDepthMask(GL_TRUE);
    glDisable(GL_SCISSOR_TEST);
    Environment::isIgnored = false;
}

static void DrawScreenCameras(const Texture& screen) {
    bool canGlow = Finishing::CanGlow();
    // Forgotten once for all screen cameras together, as HadGlow is asked only after the last of
    // them.
    MeshQueue::Shared().ForgetGlow();
    Canvas canvas(screen.Width(), screen.Height());
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (Camera* camera : Camera::Enabled()) {
        if (!camera->Target()) DrawScene(*camera, canvas, canGlow);
    }
    Finishing::Finish(canvas, screen, canGlow && MeshQueue::Shared().HadGlow());
}

namespace Graphics {

void DrawOwnTargets() {
    for (Camera* camera : Camera::Enabled()) {
        if (camera->Target() && (IsScreenWanted() || camera->IsPictureOld())) camera->DrawNow();
    }
}

void DrawMainCamera() {
    World::RunHook(Type::DrawHelpers);   // the lines that they add come into this picture
    DrawScreenCameras(Screen());
}

std::shared_ptr<Texture> FreezeScene(float blur) {
    auto frozen = std::make_shared<Texture>(Width(), Height());
    // Without a context the caller still gets a texture of the right size, with no scene drawn
    // into it.
    if (!GraphicsContext::Number()) return frozen;
    DrawScreenCameras(*frozen);
    if (blur > 0) FullScreen::Blur(*frozen, *frozen, blur);
    return frozen;
}

void StopCameras() {
    CrowdPictures::Stop();
    Outline::Stop();
    MeshQueue::Shared().Free();
    SightWindow::Stop();
    MeshShaders::Stop();
    ShadowMap::Stop();
    Lighting::Stop();
    Sky::Stop();
    Canvas::Stop();
    Finishing::Stop();
    FullScreen::Stop();
}

}   // namespace Graphics
