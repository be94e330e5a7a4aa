#include "ui/guide/HollowOutMask.h"

REGISTER_COMPONENT(HollowOutMask) {}

void HollowOutMask::SetTarget(Ref<Rect> from, Ref<Rect> to, float zoomInTime, float effectTime,
                              Edges outline) {
    m_FromTarget = from;
    m_ToTarget = to;
    m_ZoomInTime = zoomInTime;
    m_EffectTime = effectTime;
    m_Outline = outline;
    RefreshView();
}

void HollowOutMask::RefreshView() {
    if (!m_ToTarget) return SetMask({});
    Box target = m_ToTarget->BoxIn(GetRect());
    target.low -= Vec2(m_Outline.left, m_Outline.bottom);
    target.high += Vec2(m_Outline.right, m_Outline.top);
    if (m_ZoomInTime == 0 || !m_FromTarget) return SetMask(target);
    StartRoutine(Zoom(m_FromTarget->BoxIn(GetRect()), target));
}

void HollowOutMask::SetMask(const Box& value) {
    if (value.low == hole.low && value.high == hole.high) return;
    hole = value;
    Rebuild();
}

Routine HollowOutMask::Zoom(Box from, Box to) {
    constexpr float Pulse = 30;
    co_await MoveHole(from, to, m_ZoomInTime);
    co_await MoveHole(to, to.Grown(Pulse), m_EffectTime / 2);
    co_await MoveHole(to.Grown(Pulse), to, m_EffectTime / 2);
    SetMask(to);
}

Routine HollowOutMask::MoveHole(Box from, Box to, float seconds) {
    for (float passed = 0; passed < seconds; passed += Time::Delta()) {
        float part = passed / seconds;
        SetMask({glm::mix(from.low, to.low, part), glm::mix(from.high, to.high, part)});
        co_await NextFrame();
    }
}

void HollowOutMask::Build(UIMesh& mesh, const Box& box, float) {
    if (hole.low == Vec2(0) && hole.high == Vec2(0)) return mesh.AddBox(box);
    for (const Box& ring : {box, hole}) {
        for (Vec2 corner : {Vec2(0, 1), Vec2(1, 1), Vec2(1, 0), Vec2(0, 0)}) mesh.Add(ring.At(corner));
    }
    for (int side = 0; side < 4; ++side) {
        int next = (side + 1) % 4;
        mesh.Triangle(4 + side, side, next);
        mesh.Triangle(4 + side, next, 4 + next);
    }
}

bool HollowOutMask::IsHit(const Vec2& screenPoint) const {
    return !m_ToTarget || !m_ToTarget->Contains(screenPoint);
}
