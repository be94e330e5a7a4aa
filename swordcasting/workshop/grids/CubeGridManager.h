#pragma once

#include "swordcasting/SceneSingleton.h"
#include "swordcasting/sword/SwordLayout.h"

class CubeGridCreator;
class GridCube;
class Sword;

// The eight grids below its object, in which the workshop's sword lies. The object is neither turned nor scaled.
class CubeGridManager : public SwordCasting::MonoSingleton<CubeGridManager> {
public:
    Ref<Sword> sword;
    std::string splitAudio = "Play_Workshop_Split", combineAudio = "Play_Workshop_Join";
    Ref<SceneObject> upgradeWeaponVfx;   // an effect with the parameter "CubeSize"

    const std::vector<Ref<CubeGridCreator>>& Grids() const { return grids; }   // in the order of the types
    Ref<CubeGridCreator> GridOf(SwordPartType type) const { return grids[static_cast<size_t>(type)]; }
    Ref<GridCube> ShownCellUnder(const Vec3& worldPoint) const;
    void SetAllGridCreatorShow(bool isShow, bool showWhenHasChild);
    void UpdateCubeGridBySwordLevel(int swordLevel);

    // Its blocks, with the parts together. They glide there from wherever they are.
    void ShowSword(const SwordData& data);
    void RefreshData(SwordData& data) const;   // the blocks and places of all parts
    void ReactiveUpgradeEffect(const CubeGridCreator& grid);

    // Both take real time, and end with all grids in place. The parts go together in three stages.
    Routine Split(SwordCastingMode mode);
    Routine Combine(SwordLayout::Places places);
    void SetSplit(bool isSplit);   // apart, all blocks are cubes

    void OnCreate() override;

private:
    struct Slide {
        SwordPartType type;
        Vec3 to;
        bool joins = true;   // at the end of this way it meets the others
    };
    Routine SlideTogether(std::vector<Slide> slides, float speed);

    std::vector<Ref<CubeGridCreator>> grids;
};
