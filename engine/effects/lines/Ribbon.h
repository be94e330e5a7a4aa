#pragma once

#include "engine/effects/drawing/RibbonBatch.h"
#include "engine/graphics/Drawable.h"

// Base of trails, lines and other bands. All those on one layer are drawn together, so hundreds cost little.
class Ribbon : public Drawable {
public:
    float width = 0.1f, endWidth = -1;    // units; the end is as wide as the start if it is below 0
    Color color, endColor{1, 1, 1, -1};   // the end has the start's colour if its alpha is below 0
    float alpha = 1, endAlpha = 1;        // times that of the colours
    float glow = 0;                       // 0 paints over what is behind, 1 adds light

    // Adds its bands, seen as in `view`.
    virtual void AddTo(RibbonBatch& batch) const = 0;

    bool IsIn(Pass) const override { return false; }
    void Draw(const DrawView&) override {}
    void OnEnable() override;
    void OnDisable() override;

protected:
    // At t = 0 the start, at 1 the end.
    float WidthAt(float t) const { return ::Lerp(width, endWidth < 0 ? width : endWidth, t); }
    Color ColorAt(float t) const;
};
