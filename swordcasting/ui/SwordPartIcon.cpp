/*
 * Draws a sword part as one coloured square for each of its blocks, scaled to fit the box and
 * centred in it. The picture is rebuilt only when the id changes.
 */
#include "swordcasting/ui/SwordPartIcon.h"

#include "engine/graphics/models/Material.h"
#include "swordcasting/entities/SwordBlock.h"
#include "swordcasting/entities/SwordPart.h"

#include <utility>

REGISTER_COMPONENT(SwordPartIcon) {}

void SwordPartIcon::Show(int id) {
    if (std::exchange(partId, id) != id) Rebuild();
}

void SwordPartIcon::Build(UIMesh& mesh, const Box& box, float) {
    constexpr float LargestBlock = 10;
    Ref<SwordPart> part = SwordPart::Find(partId);
    if (!part) return;
    const std::vector<SwordData::SwordBlockInfo>& blocks = part->configInfo.SwordPartInfo().blockInfos;
    auto placeOf = [](const SwordData::SwordBlockInfo& block) {
        return -Vec2(block.location.y, block.location.x);
    };
    // Starts from the first block, so a part needs at least one.
    Box all{placeOf(blocks.at(0)), placeOf(blocks.at(0))};
    for (const auto& block : blocks) all.Include(placeOf(block));
    // The size runs between the middles of the outer blocks, hence one more: five in a row span 4
    // but need 5. In a box of 100 by 20 both ways allow 20, and the limit makes it 10.
    Vec2 fit = box.Size() / (all.Size() + 1.0f);
    float size = std::min({fit.x, fit.y, LargestBlock});
    for (const auto& block : blocks) {
        Vec2 middle = box.Center() + (placeOf(block) - all.Center()) * size;
        mesh.AddBox(Box{middle, middle}.Grown(size / 2), SwordBlock::Find(block.itemId)->Look().color);
    }
}
