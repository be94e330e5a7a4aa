#include "swordcasting/workshop/grids/GridPlane.h"

#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(GridPlane) {
    Field("gridSize", &GridPlane::gridSize);
    Field("part", &GridPlane::partType);
}

Vec3 GridPlane::GetBlockScale() const {
    using enum SwordPartType;
    const bool isFlat = partType == Head || partType == LeftBlade || partType == RightBlade;
    return {gridSize.x, partType == Grid ? 1 : isFlat ? 0.25f : 0.5f, gridSize.y};
}

Vec3 GridPlane::GetBoxColliderSize(SwordPartType partType) {
    switch (partType) {
        case SwordPartType::Head:
        case SwordPartType::Grid:
        case SwordPartType::Hand: return {0.75f, 1, 1.25f};
        case SwordPartType::LeftBlade:
        case SwordPartType::RightBlade: return {1.25f, 1, 0.75f};
        case SwordPartType::TopRidge: return {0.75f, 1.25f, 0.75f};
        default: return {1, 1, 1};
    }
}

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
