#pragma once

#include "engine/graphics/Drawable.h"

// A see-through cube with bright edges that marks a place. It is as large as its object's scale.
class HintCube : public Drawable {
public:
    Color color;

    Bounds WorldBounds() const override;
    bool IsIn(Pass pass) const override { return pass == Pass::Transparent; }
    void Draw(const DrawView& view) override;
};
