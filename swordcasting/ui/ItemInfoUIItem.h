#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/UIHandlers.h"
#include "swordcasting/items/BackpackItemInfo.h"

class Image;
class Label;

enum class ItemDisplayType { Shop = 0, Backpack = 1 };

// A toggle with an item and its price: what it costs in a shop, or brings out of the backpack.
class ItemInfoUIItem : public Component, public PointerHandler {
public:
    ItemDisplayType displayType = ItemDisplayType::Shop;
    Ref<Image> m_IconImage;
    Ref<Label> m_CountLabel, m_PriceLabel;
    Event<const BackpackItemInfo&> onBuy;   // by the right mouse button, in a shop

    const BackpackItemInfo& Info() const { return m_Info; }
    void SetInfo(const BackpackItemInfo& info);

    void OnRightClick(const PointerEvent&) override;
    void OnDisable() override;

private:
    BackpackItemInfo m_Info;
};

// An item's icon and name.
class SkillDescItem : public Component {
public:
    Ref<Image> m_IconImage;
    Ref<Label> m_NameLabel;

    void SetInfo(const BackpackItemInfo& info);
};
