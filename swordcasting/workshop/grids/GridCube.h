#pragma once

#include "engine/Component.h"
#include "swordcasting/sword/SwordData.h"

class CubeGridCreator;
class MeshRenderer;

// A cell of a part's grid, with room for one block. Empty, it is a flat tile.
class GridCube : public Component {
public:
    static constexpr int NoBlock = -1;

    Location location;
    Ref<CubeGridCreator> cubeGridCreator;

    int BlockId() const { return blockId; }
    bool HasBlock() const { return blockId != NoBlock; }
    Ref<SceneObject> Block() const { return block; }
    void SetBlock(int id);   // what is no block empties it

    bool IsShow() const { return m_IsShow; }   // hidden ones can't be aimed at; their blocks are still seen
    void SetShow(bool isShow);

private:
    int blockId = NoBlock;
    Ref<SceneObject> block;
    bool m_IsShow = true;
};
