#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class ItemInfoUIItem;
class Label;
class ShopConfigData;
struct BackpackItemInfo;

enum class FilterType { All = 0, Normal = 1, Skill = 2 };

// The plain block shop: blocks for gold on one side, the backpack on the other. Nothing is bought back.
class ShopPanel : public BaseUIForm {
public:
    static inline Ref<ShopPanel> instance;

    Ref<ShopConfigData> shopConfigData;
    Ref<SceneObject> shopItemContent, backpackItemContent;   // each with its entries' toggle group
    Ref<SceneObject> itemInfoPrefab;
    Ref<Label> goldLabel;
    Ref<Button> buyButton, saleButton, closeButton;

    void Sale(const BackpackItemInfo&, int /*count*/) {}   // the shop takes nothing back
    bool unlockAllItems = false;

    void InitShopUI();
    void RefreshBackpackUI(const std::vector<BackpackItemInfo>& itemInfos);
    void SetFilterType(FilterType value);
    static void Buy(const BackpackItemInfo& info);

    void OnAwake() override;
    void OnShow() override;
    void OnUpdate() override;

private:
    Ref<ItemInfoUIItem> AddEntry(Ref<SceneObject> content);

    FilterType filterType = FilterType::All;
};

// Beside a toggle of the block shop.
class ShopFilterItem : public Component {
public:
    FilterType filterType = FilterType::All;

    void OnCreate() override;
};
