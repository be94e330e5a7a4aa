// What the scripted player buys, and wears.
#include "devtools/career/Chores.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Feet.h"
#include "devtools/career/Hands.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "social/skins/Skin.h"
#include "social/skins/SkinConfig.h"
#include "social/skins/SkinItems.h"
#include "social/skins/SkinPartSelector.h"
#include "social/skins/SkinPartViewer.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/shops/NewShopPanel.h"
#include "swordcasting/shops/ShopItem.h"
#include "ui/story/StoryChoicePanel.h"

#include <algorithm>

namespace {

// He paints no swords, and vouchers go for first-aid kits alone.
Ref<ShopItem> NextPurchase(const NewShopPanel& shop) {
    // Returns null when nothing wanted is affordable, which ends the shopping.
    Ref<ShopItem> cheapest;
    for (const Ref<ShopItem>& item : shop.AllShopItems()) {
        const BackpackItemInfo& info = item->Info();
        bool isWanted = item->CostsVouchers() ? info.itemId == BackpackData::FIRST_AID_KIT_ID
                                              : info.Type() != ItemType::SwordBlock;
        // Prices are compared as bare numbers, whatever the currency: a kit for 5 vouchers goes
        // before a part for 20 gold. At equal prices the earlier entry stays.
        if (isWanted && item->IsAffordable() &&
            (!cheapest || item->GetItemPrice() < cheapest->GetItemPrice()))
            cheapest = item;
    }
    return cheapest;
}

Routine Buy(Ref<NewShopPanel> shop, Ref<ShopItem> item) {
    // Name, price and count are noted before the click, because the entry may be gone after the
    // purchase.
    BackpackItemInfo goods = item->Info();
    int price = item->GetItemPrice(), before = BackpackData::Instance().GetItemCount(goods.itemId);
    bool staysOnOffer = item->CostsVouchers();
    co_await Hands::Choose(item);
    co_await Hands::Click(shop->confirmPurchaseButton);
    // An unchanged count means that nothing was bought. Without this check Shop would pick the
    // same entry for ever.
    if (BackpackData::Instance().GetItemCount(goods.itemId) == before)
        throw Stuck("can't buy " + goods.GetName());
    // An entry sold for gold disappears, and the next search must not find it again. One for
    // vouchers stays, so there is nothing to wait for.
    co_await Hands::WaitFor("the entry to go", [&] { return staysOnOffer || !item; });
    co_await Hands::Reach<NewShopPanel>();
    Log::Info("Chore: bought ", goods.GetName(), " for ", price, staysOnOffer ? " vouchers" : " gold");
}

// The ids of its parts; none while he has only his first one.
std::vector<int> DearestWholeSuit() {
    constexpr size_t PartsOfSuit = 5;
    std::map<int, std::vector<int>> suits;
    for (const BackpackItemInfo& item : BackpackData::Instance().ItemInfos()) {
        // The last digit tells the parts of a suit apart: 1231 and 1235 both fall under 123.
        if (Skin::IsPartID(item.itemId)) suits[item.itemId / 10].push_back(item.itemId);
    }
    std::vector<int> dearest;
    int highestPrice = 0;
    for (const auto& [prefix, parts] : suits) {
        int price = SkinConfig::GetSkinOfPart(parts.front())->price;
        // An incomplete suit is passed over, and so is one with a price of 0, because the highest
        // price starts there. Of two equally dear suits the one with the lower prefix stays, as
        // the map is sorted.
        if (parts.size() < PartsOfSuit || price <= highestPrice) continue;
        dearest = parts;
        highestPrice = price;
    }
    return dearest;
}

// The part must be in the backpack, since the entry found is read directly.
bool IsWorn(int part) { return BackpackData::Instance().Find(part)->itemInfo.isUsing; }

Routine PutOn(Ref<SkinPartSelector> page, int part) {
    // The kind of part comes first, so that the viewer offers parts of that kind to choose from.
    co_await Hands::Choose(*std::ranges::find(page->PartTypeItems(), Skin::PartTypeOf(part),
                                              [](auto& item) { return item->skinPartType; }));
    for (Ref<SkinPartItem> item : page->skinPartViewer->object->GetAllBelow<SkinPartItem>()) {
        if (item->skinId == part) co_await Hands::Choose(item);
    }
    co_await Hands::Click(page->skinPartViewer->confirmButton);
    // The backpack is asked and not the page, so a click without effect doesn't pass for success.
    if (!IsWorn(part)) throw Stuck("can't put on part " + std::to_string(part));
}

}   // namespace

Routine Chores::Shop() {
    constexpr int FirstChapter = 2;
    if (Eyes::Chapter() < FirstChapter) co_return;
    co_await Feet::Use("Till");
    // Without the membership card a choice comes up before the shop, and he takes its first
    // answer.
    if (!BackpackData::Instance().HasItem(BackpackData::SHOP_MEMBERSHIP_CARD_ID)) {
        Ref<StoryChoicePanel> choices = co_await Hands::Reach<StoryChoicePanel>();
        co_await Hands::Click(choices->list->Child(0)->Get<Button>());
    }
    // The next purchase is worked out afresh after each one, as gold and entries have changed by
    // then.
    Ref<NewShopPanel> shop = co_await Hands::Reach<NewShopPanel>();
    while (Ref<ShopItem> item = NextPurchase(*shop)) co_await Buy(shop, item);
    co_await Hands::Click(shop->closeButton);
    co_await Hands::Settle();
}

Routine Chores::DressUp() {
    std::vector<int> parts = DearestWholeSuit();
    // Leaves the parts that still have to be put on. If he wears them all, the app isn't even
    // opened.
    std::erase_if(parts, IsWorn);
    if (parts.empty()) co_return;
    co_await OpenApp("Skin");
    // The page is looked up again for each part and not kept across the clicks.
    for (int part : parts) co_await PutOn(Scenes::Find<SkinPartSelector>(), part);
    co_await Hands::Settle();
    Log::Info("Chore: changed the suit");
}
