/*
 * Runs the shop from opening to closing. OnShow builds the list from OfferedItems and selects the
 * first entry; from then on the selection passes through SetCurrentSelectShopItem, which fills the
 * detail card and sets the state of the buy button. A purchase puts the item into the backpack,
 * takes the price and, for a one-off item, lets the entry shrink before RemoveSoldEntry drops it
 * and picks the next. The backpack's events keep the counts and the gold current, so the purchase
 * code doesn't touch those labels.
 */
#include "swordcasting/shops/NewShopPanel.h"

#include "battle/rest/RestRoomManager.h"
#include "core/save/CurrentPlot.h"
#include "core/util/EngineExtensions.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/data/Format.h"
#include "engine/data/Text.h"
#include "engine/services/Adverts.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "frontend/archive/DataSystem.h"
#include "player/input/PlayerInputManager.h"
#include "social/AppPage.h"
#include "social/skins/Skin.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/shops/ShopConfigData.h"
#include "swordcasting/shops/ShopItem.h"
#include "ui/framework/ReadingTime.h"
#include "ui/selection/ScrollRectElementLocator.h"

#include <algorithm>

REGISTER_COMPONENT(NewShopPanel) {
    Field("stock", &NewShopPanel::shopConfigData);
    Field("list", &NewShopPanel::list);
    Field("itemPrefab", &NewShopPanel::itemInfoPrefab);
    Field("detailPanel", &NewShopPanel::detailPanel);
    Field("firstAidKits", &NewShopPanel::firstAidKitLabel);
    Field("nanoPaint", &NewShopPanel::nanoPaintLabel);
    Field("vouchers", &NewShopPanel::voucherLabel);
    Field("gold", &NewShopPanel::goldLabel);
    Field("closeButton", &NewShopPanel::closeButton);
    Field("confirmButton", &NewShopPanel::confirmPurchaseButton);
    Field("getVoucherButton", &NewShopPanel::getVoucherButton);
    Field("nativeAdContainer", &NewShopPanel::nativeAdContainer);
    Field("openShopAudio", &NewShopPanel::openShopAudio);
    Field("buyAudio", &NewShopPanel::buyAudio);
    Field("unlockAllItems", &NewShopPanel::unlockAllItems);
}

static bool IsConsumable(int itemId) {
    return itemId == BackpackData::FIRST_AID_KIT_ID || itemId == BackpackData::NANO_PAINT_ID;
}

void NewShopPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    BackpackData::OnItemInfosChanged.Add(this,
                                         [this](const std::vector<BackpackItemInfo>&) { ShowCounts(); });
    BackpackData::OnVoucherChanged.Add(this, [this](int) { ShowCounts(); });
    BackpackData::OnGoldChanged.Add(this, &NewShopPanel::OnGoldChanged);
    closeButton->onClick.Add(this, &NewShopPanel::Close);
    confirmPurchaseButton->onClick.Add(this, &NewShopPanel::OnConfirmPurchaseButtonClick);
    getVoucherButton->onClick.Add([] {
        Service<Analytics>().Send("ClickVoucherGetButton");
        ConfirmWatchAd();
    });
}

void NewShopPanel::OnShow() {
    BaseUIForm::OnShow();
    Sound::Post(openShopAudio, object);
    // A count begun by OnGoldChanged may still be running and would write over the total that is
    // set next.
    Tween::Kill(goldLabel);
    goldLabel->SetText(Format("{0:N0}", BackpackData::Instance().Gold()));
    // This order matters: InitShopUI ends with nothing selected, and ForceSelectShopItem needs the
    // finished list.
    InitShopUI();
    ForceSelectShopItem(0);
    Service<Analytics>().Send("OpenShop");
}

void NewShopPanel::OnShowAnimationEnd() {
    BaseUIForm::OnShowAnimationEnd();
    AppPage::ShowNativeAdIn(*nativeAdContainer);
}

void NewShopPanel::OnHide() {
    BaseUIForm::OnHide();
    Service<Adverts>().CloseNativeAd();
    // Undoes what OnUpdate does in each frame while the panel is shown; without it the player
    // would stay locked after closing.
    PlayerInputManager::SetPlayerActionEnabled(true);
}

void NewShopPanel::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    GameSaveDataManager::Instance().SaveData(false);
}

void NewShopPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (!isShow) return;
    PlayerInputManager::SetPlayerActionEnabled(false);   // a dialog that closes over it switches them on
    nativeAdContainer->object->SetActive(Service<Adverts>().isCurrentAdUnionNativeShowing());
    if (!HasFocus()) return;
    if (currentSelectShopItem) AppPage::KeepSelection(*object, currentSelectShopItem->Get<Toggle>());
    if (PlayerInputManager::GetButtonDown(InputConsts::ButtonY)) getVoucherButton->Click();
}

void NewShopPanel::OnSubmit() { confirmPurchaseButton->Click(); }

// --- The list

std::vector<int> NewShopPanel::OfferedItems() const {
    constexpr int Membership = BackpackData::SHOP_MEMBERSHIP_CARD_ID;
    // Until the membership card is owned it is the sole offer, even with unlockAllItems. Buying it
    // makes RemoveSoldEntry build the list anew.
    if (!BackpackData::Instance().HasItem(Membership)) return {Membership};
    // Leaves before the filter below, so things already owned are listed as well.
    if (unlockAllItems) return shopConfigData->All();
    std::vector<int> ids = shopConfigData->OfferedAt(CurrentPlot().StoryPlotIndex());
    // Consumables stay on offer however many are owned. Anything else goes as soon as the backpack
    // has it in one colour or another.
    std::erase_if(ids,
                  [](int id) { return !IsConsumable(id) && BackpackData::Instance().HasInAnyColor(id); });
    return ids;
}

void NewShopPanel::InitShopUI() {
    list->Content().object->DestroyChildren();
    allShopItemList.clear();
    for (int id : OfferedItems()) AddEntry(id);
    // The selected entry was among those just destroyed. Whoever wants a selection afterwards
    // calls ForceSelectShopItem.
    SetCurrentSelectShopItem(nullptr);
}

void NewShopPanel::AddEntry(int itemId) {
    Ref<ShopItem> item = Instantiate<ShopItem>(itemInfoPrefab, Ref(list->Content().object));
    // Moves only the scene object. allShopItemList keeps the stock's order, so an index into it
    // need not be the place on the screen.
    if (IsConsumable(itemId)) item->object->MoveToFront();
    item->SetInfo(ItemRepertory::GetBackpackItemInfoById(itemId));
    item->Get<Toggle>()->SetGroup(list->Content().Get<ToggleGroup>());
    item->Get<Toggle>()->onChanged.Add(this, [this, item](bool on) {
        // The entry that is switched off reports too; only the one switched on sets the selection.
        if (!on) return;
        SetCurrentSelectShopItem(item);
        // Choosing an entry by hand is deliberate, so the wait that ForceSelectShopItem began on
        // the buy button can end.
        ReadingTime::Of(*confirmPurchaseButton->object).End();
    });
    allShopItemList.push_back(item);
}

void NewShopPanel::ForceSelectShopItem(int index) {
    if (allShopItemList.empty()) return SetCurrentSelectShopItem(nullptr);
    // Holds the index within the list: with three entries, index 5 becomes min(5, 2) = 2. The
    // empty list has to be dealt with first, since size() - 1 would wrap around there.
    Ref<ShopItem> item = allShopItemList[std::min(static_cast<size_t>(index), allShopItemList.size() - 1)];
    // Set silently, so that the handler from AddEntry doesn't run and end the reading time; the
    // selection is therefore passed on by hand below.
    item->Get<Toggle>()->SetOnSilently(true);
    if (PlayerInputManager::UsesSelection()) item->Get<Toggle>()->Select();
    SetCurrentSelectShopItem(item);
    // Whoever still presses, as in the talk before or for the last thing, doesn't mean this one.
    ReadingTime::Of(*confirmPurchaseButton->object).Begin();
}

void NewShopPanel::SetCurrentSelectShopItem(Ref<ShopItem> item) {
    currentSelectShopItem = item;
    // Without a selection the card is hidden rather than left showing the item before.
    detailPanel->object->SetActive(bool(item));
    if (item) {
        detailPanel->SetInfo(item->Info());
        list->Get<ScrollRectElementLocator>()->LocateElement(item->object);
    }
    // The buy button depends on the selected item as well as on the purse, so each change of
    // selection has to come through here.
    ShowCounts();
}

// --- Money

void NewShopPanel::ShowCounts() {
    const BackpackData& backpack = BackpackData::Instance();
    firstAidKitLabel->SetText(std::to_string(backpack.GetItemCount(BackpackData::FIRST_AID_KIT_ID)));
    nanoPaintLabel->SetText(std::to_string(backpack.GetItemCount(BackpackData::NANO_PAINT_ID)));
    voucherLabel->SetText(std::to_string(backpack.Voucher()));
    // Missing vouchers can be earned on the spot.
    Ref<ShopItem> item = currentSelectShopItem;
    // An item for 500 gold disables the button at 300 gold, whereas one for vouchers leaves it
    // enabled, because the click then offers an advert. No selection disables it too.
    confirmPurchaseButton->SetInteractable(item && (item->CostsVouchers() || item->IsAffordable()));
}

void NewShopPanel::OnGoldChanged(int gold) {
    // The count starts from the number that the label shows at this moment, so a second change
    // during a running count goes on from there without a jump. The new total is the preset in
    // case the label has no number to read.
    int64_t shown = gold;
    Text::ReadLoosely(goldLabel->Text(), shown);
    EngineExtensions::DONumber(goldLabel, static_cast<int>(shown), gold, 2, "{0:N0}").Delay(0.2f);
    ShowCounts();
}

void NewShopPanel::ConfirmWatchAd() {
    // The voucher comes when the dialog runs this callback. The purchase that led here has already
    // returned and isn't resumed, so the player has to press again.
    auto reward = [] { BackpackData::Instance().AddVoucher(1); };
    ConfirmWatchAdPanel::Offer(AdVideoType::Voucher, reward,
                               {.content = "ConfirmPanel.WatchAd.GetVoucher.Desc"});
}

static void ExplainFreestyleSwords() {
    constexpr int ArchiveEntry = 13;
    // The archive entry is tied to the result of the hint call, so it is unlocked only when that
    // call returns true.
    if (AppPage::ShowFirstVisitHint(CurrentPlot().firstTimeOpenFreeSwordCastingSystem, "icons/sword",
                                    "GuideSystem.FirstOpenFreeSwordCastingSystem.Hint")) {
        DataSystem::UnlockData(ArchiveEntry, true);
    }
}

static void ReportPurchase(const ShopItem& item) {
    // Sends an event for nano paint, first-aid kits and blocks paid with vouchers; other purchases
    // send nothing from here.
    int id = item.Info().itemId;
    Analytics& analytics = Service<Analytics>();
    if (id == BackpackData::NANO_PAINT_ID) analytics.Send("GetSkinPaintItem");
    if (id == BackpackData::FIRST_AID_KIT_ID) analytics.Send("GetReviveItem");
    if (item.Info().Type() == ItemType::SwordBlock && item.CostsVouchers())
        analytics.Send("GetSwordPaintItem");
}

// The goods come first and the bill second: what doesn't fit into the backpack costs nothing.
void NewShopPanel::OnConfirmPurchaseButtonClick() {
    Ref<ShopItem> item = currentSelectShopItem;
    // While a sold one-off entry shrinks it is still selected and in the list; without this flag a
    // second press could buy it again.
    if (!item || onPurchasingAnimation) return;
    if (!item->IsAffordable()) {
        // Too little gold simply ends here, while too few vouchers lead to the offer of an advert.
        if (item->CostsVouchers()) ConfirmWatchAd();
        return;
    }
    int id = item->Info().itemId;
    if (id == BackpackData::SWORD_CASTING_PERMISSION_VOUCHER_ID) ExplainFreestyleSwords();
    BackpackData& backpack = BackpackData::Instance();
    if (backpack.Add(item->Info(), 1) <= 0) return;
    if (item->CostsVouchers()) {
        backpack.SetVoucher(backpack.Voucher() - item->GetItemPrice());
    } else {
        backpack.SetGold(backpack.Gold() - item->GetItemPrice());
    }
    // The panel can run without a rest room, so the manager may be absent.
    if (RestRoomManager::instance) RestRoomManager::instance->RefreshItems();
    Sound::Post(buyAudio, object);
    ReportPurchase(*item);
    // A consumable keeps its entry and its selection and can be bought again at once.
    if (IsConsumable(id)) return;
    onPurchasingAnimation = true;
    constexpr float ShrinksFor = 0.25f;
    Tween::ScaleTo(item->object, 0.0f, ShrinksFor).RealTime();
    // Real time, like the tween above, so that removal falls together with the end of the
    // shrinking whatever the game's speed.
    Timers::AfterReal(
        ShrinksFor, [this, item] { RemoveSoldEntry(item); }, this);
}

void NewShopPanel::RemoveSoldEntry(Ref<ShopItem> item) {
    // Cleared before the check below, since the list may have been rebuilt in the meantime and the
    // entry be gone; otherwise no further purchase would get through.
    onPurchasingAnimation = false;
    if (!item) return;
    // Taken before the entry is erased, because its successor moves into the same index. If B is
    // sold from A, B, C, index 1 then means C; if C is sold, index 2 is held to 1 and B is
    // selected.
    auto index = static_cast<int>(std::ranges::find(allShopItemList, item) - allShopItemList.begin());
    bool wasSelected = currentSelectShopItem == item;
    std::erase(allShopItemList, item);
    item->object->Destroy();
    if (item->Info().itemId == BackpackData::SHOP_MEMBERSHIP_CARD_ID) {
        // With the card owned, OfferedItems gives the real stock, so the whole list is replaced
        // instead of one entry.
        InitShopUI();
        ForceSelectShopItem(0);
    } else if (wasSelected) {
        ForceSelectShopItem(index);
    }
}
