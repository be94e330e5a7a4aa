#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

// Squared paper for the camera on its object: fine lines, and stronger ones further apart.
class GLGridCreator : public Component {
public:
    enum class GridType { None = 0, Small, Mixed, Large };

    GridType gridType = GridType::Mixed;
    Vec3 start{0};      // a corner, seen from the camera's parent
    Vec3 gridSize{0};   // flat when y is 0
    float smallStep = 1, largeStep = 3;
    Color mainColor{1, 1, 0, 1}, subColor = White;

    void OnDrawHelpers() override;

private:
    void DrawLines(float step, const Color& color) const;
};
