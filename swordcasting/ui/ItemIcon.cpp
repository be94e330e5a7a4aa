/*
 * Prefers the item's own icon in plain white; a block without one gets a shared sprite tinted with
 * its look, and otherwise the image is switched off.
 */
#include "swordcasting/ui/ItemIcon.h"

#include "engine/graphics/models/Material.h"
#include "engine/ui/drawing/Image.h"
#include "swordcasting/entities/SwordBlock.h"

void ShowItemIcon(Image& image, const BackpackItemInfo& item) {
    const Sprite& icon = item.itemConfigInfo().icon;
    Ref<SwordBlock> block = SwordBlock::Find(item.itemId);
    image.object->SetActive(icon || block);
    image.sprite = icon ? icon : Sprite("workshop/block");
    image.color = !icon && block ? block->Look().color : White;
}
