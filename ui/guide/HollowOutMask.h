#pragma once

#include "engine/ui/drawing/Graphic.h"

// Dims its rectangle except for a hole around one element, and lets the pointer through there only.
class HollowOutMask : public Graphic {
public:
    // The hole shrinks from `from` onto `to` and pulses once; with no time to zoom it is there at once. There
    // is no hole without `to`.
    void SetTarget(Ref<Rect> from, Ref<Rect> to, float zoomInTime, float effectTime, Edges outline = {});
    void RefreshView();
    void SetMask(const Box& value);   // all zero: no hole
    const Box& Hole() const { return hole; }

    void Build(UIMesh& mesh, const Box& box, float pixels) override;
    bool IsHit(const Vec2& screenPoint) const override;

private:
    Routine Zoom(Box from, Box to);
    Routine MoveHole(Box from, Box to, float seconds);

    Ref<Rect> m_FromTarget, m_ToTarget;
    Edges m_Outline;
    float m_ZoomInTime = 0, m_EffectTime = 0.15f;
    Box hole;
};
