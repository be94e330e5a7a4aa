#pragma once

#include "engine/Color.h"
#include "engine/Math.h"

#include <vector>

struct DrawView;

// Draws many bands with one call. A band turns its flat side to the viewer, or lies as its points say.
class RibbonBatch {
public:
    struct Point {
        Vec3 position{0};   // in its middle
        float width = 0.1f;
        Color color;
        Vec3 span{0};   // from edge to edge; zero: toward both sides, as seen
    };

    explicit RibbonBatch(const DrawView& view) : view(view) {}
    // `glow`: 0 paints over what is behind, 1 adds light.
    void Add(const std::vector<Point>& band, float glow);
    void Draw();

private:
    const DrawView& view;
};
