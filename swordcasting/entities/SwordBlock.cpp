/*
 * Finds blocks in the catalogue and works out their price and look.
 */
#include "swordcasting/entities/SwordBlock.h"

#include "engine/graphics/models/MeshRenderer.h"
#include "swordcasting/ItemRepertory.h"

REGISTER_RECORD(SwordBlockConfigInfo) { Field("swordProperty", &SwordBlockConfigInfo::swordProperty); }

REGISTER_COMPONENT(SwordBlock) {
    Field("configInfo", &SwordBlock::configInfo);
    Field("letter", &SwordBlock::letter);
}

// A base price of 10 at quality 3 gives 10 * 8 = 80; quality 0 leaves it at 10.
int SwordBlockConfigInfo::GetActualBuyPrice() const { return basePrice * (1 << static_cast<int>(quality)); }

Ref<SwordBlock> SwordBlock::Find(int id) {
    Ref<SceneObject> item = ItemRepertory::GetItemPrefabById(id);
    return item ? item->Get<SwordBlock>() : nullptr;
}

// Needs a renderer with at least one material.
const Material& SwordBlock::Look() const { return *Get<MeshRenderer>()->Materials()[0]; }

bool SwordBlock::IsSoldAsTransparent() const {
    constexpr int Price = 2;
    // Compares the base price, so quality plays no part.
    return configInfo.currencyType == ItemConfigInfoBase::CurrencyType::Voucher &&
           configInfo.basePrice == Price;
}
