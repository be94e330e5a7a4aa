/*
 * Feeds its points to a RibbonBatch as one band, with width and colour taken by the share of
 * points passed, not by length.
 */
#include "engine/effects/lines/Line.h"

#include <algorithm>

REGISTER_COMPONENT(Line) {
    Field("points", &Line::points);
    Field("inWorld", &Line::inWorld);
    Field("isClosed", &Line::isClosed);
    Operation("SetPoint", &Line::SetPoint);
}

void Line::SetPoint(int index, const Vec3& point) {
    if (index < 0) return;
    if (static_cast<size_t>(index) >= points.size()) points.resize(static_cast<size_t>(index) + 1, Zero);
    points[static_cast<size_t>(index)] = point;
}

Bounds Line::WorldBounds() const {
    if (points.size() < 2) return {};
    Bounds bounds;
    for (const Vec3& point : points) bounds.Include(inWorld ? point : object->ToWorld(point));
    // Half the greater width, since the ribbon reaches that far to each side of its points.
    bounds.extent += std::max(width, endWidth) * 0.5f;
    return bounds;
}

void Line::AddTo(RibbonBatch& batch) const {
    static std::vector<RibbonBatch::Point> band;
    band.clear();
    // Closed, four points make five: the modulo brings back the first, and t runs 0, 0.25, 0.5,
    // 0.75, 1.
    size_t count = points.size() + (isClosed && !points.empty() ? 1 : 0);
    for (size_t i = 0; i < count; ++i) {
        const Vec3& point = points[i % points.size()];
        float t = count > 1 ? static_cast<float>(i) / static_cast<float>(count - 1) : 0;
        band.push_back({inWorld ? point : object->ToWorld(point), WidthAt(t), ColorAt(t), Zero});
    }
    batch.Add(band, glow);
}
