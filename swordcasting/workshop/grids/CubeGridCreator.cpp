#include "swordcasting/workshop/grids/CubeGridCreator.h"

#include "engine/Templates.h"
#include "engine/data/Format.h"
#include "swordcasting/sword/SwordLayout.h"
#include "swordcasting/workshop/grids/GridCube.h"
#include "swordcasting/workshop/grids/GridPlane.h"

#include <algorithm>

REGISTER_COMPONENT(CubeGridCreator) {
    Field("partType", &CubeGridCreator::partType);
    Field("cell", &CubeGridCreator::gridCubePrefab);
    Field("mat", &CubeGridCreator::mat);
    Field("matColor", &CubeGridCreator::matColor);
}

void CubeGridCreator::GenerateGrid() {
    Size size = SwordLayout::FullSize(partType);
    for (int y = 0; y < size.width; ++y) {
        for (int x = 0; x < size.length; ++x) {
            Ref<GridCube> cell = m_GridCubes.emplace_back(Instantiate<GridCube>(gridCubePrefab, Ref(object)));
            cell->object->SetName(Format("[{0},{1}]", x, y));
            cell->object->SetLocalPosition(SwordLayout::CellPosition(partType, {x, y}));
            cell->location = {x, y};
            cell->cubeGridCreator = this;
        }
    }
    mat->SetCells(size.length, size.width);
    mat->SetColor(matColor);
}

void CubeGridCreator::SetActualSizeByLevel(int level) {
    Size full = SwordLayout::FullSize(partType), usable = SwordLayout::GetActualSizeByLevel(partType, level);
    Location first{(full.length - usable.length) / 2, (full.width - usable.width) / 2};
    for (const Ref<GridCube>& cell : m_GridCubes) {
        cell->object->SetActive(usable.Contains({cell->location.x - first.x, cell->location.y - first.y}));
    }
}

Ref<GridCube> CubeGridCreator::CellAt(const Location& location) const {
    Size size = SwordLayout::FullSize(partType);
    if (!size.Contains(location)) return nullptr;
    const Ref<GridCube>& cell = m_GridCubes[static_cast<size_t>(location.y * size.length + location.x)];
    return cell->object->IsActive() ? cell : nullptr;
}

Ref<GridCube> CubeGridCreator::CellUnder(const Vec3& worldPoint) const {
    Vec3 fromFirst = mat->GetFixedPos(worldPoint) - m_GridCubes.front()->Position();
    return CellAt({RoundHalfToEven(fromFirst.x), RoundHalfToEven(-fromFirst.z)});
}

void CubeGridCreator::SetAllGridShow(bool isShow, bool showWhenHasChild) {
    for (const Ref<GridCube>& cell : m_GridCubes)
        cell->SetShow(isShow || (showWhenHasChild && cell->HasBlock()));
    mat->object->SetActive(isShow);
}

bool CubeGridCreator::IsEmpty() const {
    return std::ranges::none_of(m_GridCubes, [](const Ref<GridCube>& cell) { return cell->HasBlock(); });
}

void CubeGridCreator::Fill(const std::vector<SwordData::SwordBlockInfo>& blocks) {
    for (const Ref<GridCube>& cell : m_GridCubes) {
        auto block = std::ranges::find(blocks, cell->location, &SwordData::SwordBlockInfo::location);
        cell->SetBlock(block != blocks.end() && cell->object->IsActive() ? block->itemId : GridCube::NoBlock);
    }
}

std::vector<SwordData::SwordBlockInfo> CubeGridCreator::BlockInfos() const {
    std::vector<SwordData::SwordBlockInfo> blocks;
    Size size = SwordLayout::FullSize(partType);
    for (int x = 0; x < size.length; ++x) {
        for (int y = 0; y < size.width; ++y) {
            Ref<GridCube> cell = CellAt({x, y});
            if (!cell || !cell->HasBlock()) continue;
            blocks.push_back(
                {cell->BlockId(), {x, y}, object->LocalPosition() + cell->object->LocalPosition()});
        }
    }
    return blocks;
}

Bounds CubeGridCreator::ModelBounds() const {
    Bounds bounds;
    for (const Ref<GridCube>& cell : m_GridCubes) {
        if (cell->HasBlock()) bounds.Include(Bounds{cell->Position(), Vec3(0.5f)});
    }
    return bounds.IsEmpty() ? Bounds{Position(), Zero} : bounds;
}

Vec3 CubeGridCreator::GetFocusCenter() const {
    constexpr float SlideBack = 0.2f;   // of its length; the list of parts covers that side
    Bounds bounds = ModelBounds();
    return bounds.center - object->Forward() * (2 * bounds.extent.z * SlideBack);
}
