#pragma once

#include "engine/ui/layouts/LayoutGroup.h"

// Children as cells of one size, row by row.
class GridLayout : public LayoutGroup {
public:
    Vec2 cell{100};
    Vec2 spacing{0};
    int columns = 0;   // 0: as many as there is room for

    bool Arrange(Rect& rect) override;
};
