/*
 * Registers the names under which item data is read into the config, works out the sale price and
 * looks up the texts for the stored keys.
 */
#include "swordcasting/ItemConfigInfoBase.h"

#include "core/config/L10NManager.h"
#include "engine/Type.h"

using ItemCurrencyType = ItemConfigInfoBase::CurrencyType;
REGISTER_ENUM(ItemCurrencyType) {
    Member("Gold", ItemCurrencyType::Gold);
    Member("Voucher", ItemCurrencyType::Voucher);
}

REGISTER_RECORD(ItemConfigInfoBase) {
    Field("name", &ItemConfigInfoBase::name);
    Field("description", &ItemConfigInfoBase::description);
    Field("canSale", &ItemConfigInfoBase::canSale);
    Field("basePrice", &ItemConfigInfoBase::basePrice);
    Field("currencyType", &ItemConfigInfoBase::currencyType);
    Field("saleRatio", &ItemConfigInfoBase::saleRatio);
    Field("quality", &ItemConfigInfoBase::quality);
    Field("icon", &ItemConfigInfoBase::icon);
    Field("maxStack", &ItemConfigInfoBase::maxStack);
}

// Starts from the virtual buy price, so an override of that changes this too. Fractions are
// dropped: 25 at a ratio of 0.5 gives 12.5, so 12.
int ItemConfigInfoBase::GetActualSalePrice() const {
    return Truncate(saleRatio * static_cast<float>(GetActualBuyPrice()));
}

std::string ItemConfigInfoBase::GetName() const {
    return L10NManager::GetCurrentL10NContentByKey(name, name);
}

std::string ItemConfigInfoBase::GetDescription() const {
    return L10NManager::GetCurrentL10NContentByKey(description, description);
}
