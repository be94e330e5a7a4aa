#include "swordcasting/workshop/grids/GridPlane.h"

#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(GridPlane) { Field("gridSize", &GridPlane::gridSize); }

void GridPlane::SetCells(int width, int height) {
    m_Width = width;
    m_Height = height;
    object->SetLocalScale(
        {gridSize.x * static_cast<float>(width), 1, gridSize.y * static_cast<float>(height)});
}

void GridPlane::SetColor(const Color& color) { Get<MeshRenderer>()->SetColor(color); }

// With an odd count the mat's middle is that of a cell, with an even one the line between two.
static float SnapToCell(float fromMiddle, float cell, int count) {
    float half = cell / 2;
    return count % 2 == 1 ? cell * std::ceil((fromMiddle - half) / cell)
                          : cell * std::ceil(fromMiddle / cell) - half;
}

Vec3 GridPlane::GetFixedPos(const Vec3& pos) const {
    Vec3 way = pos - Position();
    return Position() +
           Vec3(SnapToCell(way.x, gridSize.x, m_Width), 0, SnapToCell(way.z, gridSize.y, m_Height));
}
