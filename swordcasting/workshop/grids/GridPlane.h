#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

// A level mat of cells, which knows the middle of the cell that a point lies in.
class GridPlane : public Component {
public:
    Vec2 gridSize{1};   // of a cell

    void SetCells(int width, int height);   // along x and z
    void SetColor(const Color& color);
    Vec3 GetFixedPos(const Vec3& pos) const;

private:
    int m_Width = 1, m_Height = 1;
};
