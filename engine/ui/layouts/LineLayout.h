#pragma once

#include "engine/ui/layouts/LayoutGroup.h"

// Children in a line. `stretch` gives them all the room across it.
class LineLayout : public LayoutGroup {
public:
    float spacing = 0;
    bool stretch = false;

    bool Arrange(Rect& rect) override;

protected:
    virtual int Axis() const = 0;   // 0 along x, 1 along y
};

class RowLayout : public LineLayout {
    int Axis() const override { return 0; }
};

class ColumnLayout : public LineLayout {
    int Axis() const override { return 1; }
};
