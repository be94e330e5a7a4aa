#include "engine/effects/lines/Trail.h"

#include <algorithm>

REGISTER_COMPONENT(Trail) {
    Field("time", &Trail::time);
    Field("blade", &Trail::blade);
    Field("spacing", &Trail::spacing);
    Field("emitting", &Trail::emitting);
    Operation("Clear", &Trail::Clear);
}

void Trail::OnEnable() {
    Ribbon::OnEnable();
    Clear();
    bounds = Bounds();
    wasEmitting = false;
}

void Trail::OnLateUpdate() {
    if (pieces.empty() && !emitting) {
        wasEmitting = false;
        return;
    }
    for (Piece& piece : pieces) piece.age += Time::Delta();
    auto isYoung = [this](const Piece& piece) { return piece.age < time; };
    pieces.erase(pieces.begin(), std::find_if(pieces.begin(), pieces.end(), isYoung));

    if (emitting) {
        Piece now{Position(), object->Rotation() * (blade * object->Scale()), 0, false};
        bool goesOn = wasEmitting && !pieces.empty();
        now.isStart = !goesOn;
        bool isNear = goesOn && !pieces.back().isStart && pieces.size() > 1 &&
                      Distance(pieces[pieces.size() - 2].position, now.position) < spacing &&
                      Distance(pieces[pieces.size() - 2].blade, now.blade) < spacing;
        if (isNear) {
            pieces.back() = now;
        } else {
            pieces.push_back(now);
        }
    }
    wasEmitting = emitting;

    bounds = Bounds();
    for (const Piece& piece : pieces) {
        bounds.Include(piece.position);
        bounds.Include(piece.position + piece.blade);
    }
    if (!bounds.IsEmpty()) bounds.extent += std::max(width, endWidth) * 0.5f;
}

// A smooth curve through b and c.
static Vec3 Curve(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, float t) {
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                   (3.0f * b - a - 3.0f * c + d) * t * t * t);
}

void Trail::AddTo(RibbonBatch& batch) const {
    static std::vector<RibbonBatch::Point> band;
    band.clear();
    // Swings are fast: straight lines between two frames would show as corners.
    int steps = blade == Zero ? 1 : 4;
    size_t count = pieces.size();
    for (size_t i = 0; i < count; ++i) {
        if (pieces[i].isStart) {
            batch.Add(band, glow);
            band.clear();
        }
        bool isLast = i + 1 == count || pieces[i + 1].isStart;
        const Piece& a = pieces[i > 0 && !pieces[i].isStart ? i - 1 : i];
        const Piece& b = pieces[i];
        const Piece& c = pieces[isLast ? i : i + 1];
        const Piece& d = pieces[isLast || i + 2 >= count || pieces[i + 2].isStart ? std::min(i + 1, count - 1) : i + 2];
        for (int step = 0; step < (isLast ? 1 : steps); ++step) {
            float part = static_cast<float>(step) / static_cast<float>(steps);
            float t = Clamp01(::Lerp(b.age, c.age, part) / time);
            RibbonBatch::Point point;
            point.position = Curve(a.position, b.position, c.position, d.position, part);
            point.width = WidthAt(t);
            point.color = ColorAt(t);
            if (blade != Zero) {
                point.span = Curve(a.blade, b.blade, c.blade, d.blade, part);
                point.position += point.span * 0.5f;
            }
            band.push_back(point);
        }
    }
    batch.Add(band, glow);
}
