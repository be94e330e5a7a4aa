#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "swordcasting/items/ItemTypes.h"

// A level mat of cells, which knows the middle of the cell that a point lies in.
class GridPlane : public Component {
public:
    Vec2 gridSize{1};   // of a cell
    SwordPartType partType = SwordPartType::Grid;

    Vec3 GetBlockScale() const;   // of a block of that part in a cell
    static Vec3 GetBoxColliderSize(SwordPartType partType);

    void SetCells(int width, int height);   // along x and z
    void SetColor(const Color& color);
    Vec3 GetFixedPos(const Vec3& pos) const;

private:
    int m_Width = 1, m_Height = 1;
};
