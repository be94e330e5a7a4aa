#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class Label;
class Rect;
class ScrollView;
class ShopConfigData;
class ShopItem;
struct BackpackItemInfo;

// The rest room's shop: what the story has brought in and the player doesn't own yet, for gold or vouchers.
// Closing it saves the game.
class NewShopPanel : public BaseUIForm {
public:
    Ref<ShopConfigData> shopConfigData;
    Ref<ScrollView> list;   // its content has the entries' toggle group
    Ref<SceneObject> itemInfoPrefab;
    Ref<ShopItem> detailPanel;
    Ref<Label> firstAidKitLabel, nanoPaintLabel, voucherLabel, goldLabel;
    Ref<Button> closeButton, confirmPurchaseButton, getVoucherButton;
    Ref<Rect> nativeAdContainer;
    std::string openShopAudio, buyAudio;
    bool unlockAllItems = false;   // offers the whole stock, from the next InitShopUI on

    void InitShopUI();
    const std::vector<Ref<ShopItem>>& AllShopItems() const {
        return allShopItemList;
    }   // in the stock's order
    Ref<ShopItem> CurrentSelectShopItem() const { return currentSelectShopItem; }
    void ForceSelectShopItem(int index);   // the last one when there are fewer
    void OnConfirmPurchaseButtonClick();
    static void ConfirmWatchAd();

    void OnAwake() override;
    void OnShow() override;
    void OnShowAnimationEnd() override;
    void OnHide() override;
    void OnHideAnimationEnd() override;
    void OnSubmit() override;
    void OnUpdate() override;

private:
    std::vector<int> OfferedItems() const;
    void AddEntry(int itemId);
    void SetCurrentSelectShopItem(Ref<ShopItem> item);
    void RemoveSoldEntry(Ref<ShopItem> item);
    void OnGoldChanged(int gold);
    void ShowCounts();

    std::vector<Ref<ShopItem>> allShopItemList;
    Ref<ShopItem> currentSelectShopItem;
    bool onPurchasingAnimation = false;
};
