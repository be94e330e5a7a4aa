#include "tests/swordcasting/SwordTest.h"

#include "engine/data/Files.h"
#include "engine/effects/lines/Trail.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SwordPart.h"
#include "swordcasting/sword/SwordFiles.h"
#include "swordcasting/sword/SwordLayout.h"
#include "swordcasting/sword/SwordMesh.h"
#include "swordcasting/sword/SwordRecipes.h"

namespace {

std::string NormalFile() { return GameSaveDataManager::GetCurrentSaveRootPath() + "Sword/NormalSword.data"; }

std::string TextIn(const std::string& path) {
    SaveFile::Finish();
    std::string text;
    Files::Read(path, text);
    return text;
}

// The first `count` parts are of that sword, the others of the default one.
SwordData WithParts(int sword, int count) {
    std::vector<int> ids = SwordPart::GetWholeSwordIdListBySwordPartId(sword * 10);
    ids.resize(static_cast<size_t>(count));
    return SwordRecipes::OfParts(ids);
}

SwordData FullSword() {
    SwordData sword;
    for (SwordPartType type : SwordPartTypes) {
        Size size = SwordLayout::FullSize(type);
        for (int i = 0; i < size.length * size.width; ++i) {
            sword[type].blockInfos.push_back({1001, {i % size.length, i / size.length}});
        }
    }
    return sword;
}

}   // namespace

TEST_F(SwordTest, EverySwordHasEightNamedPartsThatMeetInAnyMix) {
    ASSERT_EQ(ItemRepertory::GetItemIds(ItemType::SwordPart).size(), Files::List("assets/swords").size() * 8);
    for (int id : ItemRepertory::GetItemIds(ItemType::SwordPart)) {
        EXPECT_FALSE(SwordPart::Find(id)->GetName().starts_with("SwordPart")) << id;
        SwordData mixed = SwordRecipes::OfParts({id});
        EXPECT_EQ(mixed[SwordPartType::Head].combinePosition.z, 16) << id;
        EXPECT_EQ(mixed[SwordPartType::Grid].combinePosition.z, -14.5f) << id;
        EXPECT_EQ(mixed[SwordPartType::Hand].combinePosition.z, -21) << id;
        EXPECT_LE(mixed[SwordPartType::LeftBlade].combinePosition.x, -2.5f) << id;
    }
}

TEST_F(SwordTest, PartsSlideUntilTheyTouch) {
    using enum SwordPartType;
    SwordData sword = FullSword();
    for (SwordCastingMode mode : {SwordCastingMode::SwordPart, SwordCastingMode::SwordBlock}) {
        SwordLayout::Places places = SwordLayout::CombinedPositions(sword, mode);
        EXPECT_EQ(places.Of(RightBlade), Vec3(4.5f, 0, 0));
        EXPECT_EQ(places.Of(Head), Vec3(0, 0, 16));
        EXPECT_EQ(places.Of(Grid), Vec3(0, 0, -14.5f));
        EXPECT_EQ(places.Of(Hand), Vec3(0, 0, -21));
    }
    sword[Grid].blockInfos.clear();
    EXPECT_EQ(SwordLayout::CombinedPositions(sword, SwordCastingMode::SwordBlock).Of(Hand).z, -16)
        << "at the body";
    EXPECT_EQ(SwordLayout::CombinedPositions({}, SwordCastingMode::SwordBlock).Of(Hand).z, -1.5f);
    EXPECT_EQ(SwordLayout::GetActualSizeByLevel(Body, 13), (Size{4, 20}));
}

TEST_F(SwordTest, ItsTrailIsAsLongAsItsBlade) {
    Ref<Trail> trail = Held().object->GetAbove<Trail>();
    EXPECT_NEAR(trail->blade.z, 1.7f, 0.1f);
    SwordData stump = FullSword();
    std::erase_if(stump.partInfos, [](const auto& part) { return part.partType != SwordPartType::Hand; });
    Held().LoadSwordData(stump);
    EXPECT_LT(trail->blade.z, 0.5f);
}

TEST_F(SwordTest, ItsNumbersCountOnceForThePlayer) {
    int attack = player->statusBase.AttackMax, hp = player->statusBase.HpMax;
    SwordRecipes::GiveSwordOfStory(6);
    Held().LoadData(false);
    Held().LoadData(false);
    SwordProperty sword = Held().GetSwordProperty();
    // Tip and body at level 4, and a tenth of four of the parts' own rows for each level.
    EXPECT_EQ(sword.attack, 2 * 14 + 4 * 2);
    EXPECT_EQ(player->statusBase.AttackMax, attack + sword.attack);
    EXPECT_EQ(player->statusBase.HpMax, hp + sword.hp);
    EXPECT_EQ(player->HpPercent(), 1);
    EXPECT_EQ(player->BuffManager()->BuffList().size(), 2u) << "two half suits";
}

TEST_F(SwordTest, SuitsCountFromFourPartsOn) {
    struct Case {
        int own, forced, counts;
    };
    for (Case each : {Case{3, 0, 0}, {4, 0, 4}, {8, 0, 8}, {0, 4, 4}, {8, 4, 4}, {5, 8, 5}}) {
        Ref<Sword> sword = MakeObject<Sword>();
        sword->data = WithParts(305, each.own);
        if (each.forced > 0) sword->ForceAddSwordBuff(SwordBuffType::SwordBuff305, each.forced);
        std::vector<SwordBuffInfo> suits = sword->GetSwordBuffInfos();
        EXPECT_EQ(suits.empty() ? 0 : suits[0].count, each.counts) << each.own << " and " << each.forced;
    }
}

TEST_F(SwordTest, TheFileIsCompactJsonInItsOrder) {
    SwordData sword;
    sword.swordName = "A";
    sword[SwordPartType::Grid] = {SwordPartType::Grid, {0, 0, -14.5f}, {{1001, {2, 3}, {0.5f, 0, 1}}}, 3016};
    EXPECT_EQ(
        sword.ToJson(),
        R"({"version":"2.0","swordName":"A","partInfos":[{"partType":6,"combinePosition":{"x":0.0,"y":0.0,"z":-14.5},)"
        R"("blockInfos":[{"itemId":1001,"location":{"x":2,"y":3},"position":{"x":0.5,"y":0.0,"z":1.0}}],)"
        R"("swordPartItemId":3016}],"ownerID":0,"hasUploadToSteamWorkshop":false,)"
        R"("isDownloadedFromSteamWorkshop":false,"isEmpty":false})");
}

TEST_F(SwordTest, WhatNobodyCouldHaveBuiltIsRefused) {
    SwordData tooMany = FullSword();
    ASSERT_TRUE(SwordData::FromJson(tooMany.ToJson(), ""));
    tooMany.partInfos[0].blockInfos.emplace_back();
    for (std::string text :
         {tooMany.ToJson(), std::string("[]"), std::string(R"({"partInfos":[{"partType":8}]})"),
          std::string(
              R"({"partInfos":[{"partType":1,"blockInfos":[{"position":{"x":1e30,"y":0,"z":0}}]}]})")}) {
        EXPECT_FALSE(SwordData::FromJson(text, "")) << text.substr(0, 80);
    }
    auto odd =
        SwordData::FromJson(R"({"partInfos":[{"partType":0,"blockInfos":null},{"partType":1,"blockInfos":[
        {"itemId":1001,"location":{"x":99,"y":-1}},{"itemId":7},{"itemId":1042,"location":{"x":1,"y":1}}]}]})",
                            "");
    EXPECT_FALSE(SwordMesh::OfSword(odd.value()).mesh);
}

TEST_F(SwordTest, ALentSwordNeverReplacesTheOwn) {
    std::string own = Sword::tempSwordDataJson = WithParts(303, 8).ToJson();
    Sword::s_ShouldForceLoadDefaultSword = true;
    Held().LoadData(false);
    EXPECT_EQ(Held().swordPartItemIdDict[SwordPartType::Head], 3010);
    Saves().SaveData();
    Saves().SaveData();
    EXPECT_EQ(TextIn(NormalFile()), own);
}

TEST_F(SwordTest, ADamagedFileIsKeptAndTheSwordMadeOfThePartsInUse) {
    ExpectError("holds no sword");
    SwordRecipes::GiveSwordOfStory(4);
    Saves().SaveData();
    std::string whole = TextIn(NormalFile()), half = whole.substr(0, whole.size() / 2);
    Files::Write(NormalFile(), half);
    Sword::tempSwordDataJson.clear();   // as after a restart
    Held().LoadData(false);
    Held().LoadData(false);
    Saves().SaveData();
    EXPECT_EQ(TextIn(NormalFile()), whole);
    EXPECT_EQ(TextIn(NormalFile() + ".damaged"), half);
}

TEST_F(SwordTest, FreestyleFilesStayInTheirFolders) {
    ExpectError("holds no sword");
    std::string root = GameSaveDataManager::GetDataRootPath() + "Sword/",
                text = SwordRecipes::Default().ToJson();
    Files::Write(root + "Alpha/beta.data", text);
    Files::Write(root + "Alpha/gamma.data", "another");
    Files::Write(root + "Broken/Broken.data", "{");
    Files::Write(GameSaveDataManager::GetCurrentSaveRootPath() + "Sword/FreestyleSword.data", text);
    Held().LoadData(true);
    Held().LoadData(true);
    std::string names;
    for (auto& [name, sword] : Held().freestyleDataDict) names += sword.swordName + ",";
    EXPECT_EQ(names, "Alpha," + SwordFiles::DefaultName(1) + "," + SwordFiles::DefaultName(2) + ",");
    EXPECT_EQ(TextIn(root + "Alpha/gamma.data"), "another");
    EXPECT_EQ(TextIn(root + "Broken/Broken.data.damaged"), "{");

    for (std::string name : {"", ".", "..", "../Save0", "a\nb", "Alpha/.."}) {
        EXPECT_FALSE(SwordFiles::Rename("Alpha", name) || SwordFiles::Delete(name)) << name;
    }
    EXPECT_FALSE(SwordFiles::Rename("Alpha", SwordFiles::DefaultName(1)));
    EXPECT_TRUE(Files::Exists(root + "Alpha/Alpha.data"));
}
