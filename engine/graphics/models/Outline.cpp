/*
 * Draws lines around models by means of the stencil buffer: a model's visible pixels get a mark,
 * then the same shapes are drawn wider in one colour and leave the marked pixels free. DrawAll
 * first marks the models that hide nobody, then lets the outlines mark and draw, through a shared
 * queue that must be empty again before the next one. It needs the depth of the solid bodies and a
 * cleared stencil. The marks stay behind for Protect, so nothing may clear the stencil between the
 * two.
 */
#include "engine/graphics/models/Outline.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/Frustum.h"
#include "engine/graphics/models/MeshQueue.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/graphics/scene/SightWindow.h"
#include "engine/runtime/Guard.h"

#include <epoxy/gl.h>

#include <algorithm>

REGISTER_COMPONENT(Outline) {
    Field("color", &Outline::color);
    Field("width", &Outline::width);
    Field("throughWalls", &Outline::throughWalls);
    Field("inFront", &Outline::inFront);
}

REGISTER_COMPONENT(HidesNobody) {}

static std::vector<Outline*> outlines;
static std::vector<HidesNobody*> plainModels;
static MeshQueue queue;
// The stencil has 8 bits. 0 is an untouched pixel, 1 to 253 go round among the ordinary outlines,
// and these two lie above them so that they can't be mistaken for one.
static constexpr int InFrontMark = 255, PlainMark = 254;

void Outline::OnEnable() { outlines.push_back(this); }
void Outline::OnDisable() { std::erase(outlines, this); }
void HidesNobody::OnEnable() { plainModels.push_back(this); }
void HidesNobody::OnDisable() { std::erase(plainModels, this); }

// Those that show through walls take four passes, so the ones of one look share theirs, and have no line between them.
static bool AreDrawnAsOne(const Outline& a, const Outline& b) {
    if (a.IsDestroyed() || b.IsDestroyed()) return false;
    return &a == &b || (a.throughWalls.a > 0 && a.throughWalls == b.throughWalls && a.color == b.color &&
                        a.width == b.width && a.inFront == b.inFront);
}

static void QueueShape(const SceneObject& model, const DrawView& view, const Frustum& space, Bounds& bounds) {
    static const Material plain;   // only the shape counts, and equal shapes are drawn together
    for (const Ref<MeshRenderer>& renderer : model.GetAllBelow<MeshRenderer>()) {
        bool isSeen = renderer->IsRunning() && renderer->IsShown() && renderer->IsIn(Pass::Solid) &&
                      view.camera->mask.Has(renderer->object->Layer());
        if (!isSeen) continue;
        Bounds own = renderer->WorldBounds();
        if (!space.Meets(own)) continue;
        bounds.Include(own);
        queue.Add(*renderer->GetMesh(), plain, renderer->MeshMatrix());
    }
}

// Where the queued shapes are seen.
static void MarkPixels(int mark) {
    queue.Send();
    glStencilFunc(GL_ALWAYS, mark, 0xFF);
    // Only a fragment that passes the depth test writes the mark, so the parts of a model behind a
    // wall stay without one.
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    glDepthMask(GL_FALSE);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(-1, -2);   // a little before the surface that is there already
    queue.Draw(MeshLook::Depth);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
}

static void MarkPlainModels(const DrawView& view, const Frustum& space) {
    Bounds bounds;
    for (const HidesNobody* model : plainModels) {
        if (!model->IsDestroyed()) QueueShape(*model->object, view, space, bounds);
    }
    if (!queue.IsEmpty()) MarkPixels(PlainMark);
    queue.Clear();
}

void Outline::Draw(const DrawView& view, const Frustum& space, int mark) const {
    auto isAlike = [this](const Outline* other) { return AreDrawnAsOne(*this, *other); };
    // The first alike outline in the list draws for its whole group, and the others return here.
    // The search finds at least this one, as it is in the list and DrawAll skips the destroyed.
    if (*std::ranges::find_if(outlines, isAlike) != this) return;
    Bounds bounds;
    for (const Outline* other : outlines) {
        if (isAlike(other)) QueueShape(*other->object, view, space, bounds);
    }
    if (queue.IsEmpty()) return;

    MarkPixels(mark);   // the line and the hidden shape leave these free
    // The world height of one pixel: with projection[1][1] = 2 and 1000 pixels it is 0.001 per
    // unit of depth, so 0.02 at depth 20. The line is then 0.024 wide even if width says 0.02.
    float pixel = 2 / (view.projection[1][1] * view.size.y);
    if (!view.camera->orthographic) pixel *= std::max(Dot(bounds.center - view.position, view.forward), 0.1f);
    const float lineWidth = std::max(width, pixel * 1.2f);
    if (throughWalls.a > 0) {
        glEnable(GL_BLEND);
        glDepthFunc(GL_GREATER);
        // Another model before it is no wall. The shape marks its pixels, so that its line leaves them free.
        glStencilFunc(GL_EQUAL, 0, 0xFF);
        // Inverting turns 0 into 255, so where two meshes of a shape overlap the second finds no
        // 0, and the colour is blended only once.
        glStencilOp(GL_KEEP, GL_KEEP, GL_INVERT);
        queue.Draw(MeshLook::Flat, throughWalls);
        if (color.a > 0) queue.Draw(MeshLook::Flat, color, lineWidth);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
        glDepthFunc(GL_LEQUAL);
        glDisable(GL_BLEND);
    }
    if (color.a > 0) {
        const bool isOpen = SightWindow::IsOpen() && !object->IsBelow(view.camera->inSight.Get());
        glStencilFunc(GL_NOTEQUAL, mark, 0xFF);
        glDepthMask(GL_TRUE);
        queue.Draw(isOpen ? MeshLook::FlatAroundWindow : MeshLook::Flat, color, lineWidth);
    }
    queue.Clear();
}

void Outline::DrawAll(const DrawView& view, const Frustum& space) {
    if (outlines.empty()) return;
    glEnable(GL_STENCIL_TEST);
    glDisable(GL_CULL_FACE);
    MarkPlainModels(view, space);
    int mark = 0;
    // Those in front come last, so that their marks stay.
    for (bool front : {false, true}) {
        for (const Outline* outline : outlines) {
            if (outline->IsDestroyed() || outline->inFront != front) continue;
            // Counts from 1 to 253 and then starts at 1 again, as 253 % 253 + 1 = 1. Neighbours in
            // the list differ, so that a line can cross another outlined model.
            mark = front ? InFrontMark : mark % (PlainMark - 1) + 1;
            Guard::Run(outline, "drawing", [&] { outline->Draw(view, space, mark); });
            queue.Clear();
        }
    }
    glDepthMask(GL_TRUE);
    glDisable(GL_STENCIL_TEST);
}

void Outline::Protect(bool on) {
    if (!on) return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_NOTEQUAL, InFrontMark, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}

void Outline::Stop() { queue.Free(); }
