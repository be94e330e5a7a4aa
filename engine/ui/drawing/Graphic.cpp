#include "engine/ui/drawing/Graphic.h"

#include "engine/runtime/Guard.h"
#include "engine/ui/drawing/Atlas.h"
#include "engine/ui/drawing/UIPainter.h"
#include "engine/ui/sprites/SpriteAtlas.h"
#include "engine/ui/text/GlyphAtlas.h"

REGISTER_COMPONENT(Graphic) {
    Field("color", &Graphic::color);
    Field("takesPointer", &Graphic::takesPointer);
}

Rect& Graphic::GetRect() const {
    if (!rect) rect = object->GetOrAdd<Rect>();
    return *rect;
}

// Pictures are made for the exact size that they have on the screen. While that size changes they are
// made in few coarse steps and stretched, instead of anew in every frame.
static float PixelsFor(float scale, float lastScale, float canvasScale) {
    if (scale == lastScale || scale == canvasScale) return scale;
    return canvasScale * std::exp2(std::ceil(std::log2(std::max(scale / canvasScale, 0.1f))));
}

void Graphic::Paint(UIPainter& painter, const Box& now, Affine transform, float canvasScale, float alpha,
                    const ClipArea& clip) {
    bool isUpright = transform.IsUpright();
    float scale = glm::length(transform.right);
    if (scale <= 0 || color.a * alpha <= 0) return;
    float pixels = PixelsFor(scale, lastScale, canvasScale);
    lastScale = scale;
    Box box = now;
    if (isUpright && pixels == scale) {
        // Sides on whole pixels keep edges and glyphs sharp.
        Vec2 low = transform * now.low, high = transform * now.high;
        Vec2 snappedLow = glm::round(low);
        box.high = box.low + glm::round(high - snappedLow) / pixels;
        transform.origin += snappedLow - low;
    }
    int generation = SpriteAtlas().Generation() + GlyphAtlas().Generation();
    bool isSame = glm::all(
        glm::lessThan(glm::abs(box.low - builtFor.low) + glm::abs(box.high - builtFor.high), Vec2(1e-3f)));
    if (!built || HasChanged() || !isSame || pixels != builtPixels || generation != atlasGeneration) {
        built = true;   // before building, which may ask for another go
        builtFor = box;
        builtPixels = pixels;
        atlasGeneration = generation;
        mesh.Clear();
        Guard::Run(this, "building its picture", [&] { Build(mesh, box, pixels); });
    }
    painter.Add(mesh, transform, color.WithAlpha(color.a * alpha), clip);
}
