#pragma once

#include "engine/Component.h"
#include "engine/ui/Rect.h"
#include "engine/ui/drawing/UIMesh.h"

class UIPainter;
struct Affine;
struct ClipArea;

// Everything that shows on a canvas. A class of its own builds its triangles, and says when they have
// changed: with Rebuild(), or through HasChanged() when its fields are open to all.
//
//     void Arrow::Build(UIMesh& mesh, const Box& box, float) {
//         mesh.Triangle(mesh.Add(box.low), mesh.Add(box.At({0.5f, 1})), mesh.Add(box.At({1, 0})));
//     }
class Graphic : public Component {
public:
    Color color = White;
    bool takesPointer = true;   // off: the pointer reaches what lies behind

    Rect& GetRect() const;   // added when missing
    void SetAlpha(float alpha) { color.a = alpha; }

    // `box` is the rectangle seen from its pivot, fitted to whole pixels; `pixels` are those of one unit.
    virtual void Build(UIMesh& mesh, const Box& box, float pixels) = 0;
    // Whether the pointer meets the graphic there; a mask with a hole says no inside the hole.
    virtual bool IsHit(const Vec2& screenPoint) const { return GetRect().Contains(screenPoint); }
    void Rebuild() { built = false; }
    // Asked before each drawing.
    virtual bool HasChanged() const { return false; }

    void OnCreate() override { GetRect(); }

    // For the tree of the canvas. `now` is the rectangle's box as layout left it.
    void Paint(UIPainter& painter, const Box& now, Affine transform, float canvasScale, float alpha,
               const ClipArea& clip);

private:
    mutable Ref<Rect> rect;
    UIMesh mesh;
    bool built = false;
    Box builtFor;
    float builtPixels = 0;
    float lastScale = 0;
    int atlasGeneration = 0;
};
