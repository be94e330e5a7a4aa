#include "engine/ui/drawing/Polyline.h"

#include <glm/geometric.hpp>

REGISTER_COMPONENT(Polyline) {
    Field("points", &Polyline::points);
    Field("width", &Polyline::width);
}

// One strip; at each point its sides meet on the line that halves the angle.
void Polyline::Build(UIMesh& mesh, const Box&, float pixels) {
    builtPoints = points;
    builtWidth = width;
    std::vector<Vec2> way;
    for (const Vec2& point : points) {
        if (way.empty() || glm::distance(way.back(), point) > 0.01f) way.push_back(point);
    }
    if (way.size() < 2) return;
    auto across = [&](size_t i) {   // of the piece that begins there
        Vec2 along = glm::normalize(way[i + 1] - way[i]);
        return Vec2(-along.y, along.x);
    };
    const float feather = 1 / pixels;   // the edge fades over a pixel
    const float half = std::max(width / 2 - feather / 2, 0.0f);
    for (size_t i = 0; i < way.size(); ++i) {
        Vec2 before = across(i == 0 ? 0 : i - 1), after = across(i + 1 == way.size() ? i - 1 : i);
        Vec2 middle = glm::normalize(before + after + Vec2(1e-6f));
        middle /= std::max(glm::dot(middle, after), 0.3f);   // sharp turns are cut short
        int first = mesh.Add(way[i] - middle * (half + feather), White.WithAlpha(0));
        mesh.Add(way[i] - middle * half);
        mesh.Add(way[i] + middle * half);
        mesh.Add(way[i] + middle * (half + feather), White.WithAlpha(0));
        if (i == 0) continue;
        for (int strip = 0; strip < 3; ++strip) {
            mesh.Triangle(first - 4 + strip, first - 3 + strip, first + 1 + strip);
            mesh.Triangle(first - 4 + strip, first + 1 + strip, first + strip);
        }
    }
}
