#include "swordcasting/items/BackpackItemInfo.h"

#include "swordcasting/ItemRepertory.h"
#include "swordcasting/Sword.h"
#include "swordcasting/entities/EntityBase.h"

const ItemConfigInfoBase& BackpackItemInfo::Config() const {
    static const ItemConfigInfoBase blank;
    Ref<EntityBase> entity = ItemRepertory::GetEntityById(itemId);
    return entity ? entity->Config() : blank;
}

std::string BackpackItemInfo::GetName() const { return Config().GetName(); }

std::string BackpackItemInfo::GetDescription() const {
    if (Type() == ItemType::SwordPart) return Sword::CalculateSwordPartProperty(*this).GetDescription();
    return Config().GetDescription();
}

int BackpackItemInfo::GetMaxStackCount() const { return Config().maxStack; }
