/*
 * Remembers where the object and its blade were during the last `time` seconds and turns that into
 * bands. The late update ages the pieces, drops the old ones and adds or moves the newest; AddTo
 * then brings the newest to the object's place at drawing, and AddPiece smooths the way between
 * pieces. A piece with isStart opens a band of its own, so that stretches before and after a pause
 * are not joined.
 */
#include "engine/effects/lines/Trail.h"

#include "engine/runtime/SmoothCurve.h"

#include <algorithm>

REGISTER_COMPONENT(Trail) {
    Field("time", &Trail::time);
    Field("blade", &Trail::blade);
    Field("spacing", &Trail::spacing);
    Field("emitting", &Trail::emitting);
    Operation("Clear", &Trail::Clear);
}

// Near the hand a blade may move against its tip, and the surface would be folded.
static constexpr float BladeStart = 0.35f;   // part of its length

void Trail::OnEnable() {
    Ribbon::OnEnable();
    Clear();
    bounds = Bounds();
    wasEmitting = false;
}

Trail::Piece Trail::Here() const {
    return {Position(), object->Rotation() * (blade * object->Scale()), 0, false};
}

void Trail::OnLateUpdate() {
    if (pieces.empty() && !emitting) {
        wasEmitting = false;
        return;
    }
    for (Piece& piece : pieces) piece.age += Time::Delta();
    auto isYoung = [this](const Piece& piece) { return piece.age < time; };
    // The pieces are in order of age, so everything before the first young one can go at once.
    pieces.erase(pieces.begin(), std::find_if(pieces.begin(), pieces.end(), isYoung));

    if (emitting) {
        Piece now = Here();
        bool goesOn = wasEmitting && !pieces.empty();
        now.isStart = !goesOn;
        // Measured from the last piece but one, because the last follows the object. With a
        // spacing of 0.05 and frames at 0, 0.02, 0.04 and 0.06, the second piece moves from 0.02
        // to 0.04 and stays there when a third is added at 0.06. A start is not replaced: the
        // piece before it belongs to another band.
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
    if (pieces.empty()) return;
    Vec3 low = pieces[0].position, high = low;
    for (const Piece& piece : pieces) {
        Vec3 tip = piece.position + piece.blade;
        low = glm::min(low, glm::min(piece.position, tip));
        high = glm::max(high, glm::max(piece.position, tip));
    }
    bounds = Bounds::FromCorners(low, high);
    bounds.extent += std::max(width, endWidth) * 0.5f;
}

void Trail::AddTo(RibbonBatch& batch) const {
    if (wasEmitting && !pieces.empty()) {   // a picture shows bodies where they were a moment ago
        const Piece shown = Here();
        pieces.back().position = shown.position;
        pieces.back().blade = shown.blade;
    }
    // Kept between calls for its memory, so it has to be emptied first.
    static std::vector<RibbonBatch::Point> band;
    band.clear();
    for (size_t i = 0; i < pieces.size(); ++i) {
        if (pieces[i].isStart) {
            batch.Add(band, glow);
            band.clear();
        }
        AddPiece(i, band);
    }
    batch.Add(band, glow);
}

// The points from a piece up to the next one.
void Trail::AddPiece(size_t index, std::vector<RibbonBatch::Point>& band) const {
    // At the ends of a band b and c stand in for the missing neighbours, so the curve never bends
    // toward a piece of another band.
    auto joined = [this](size_t i) { return i < pieces.size() && !pieces[i].isStart; };
    const Piece& b = pieces[index];
    const Piece& a = b.isStart || index == 0 ? b : pieces[index - 1];
    const Piece& c = joined(index + 1) ? pieces[index + 1] : b;
    const Piece& d = joined(index + 1) && joined(index + 2) ? pieces[index + 2] : c;
    // Swings are fast: straight lines between two frames would show as corners.
    int steps = blade == Zero || &c == &b ? 1 : 4;
    for (int step = 0; step < steps; ++step) {
        float part = static_cast<float>(step) / static_cast<float>(steps);
        // Ages are mixed too, so width and colour change smoothly: ages 0.2 and 0.1 with a time of
        // 0.3 give 0.5 halfway.
        float t = Clamp01(::Lerp(b.age, c.age, part) / time);
        RibbonBatch::Point& point = band.emplace_back();
        point.position = SmoothCurve(a.position, b.position, c.position, d.position, part);
        point.width = WidthAt(t);
        point.color = ColorAt(t);
        if (blade == Zero) continue;
        Vec3 whole = SmoothCurve(a.blade, b.blade, c.blade, d.blade, part);
        point.span = whole * (1 - BladeStart);
        // The middle of the part that is shown: of a blade 1 long, 0.675 with a span of 0.65,
        // which reaches from 0.35 to the tip.
        point.position += whole * (0.5f + BladeStart * 0.5f);
    }
}
