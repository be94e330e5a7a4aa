#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "social/skins/Skin.h"
#include "social/skins/SkinConfig.h"
#include "swordcasting/ItemConfigInfoBase.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/shops/NewShopPanel.h"
#include "swordcasting/shops/ShopConfigData.h"
#include "swordcasting/shops/ShopItem.h"
#include "swordcasting/shops/ShopPanel.h"
#include "swordcasting/ui/ItemInfoUIItem.h"
#include "tests/core/save/SaveTest.h"
#include "tests/social/AppTest.h"
#include "ui/framework/UIManager.h"
#include "units/addons/DropActions.h"

#include <set>

namespace {

constexpr int Card = BackpackData::SHOP_MEMBERSHIP_CARD_ID, Kit = BackpackData::FIRST_AID_KIT_ID;

class ShopTest : public AppTest {
public:
    void OpenShop() {
        shop = UIManager::Instance()->ShowUIForm<NewShopPanel>();
        Run(0.6f);
    }
    int IndexOf(int id) const {
        const auto& items = shop->AllShopItems();
        auto found = std::ranges::find_if(
            items, [id](const Ref<ShopItem>& item) { return item->Info().itemId == id; });
        return found == items.end() ? -1 : static_cast<int>(found - items.begin());
    }
    void Buy(int id) {
        shop->ForceSelectShopItem(IndexOf(id));
        Run(0.5f);
        ClickOn(shop->confirmPurchaseButton);
    }
    static int PriceOf(int id) {
        return ItemRepertory::GetBackpackItemInfoById(id).itemConfigInfo().GetActualBuyPrice();
    }

    Ref<NewShopPanel> shop;
};

}   // namespace

TEST_F(ShopTest, TheCardOpensTheStockThatTheStoryHasBroughtIn) {
    Backpack().Add(40211, 1);
    OpenShop();
    ASSERT_EQ(shop->AllShopItems().size(), 1u);
    Buy(Card);
    EXPECT_EQ(shop->CurrentSelectShopItem(), shop->AllShopItems().at(0));
    for (auto [id, isOffered] : {std::pair{Card, false}, {40242, true}, {40241, false}, {5011, false}}) {
        EXPECT_EQ(IndexOf(id) >= 0, isOffered) << id;
    }
    for (int id : shop->shopConfigData->All()) EXPECT_GT(PriceOf(id), 0) << id;
}

TEST_F(ShopTest, ItChargesOnceAndOnlyForWhatItDelivers) {
    Backpack().Add(Card, 1);
    Backpack().SetGold(PriceOf(1011) * 2);
    OpenShop();
    int index = IndexOf(1011);
    shop->ForceSelectShopItem(index);
    shop->OnConfirmPurchaseButtonClick();
    shop->OnConfirmPurchaseButtonClick();
    Run(0.3f);
    EXPECT_EQ(Backpack().GetItemCount(1011), 1);
    EXPECT_EQ(shop->CurrentSelectShopItem(), shop->AllShopItems().at(static_cast<size_t>(index)));
    Buy(5006);   // too dear
    EXPECT_EQ(Backpack().Gold(), PriceOf(1011));

    Backpack().SetVoucher(PriceOf(Kit) * 2);
    Backpack().Add(Kit, 98);
    Buy(Kit);
    Buy(Kit);   // the stack is full
    EXPECT_EQ(Backpack().Voucher(), PriceOf(Kit));
    Backpack().SetVoucher(0);
    Buy(Kit);
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<ConfirmWatchAdPanel>());
}

TEST_F(ShopTest, ThePadBuysAndLeavingSaves) {
    int gold = Backpack().Gold();
    OpenShop();
    for (auto button : {Input::PadElement::X, Input::PadElement::A, Input::PadElement::B}) PressPad(button);
    Run(1);
    SaveTest::RestartGame();
    ASSERT_TRUE(GameSaveDataManager::Instance().LoadData(0));
    EXPECT_TRUE(Backpack().HasItem(Card));
    EXPECT_EQ(Backpack().Gold(), gold - PriceOf(Card));
}

TEST_F(ShopTest, TheBlockShopSellsForGold) {
    Backpack().SetGold(150);
    Ref<ShopPanel> blocks = UIManager::Instance()->ShowUIForm<ShopPanel>();
    Run(0.3f);
    Ref<ItemInfoUIItem> block = blocks->shopItemContent->GetBelow<ItemInfoUIItem>();
    ClickOn(block);
    for (int i = 0; i < 2; ++i) ClickOn(blocks->buyButton);
    EXPECT_EQ(Backpack().GetItemCount(block->Info().itemId), 1);
    EXPECT_EQ(Backpack().Gold(), 50);
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<ConfirmPanel>());
}

TEST_F(ShopTest, WhatItDoesNotSellCanBeGotElsewhere) {
    // The check-in's last two gifts, the last cup's prize, and two things that nothing in the game asks for.
    std::set<int> elsewhere{1102, 41610, BackpackData::MODIAN_RENA_ID, BackpackData::CLEANING_ROBOT_RENA_ID,
                            BackpackData::CHALLENGE_MATCH_ADMISSION_VOUCHER_ID};
    for (int id : Templates::Find("ShopStock")->Get<ShopConfigData>()->All()) elsewhere.insert(id);
    std::set<int> swords{315, 317};   // handed over in the ending
    for (const std::string& name : Templates::Names()) {
        for (auto drop : Templates::Find(name)->GetAllBelow<UnitAction_DeadDropSwordPart>(Which::All))
            swords.insert(drop->swordPartIDPrefix);
    }
    for (ItemType type :
         {ItemType::SwordBlock, ItemType::SwordPart, ItemType::SkinPart, ItemType::FunctionalityExpandItem}) {
        for (int id : ItemRepertory::GetItemIds(type)) {
            bool isPainted = type == ItemType::SkinPart && !SkinConfig::GetSkinOfPart(id)->isOriginalColor;
            bool isDropped = type == ItemType::SwordPart && swords.contains(SwordOfPart(id));
            EXPECT_TRUE(isPainted || isDropped || Backpack().HasItem(id) || elsewhere.contains(id)) << id;
        }
    }
}
