#include "swordcasting/workshop/grids/GridCube.h"

#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "swordcasting/entities/SwordBlock.h"

REGISTER_COMPONENT(GridCube) {}

void GridCube::SetBlock(int id) {
    if (id == blockId) return;
    if (block) block->Destroy();
    Ref<SwordBlock> original = SwordBlock::Find(id);
    blockId = original ? id : NoBlock;
    if (original) {
        block = Instantiate(Ref(original->object), Ref(object));
        block->SetLayer(object->Layer());
    }
    SetShow(m_IsShow);
}

void GridCube::SetShow(bool isShow) {
    m_IsShow = isShow;
    Get<MeshRenderer>()->SetEnabled(isShow && !HasBlock());
}
