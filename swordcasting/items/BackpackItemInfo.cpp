/*
 * Answers questions about an owned item by looking its id up in the catalogue at each call, so
 * that the entry itself need hold only its id, its count and its own state.
 */
#include "swordcasting/items/BackpackItemInfo.h"

#include "swordcasting/ItemRepertory.h"
#include "swordcasting/Sword.h"
#include "swordcasting/entities/EntityBase.h"

const ItemConfigInfoBase& BackpackItemInfo::itemConfigInfo() const {
    // Static because a reference to it is handed out, which must stay valid after the call.
    static const ItemConfigInfoBase blank;
    Ref<EntityBase> entity = ItemRepertory::GetEntityById(itemId);
    return entity ? entity->Config() : blank;
}

std::string BackpackItemInfo::GetName() const { return itemConfigInfo().GetName(); }

std::string BackpackItemInfo::GetDescription() const {
    if (Type() == ItemType::SwordPart) return Sword::CalculateSwordPartProperty(*this).GetDescription();
    return itemConfigInfo().GetDescription();
}

ItemConfigInfoBase::CurrencyType BackpackItemInfo::GetCurrencyType() const {
    return itemConfigInfo().currencyType;
}

int BackpackItemInfo::GetMaxStackCount() const { return itemConfigInfo().maxStack; }
