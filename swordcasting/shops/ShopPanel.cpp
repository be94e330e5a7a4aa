/*
 * Runs the block shop with two lists made from the same entry prefab. The shop's side is built
 * once per opening from the stock, while the backpack's side follows the backpack's change event
 * and the filter, reusing its entries. Both the buy button and the entries' own onBuy end in the
 * static Buy, which changes only the backpack; its events then bring the display up to date.
 */
#include "swordcasting/shops/ShopPanel.h"

#include "core/save/CurrentPlot.h"
#include "engine/Templates.h"
#include "engine/data/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmPanel.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemConfigInfoBase.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/shops/ShopConfigData.h"
#include "swordcasting/ui/ItemInfoUIItem.h"

REGISTER_ENUM(FilterType) {
    Member("All", FilterType::All);
    Member("Normal", FilterType::Normal);
    Member("Skill", FilterType::Skill);
}

REGISTER_COMPONENT(ShopFilterItem) { Field("filterType", &ShopFilterItem::filterType); }

REGISTER_COMPONENT(ShopPanel) {
    Field("stock", &ShopPanel::shopConfigData);
    Field("shopItemContent", &ShopPanel::shopItemContent);
    Field("backpackItemContent", &ShopPanel::backpackItemContent);
    Field("itemPrefab", &ShopPanel::itemInfoPrefab);
    Field("gold", &ShopPanel::goldLabel);
    Field("buyButton", &ShopPanel::buyButton);
    Field("saleButton", &ShopPanel::saleButton);
    Field("closeButton", &ShopPanel::closeButton);
    Field("unlockAllItems", &ShopPanel::unlockAllItems);
}

void ShopFilterItem::OnCreate() {
    Get<Toggle>()->onChanged.Add(this, [this](bool on) {
        // Only the toggle switched on sets the filter; the one switched off reports as well. The
        // item has to lie below a ShopPanel.
        if (on) object->GetAbove<ShopPanel>()->SetFilterType(filterType);
    });
}

static Ref<Toggle> ChosenIn(const Ref<SceneObject>& content) {
    return content->Get<ToggleGroup>()->GetCurrentSelectToggle();
}

void ShopPanel::OnAwake() {
    instance = this;
    uiType.UIForms_Type = UIFormType::PopUp;
    BackpackData::OnItemInfosChanged.Add(this, &ShopPanel::RefreshBackpackUI);
    BackpackData::OnGoldChanged.Add(this, [this](int gold) { goldLabel->SetText(Format("{0:N0}", gold)); });
    closeButton->onClick.Add(this, &ShopPanel::Close);
    buyButton->onClick.Add(this, [this] {
        // The chosen toggle may be missing, in which case the click does nothing.
        if (Ref<Toggle> chosen = ChosenIn(shopItemContent)) Buy(chosen->Get<ItemInfoUIItem>()->Info());
    });
}

void ShopPanel::OnShow() {
    BaseUIForm::OnShow();
    InitShopUI();
    // InitShopUI fills only the shop's side, and the gold label is written nowhere but in the
    // event handler. This has to follow the base OnShow, as RefreshBackpackUI ignores calls while
    // the panel isn't shown.
    BackpackData::Instance().ForceRefresh();
}

void ShopPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    // Asked anew in each frame, since no handler here follows the toggles or the rebuilding of the
    // lists.
    buyButton->SetInteractable(bool(ChosenIn(shopItemContent)));
    saleButton->SetInteractable(bool(ChosenIn(backpackItemContent)));
}

Ref<ItemInfoUIItem> ShopPanel::AddEntry(Ref<SceneObject> content) {
    Ref<ItemInfoUIItem> item = Instantiate<ItemInfoUIItem>(itemInfoPrefab, content);
    // The list that an entry is put into decides how it is displayed.
    item->displayType = content == shopItemContent ? ItemDisplayType::Shop : ItemDisplayType::Backpack;
    item->onBuy.Add(Buy);
    item->Get<Toggle>()->SetGroup(content->Get<ToggleGroup>());
    return item;
}

void ShopPanel::InitShopUI() {
    shopItemContent->DestroyChildren();
    for (int id :
         unlockAllItems ? shopConfigData->All() : shopConfigData->OfferedAt(CurrentPlot().StoryPlotIndex())) {
        BackpackItemInfo info = ItemRepertory::GetBackpackItemInfoById(id);
        bool costsGold = info.GetCurrencyType() == ItemConfigInfoBase::CurrencyType::Gold;
        // Buy takes the price from the gold without looking at the currency, so an item for
        // vouchers must not get into this list.
        if (info.Type() == ItemType::SwordBlock && costsGold) AddEntry(shopItemContent)->SetInfo(info);
    }
}

void ShopPanel::RefreshBackpackUI(const std::vector<BackpackItemInfo>& itemInfos) {
    if (!isShow) return;
    // Takes in the hidden entries too, so that they are used again. With five entries and three
    // items two are hidden, and a fourth item brings one of them back.
    std::vector<Ref<ItemInfoUIItem>> entries = backpackItemContent->GetAllBelow<ItemInfoUIItem>(Which::All);
    while (entries.size() < itemInfos.size()) entries.push_back(AddEntry(backpackItemContent));
    for (size_t i = 0; i < entries.size(); ++i) {
        // The index is checked first, because there may be more entries than items. Entry i stands
        // for item i even under a filter; what is filtered out leaves its entry hidden instead of
        // moving the others up.
        bool isListed = i < itemInfos.size() &&
                        (filterType == FilterType::All || itemInfos[i].Type() == ItemType::SwordBlock);
        entries[i]->object->SetActive(isListed);
        if (isListed) entries[i]->SetInfo(itemInfos[i]);
    }
}

// The shop's side has nothing but blocks anyway.
void ShopPanel::SetFilterType(FilterType value) {
    // Leaves the filter and the list as they were.
    if (value == FilterType::Skill) return;
    filterType = value;
    RefreshBackpackUI(BackpackData::Instance().ItemInfos());
}

void ShopPanel::Buy(const BackpackItemInfo& info) {
    BackpackData& backpack = BackpackData::Instance();
    int price = info.itemConfigInfo().GetActualBuyPrice();
    if (backpack.Gold() < price) {
        ConfirmPanel::Ask(
            {.title = "Shop.TooLittleGold.Title", .content = "Shop.TooLittleGold.Desc", .isNotice = true});
    } else if (backpack.Add(info, 1) > 0) {
        // Paid only once the backpack has taken the item, so a full one costs nothing.
        backpack.SetGold(backpack.Gold() - price);
    }
}
