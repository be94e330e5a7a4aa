#pragma once

#include "engine/ui/drawing/Graphic.h"

// A line through points, seen from the pivot of its rectangle. The points may change at any time.
class Polyline : public Graphic {
public:
    std::vector<Vec2> points;
    float width = 4;

    Polyline() { takesPointer = false; }

    void Build(UIMesh& mesh, const Box& box, float pixels) override;
    bool HasChanged() const override { return points != builtPoints || width != builtWidth; }

private:
    std::vector<Vec2> builtPoints;
    float builtWidth = 0;
};
