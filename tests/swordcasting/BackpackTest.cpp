#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Xxtea.h"
#include "engine/services/Analytics.h"
#include "engine/services/BuildSettings.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SkinPart.h"
#include "swordcasting/entities/SwordBlock.h"
#include "tests/core/save/SaveTest.h"

namespace {

class BackpackTest : public SaveTest {
public:
    BackpackTest() { Saves().CreateNewSaveData(0); }

    static BackpackData& Backpack() { return BackpackData::Instance(); }
    static std::string File() {
        return GameSaveDataManager::GetCurrentSaveRootPath() + BackpackData::FILE_NAME;
    }
    static void Load(const std::string& text) {
        SaveFile::Finish();
        Files::Write(File(), text);
        Backpack().LoadData();
    }
    static std::string Saved() {
        Backpack().SaveData();
        SaveFile::Commit();
        SaveFile::Finish();
        std::string bytes;
        Files::Read(File(), bytes);
        return Xxtea::DecryptJson(bytes, BuildSettings::Key("saveKey").Reveal()).value_or("");
    }
    static std::vector<int> Ids() {
        std::vector<int> ids;
        for (const BackpackItemInfo& item : Backpack().ItemInfos()) ids.push_back(item.itemId);
        return ids;
    }
};

}   // namespace

TEST_F(BackpackTest, APieceLeavesTheBackpackAndComesBack) {
    Ref<EntityBase> kit = ItemRepertory::GetEntityById(BackpackData::FIRST_AID_KIT_ID);
    int changes = 0;
    BackpackData::OnItemInfosChanged.Add([&](const auto&) { ++changes; });
    kit->PutBack();
    EXPECT_TRUE(Backpack().CheckParticularCatagoryNewItem(ItemType::FunctionalityExpandItem));
    kit->PutBack();
    kit->Spawn();
    EXPECT_EQ(Backpack().GetItemCount(5012), 1);
    kit->Spawn();
    kit->Spawn();   // nothing left to take
    EXPECT_FALSE(Backpack().HasItem(5012));
    EXPECT_FALSE(Backpack().CheckParticularCatagoryNewItem(ItemType::FunctionalityExpandItem));
    EXPECT_EQ(changes, 4);
    BackpackData::OnItemInfosChanged.Clear();

    EXPECT_EQ(Backpack().Add(5012, 97), 97);
    EXPECT_EQ(Backpack().Add(5012, 5), 2) << "there is room for 99";
    Backpack().Remove(5012, 90);
    EXPECT_EQ(Backpack().GetItemCount(5012), 9);
    EXPECT_EQ(Backpack().Add(BackpackData::BARBELL_ID, 5), 1);
    EXPECT_EQ(Backpack().Add(9999, 1), 0);
}

TEST_F(BackpackTest, EachVoucherIsCounted) {
    Backpack().SetVoucher(3);
    Backpack().SetVoucher(1);
    std::string sent;
    for (auto& [event, label] : Service<Analytics>().Sent()) sent += event + " ";
    EXPECT_EQ(sent, "GetVoucher GetVoucher GetVoucher UseVoucher UseVoucher ");
}

TEST_F(BackpackTest, TheFileHoldsOfEachItemWhatItsKindHas) {
    std::string stored =
        R"({"version":"1.3","gold":7,"itemInfos":[{"itemId":1001,"count":2,"itemInfo":{}},)"
        R"({"itemId":3021,"count":1,"itemInfo":{"isUsing":false,"level":4}},)"
        R"({"itemId":40111,"count":1,"itemInfo":{"isUsing":true}}],"newItemDic":{"3021":true}})";
    Load(stored);
    EXPECT_EQ(Saved(), Json::WriteValue(Json::Parse(stored, ""), Json::Layout::Indented));
    EXPECT_EQ(Statistics().GoldCount(), 7);
    EXPECT_FALSE(Files::Exists(File() + ".damaged"));
}

TEST_F(BackpackTest, OldFilesAdvanceOneVersionAtATime) {
    std::string kit = R"([{"itemId":5012,"count":1,"itemInfo":{}}])";
    struct Case {
        std::string version, next;
        size_t items;
    };
    for (const Case& each :
         {Case{"", "1.0", 1}, {"1.0", "1.1", 0}, {"1.1", "1.2", 9}, {"1.2", "1.3", 1}, {"2.0", "2.0", 1}}) {
        Load(each.version.empty()
                 ? kit
                 : R"({"version":")" + each.version + R"(","gold":5,"itemInfos":)" + kit + "}");
        EXPECT_EQ(Ids().size(), each.items) << each.version;
        EXPECT_EQ(Json::Parse(Saved(), "")["version"].AsText(), each.next);
    }
}

TEST_F(BackpackTest, WhatCannotBeReadIsKeptAside) {
    for (const char* error : {"holds no backpack", "holds no backpack", "found 17"}) ExpectError(error);
    std::vector<int> first = Ids();
    EXPECT_EQ(first.size(), 24u);
    std::string begin = R"({"version":"1.3","gold":5,"itemInfos":[{"itemId":5012,"count":1,"itemInfo":{}},)";
    std::pair<std::string, std::vector<int>> cases[] = {{"[]", first},
                                                        {R"({"gold":5})", first},
                                                        {begin + "17]}", {5012}},
                                                        {begin + R"({"itemId":2999,"count":1}]})", {5012}}};
    for (auto& [text, items] : cases) {
        Load(text);
        EXPECT_EQ(Ids(), items) << text;
        std::string kept;
        EXPECT_TRUE(Files::Read(File() + ".damaged", kept) && kept == text) << text;
        Files::Delete(File() + ".damaged");
    }
}

TEST_F(BackpackTest, ChanceBringsNoSkinPartThatIsOwnedInAnyColour) {
    EXPECT_EQ(SkinPart::GenerateRandomSkinPartsByTypeAndColor(SkinType::Default, SkinColor::Red, 5).size(),
              0u);
    EXPECT_EQ(SkinPart::GenerateRandomSkinPartsByTypeAndColor(SkinType::Default, SkinColor::Green, 2).size(),
              2u);
    while (std::optional<BackpackItemInfo> part = SkinPart::GenerateRandomSkinPartWithWeight()) {
        ASSERT_FALSE(Backpack().HasItem(Skin::InColor(part->itemId, SkinColor::Red)));
        ASSERT_LT(part->itemId, 41000) << "drones are earned";
        Backpack().Add(*part, 1);
    }
}

TEST_F(BackpackTest, BlocksCostByTheirQuality) {
    EXPECT_EQ(SwordBlock::Find(1002)->configInfo.GetActualBuyPrice(), 100);
    EXPECT_EQ(SwordBlock::Find(1032)->configInfo.GetActualBuyPrice(), 400);
    EXPECT_EQ(ItemRepertory::GetTransparentSwordBlockID(), (std::vector{1038, 1039, 1040, 1041, 1101, 1102}));
}
