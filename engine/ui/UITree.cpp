/*
 * Turns the object tree below a canvas into a flat list of graphics from back to front, and uses
 * that one list both to paint and to find what lies under a point. Layout has to come before Draw
 * and Find: it settles the sizes, then fills the list and the matrix that Draw needs. A graphic
 * may stop between these calls, so both ask again whether it still runs.
 */
#include "engine/ui/UITree.h"

#include "engine/runtime/Guard.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/InFront.h"
#include "engine/ui/drawing/Mask.h"
#include "engine/ui/layouts/Arranger.h"

#include <glm/geometric.hpp>

void UITree::Layout(Canvas& canvas) {
    // What a row holds may change the row's size, and so what lies around it.
    constexpr int mostPasses = 4;
    // A pass without a change ends the loop, so a settled tree costs one pass; sizes that keep
    // changing each other cost four.
    for (int pass = 0; pass < mostPasses && Arrange(*canvas.object, nullptr); ++pass) {
    }
    fromWorld = canvas.world ? glm::inverse(canvas.object->Matrix()) : Mat4(1);
    elements.clear();
    inFront.clear();
    Collect(*canvas.object, {});
    // Goes by index and copies each entry, since Collect may append to the list meanwhile, for an
    // InFront inside another one.
    for (size_t i = 0; i < inFront.size(); ++i) {
        auto [object, state] = inFront[i];
        Collect(*object, state);
    }
}

// From the innermost row outward. True when a size has changed.
bool UITree::Arrange(SceneObject& object, Rect* above) {
    bool changed = false;
    Rect* rect = object.Get<Rect>().Get();
    if (rect) rect->Place(above);
    const std::vector<SceneObject*>& children = object.ChildList();
    for (size_t i = 0; i < children.size(); ++i) {   // a layout may add some
        if (!children[i]->IsActive() || children[i]->IsDestroyed()) continue;
        // The call stands before the || so that later children are arranged even when a change is
        // already known.
        changed = Arrange(*children[i], rect ? rect : above) || changed;
    }
    Arranger* arranger = object.Get<Arranger>().Get();
    if (arranger && rect && arranger->IsArranging()) {
        Guard::Run("arranging a layout", [&] { changed = arranger->Arrange(*rect) || changed; });
    }
    return changed;
}

void UITree::Collect(SceneObject& object, State state) {
    const Mask* mask = nullptr;
    for (Component* component : object.Components()) {
        if (component->IsDestroyed() || !component->IsEnabled()) continue;
        if (const auto* rect = CastComponent<Rect>(component)) {
            state.rect = rect;
        } else if (const auto* group = CastComponent<CanvasGroup>(component)) {
            state.alpha *= group->alpha;
            state.takesPointer = state.takesPointer && group->takesPointer;
        } else if (const auto* found = CastComponent<Mask>(component)) {
            mask = found;
        }
    }
    // An invisible group that still takes the pointer goes on, so that Find can hit what is in it.
    if (state.alpha <= 0 && !state.takesPointer) return;
    // Measured from the pivot: size 100 by 40 with pivot (0.5, 0) gives (-50, 0) to (50, 40).
    Box box = state.rect
                  ? Box{-state.rect->pivot * state.rect->size, (1.0f - state.rect->pivot) * state.rect->size}
                  : Box{};
    for (Component* component : object.Components()) {
        Graphic* graphic = CastComponent<Graphic>(component);
        if (!graphic || !graphic->IsRunning() || graphic->IsDestroyed()) continue;
        elements.push_back(
            {graphic, box, state.alpha, state.takesPointer && graphic->takesPointer, state.clip});
    }
    // Comes after the object's own graphics, so a mask clips its children but not what is drawn
    // beside it.
    if (mask && state.rect) {
        Affine transform = Affine::From(fromWorld * state.rect->object->Matrix());
        float scale = glm::length(transform.right);
        if (scale <= 0) return;
        Vec2 half = box.Size() * 0.5f * Vec2(scale, glm::length(transform.up));
        // The radius never exceeds half a side: at scale 2, size 100 by 20 and radius 15, the
        // halves are 100 and 20, and 30 becomes 20.
        float radius = std::min({mask->radius * scale, half.x, half.y});
        state.clip = state.clip.Common({transform * box.Center(), half, transform.right / scale, radius});
    }
    for (SceneObject* child : object.ChildList()) {
        if (!child->IsActive() || child->IsDestroyed()) continue;
        if (child->Get<InFront>()) {
            inFront.emplace_back(child, state);
            inFront.back().second.clip = {};
        } else {
            Collect(*child, state);
        }
    }
}

void UITree::Draw(Canvas& canvas, const Mat4& toClip) {
    constexpr float worldSharpness = 2;   // pixels a unit in the world
    float scale = canvas.world ? worldSharpness : Canvas::ScaleFactor();
    UIPainter& painter = UIPainter::Instance();
    painter.Begin(toClip);
    for (const Element& element : elements) {
        Graphic* graphic = element.graphic.Get();
        if (!graphic || !graphic->IsRunning()) continue;
        Affine transform = Affine::From(fromWorld * graphic->object->Matrix());
        graphic->Paint(painter, element.box, transform, scale, element.alpha, element.clip);
    }
    painter.End();
}

Ref<SceneObject> UITree::Find(const Vec2& screenPoint) const {
    // Backwards, because what is drawn last lies on top.
    for (size_t i = elements.size(); i-- > 0;) {
        const Element& element = elements[i];
        if (!element.takesPointer || !element.clip.Contains(screenPoint)) continue;
        Graphic* graphic = element.graphic.Get();
        if (!graphic || !graphic->IsRunning()) continue;
        bool hit = false;
        Guard::Run(graphic, "its hit test", [&] { hit = graphic->IsHit(screenPoint); });
        if (hit) return graphic->object;
    }
    return nullptr;
}
