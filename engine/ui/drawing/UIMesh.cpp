/*
 * Collects corners and the triangles that refer to them by index. Boxes and convex outlines are
 * split into triangles as they are added; Cut works on an outline before that, so a shape can be
 * cut several times and then added.
 */
#include "engine/ui/drawing/UIMesh.h"

#include <glm/geometric.hpp>

void UIMesh::Clear() {
    corners.clear();
    triangles.clear();
    picture.reset();
}

int UIMesh::Add(const Vec2& place, const Color& color) {
    corners.push_back({place, color});
    return static_cast<int>(corners.size()) - 1;
}

void UIMesh::Triangle(int a, int b, int c) {
    for (int corner : {a, b, c}) triangles.push_back(static_cast<uint32_t>(corner));
}

void UIMesh::AddBox(const Box& place, const Color& color) { AddBox(place, {}, From::Color, color); }

void UIMesh::AddBox(const Box& place, const Box& texture, From from, const Color& color, bool isTinted) {
    auto first = static_cast<uint32_t>(corners.size());
    corners.push_back({place.low, color, texture.low, from, isTinted});
    corners.push_back({{place.high.x, place.low.y}, color, {texture.high.x, texture.low.y}, from, isTinted});
    corners.push_back({place.high, color, texture.high, from, isTinted});
    corners.push_back({{place.low.x, place.high.y}, color, {texture.low.x, texture.high.y}, from, isTinted});
    for (uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) triangles.push_back(first + corner);
}

void UIMesh::AddShape(const std::vector<Corner>& outline) {
    auto first = static_cast<uint32_t>(corners.size());
    corners.insert(corners.end(), outline.begin(), outline.end());
    // A fan around the first corner: five corners give three triangles, fewer than three give
    // none.
    for (uint32_t i = 2; i < outline.size(); ++i) {
        for (uint32_t corner : {0u, i - 1, i}) triangles.push_back(first + corner);
    }
}

// Walks round the outline, keeps the corners on the inner side and adds one where an edge crosses
// the line. An outline wholly behind the line ends up empty.
void UIMesh::Cut(std::vector<Corner>& outline, const Vec2& point, const Vec2& inward) {
    std::vector<Corner> kept;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Corner& a = outline[i];
        const Corner& b = outline[(i + 1) % outline.size()];
        float insideA = glm::dot(a.place - point, inward), insideB = glm::dot(b.place - point, inward);
        if (insideA >= 0) kept.push_back(a);
        if ((insideA >= 0) == (insideB >= 0)) continue;
        // The share of the edge before the crossing: distances 3 and -1 give 0.75. The divisor
        // cannot be zero, as just one of the two is negative.
        float t = insideA / (insideA - insideB);
        kept.push_back({glm::mix(a.place, b.place, t), Color::Lerp(a.color, b.color, t),
                        glm::mix(a.texture, b.texture, t), a.from, a.isTinted});
    }
    outline = std::move(kept);
}
