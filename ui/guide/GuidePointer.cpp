#include "ui/guide/GuidePointer.h"

#include "engine/sound/Sound.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/Polyline.h"
#include "ui/guide/HollowOutMask.h"

REGISTER_COMPONENT(GuidePointer) {
    Field("mask", &GuidePointer::m_Mask);
    Field("line", &GuidePointer::m_LineRenderer);
    Field("drawLineAudio", &GuidePointer::drawLineAudio);
}

bool GuidePointer::HasTarget() const {
    return target.element && target.element->object->IsActiveInHierarchy();
}

void GuidePointer::Darken() {
    object->SetActive(true);
    m_LineRenderer->points.clear();
    m_Mask->SetTarget(nullptr, nullptr, 0, 0);
}

Routine GuidePointer::Point() {
    if (!HasTarget()) co_return;
    m_Mask->SetTarget(&m_Mask->GetRect(), target.element, target.zoomInTime, target.effectTime);
    co_await Seconds(target.zoomInTime + target.effectTime);
    if (HasTarget()) co_await DrawLine();
}

std::vector<Vec2> GuidePointer::Corners() const {
    std::vector<Vec2> corners;
    for (const Vec2& corner : {target.line[1], target.line[2]}) {
        if (corner != Vec2(0)) corners.push_back(UI::FromViewport(corner));
    }
    if (!target.words || corners.empty()) return corners;
    target.words->Refresh();
    const Box words = target.words->ScreenBox();
    const float bend = corners.front().x;
    // On a narrow screen they lie over the bend.
    if (bend > words.low.x && bend < words.high.x) return {{bend, words.low.y}};
    const float height = words.Center().y;
    return {{bend, height}, {bend < words.low.x ? words.low.x : words.high.x, height}};
}

Routine GuidePointer::DrawLine() {
    constexpr float LegTime = 0.5f;
    auto local = [this](const Vec2& pixels) { return m_LineRenderer->GetRect().FromScreen(pixels); };
    std::vector<Vec2>& points = m_LineRenderer->points;
    // Screens differ in shape: the line begins at the element wherever that has ended up.
    Box element = target.element->ScreenBox();
    points = {local(glm::clamp(UI::FromViewport(target.line[0]), element.low, element.high))};
    int playing = Sound::Post(drawLineAudio);
    for (const Vec2& corner : Corners()) {
        Vec2 from = points.back(), to = local(corner);
        points.push_back(from);
        for (float passed = 0; passed < LegTime; passed += Time::Delta()) {
            points.back() = glm::mix(from, to, passed / LegTime);
            co_await NextFrame();
        }
        points.back() = to;
    }
    Sound::Stop(playing);
}
