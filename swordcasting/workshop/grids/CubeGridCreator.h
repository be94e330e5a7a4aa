#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/graphics/Bounds.h"
#include "swordcasting/sword/SwordData.h"

class GridCube;
class GridPlane;

// The cells in which one part of the sword lies.
class CubeGridCreator : public Component {
public:
    SwordPartType partType = SwordPartType::Body;
    Ref<SceneObject> gridCubePrefab;
    Ref<GridPlane> mat;   // under the cells, while the empty ones are shown
    Color matColor;

    void GenerateGrid();
    // Leaves the cells in the middle that a sword of this level may use.
    void SetActualSizeByLevel(int level);

    const std::vector<Ref<GridCube>>& GridCubes() const { return m_GridCubes; }
    Ref<GridCube> CellAt(const Location& location) const;   // absent outside the usable ones
    Ref<GridCube> CellUnder(const Vec3& worldPoint) const;
    void SetAllGridShow(bool isShow, bool showWhenHasChild);

    bool IsEmpty() const;
    void Clear() { Fill({}); }
    void Fill(const std::vector<SwordData::SwordBlockInfo>& blocks);   // with these alone
    std::vector<SwordData::SwordBlockInfo> BlockInfos() const;

    Bounds ModelBounds() const;   // in the world; a point at the grid when it is empty
    Vec3 GetFocusCenter() const;

private:
    std::vector<Ref<GridCube>> m_GridCubes;   // row by row
};
