#include "battle/BattleManager.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmPanel.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"
#include "player/input/TouchControllerManager.h"
#include "social/MicroblogPrepostButton.h"
#include "social/skins/Skin.h"
#include "social/skins/SkinConfig.h"
#include "social/skins/SkinItems.h"
#include "social/skins/SkinPartSelector.h"
#include "social/skins/SkinPartViewer.h"
#include "social/skins/SkinReplacer.h"
#include "social/skins/SkinSystem.h"
#include "tests/social/AppTest.h"
#include "tests/support/ArenaTest.h"
#include "ui/framework/UIManager.h"
#include "ui/newable/NewableBase.h"

namespace {

void Wear(const std::vector<int>& parts) {
    BackpackData& backpack = BackpackData::Instance();
    for (int id : parts) {
        backpack.Add(id, 1);
        for (const BackpackItemInfo& worn : backpack.GetUsingSkinItemList()) {
            if (worn.itemId % 10 == id % 10) backpack.Find(worn.itemId)->itemInfo.isUsing = false;
        }
        backpack.Find(id)->itemInfo.isUsing = true;
    }
}

std::vector<Color> ColorsOf(const Ref<SceneObject>& node) {
    std::vector<Color> colors;
    for (const Ref<MeshRenderer>& shape : node->GetAll<MeshRenderer>()) colors.push_back(shape->GetColor());
    return colors;
}

class DressingTest : public ArenaTest {
public:
    DressingTest() { GameSaveDataManager::Instance().CreateNewSaveData(0); }
};

class OutfitPageTest : public AppTest {
public:
    Ref<SkinPartViewer> Viewer() const { return app->object->GetBelow<SkinPartViewer>(Which::All); }
    Ref<SkinPartSelector> Selector() const { return Shown<SkinPartSelector>().at(0); }
    void OpenHeads() { ClickOn(Selector()->PartTypeItems().at(1)); }
    int TriedHead() const { return Viewer()->skinReplacer->previewSkinPartDict[SkinPartType::Head]; }
    static bool Wears(int id) { return Backpack().HasItem(id) && Backpack().Find(id)->itemInfo.isUsing; }
};

}   // namespace

TEST_F(DressingTest, EveryPartOfEverySuitShowsItsColour) {
    for (const Ref<Skin>& suit : SkinConfig::Skins()) {
        if (suit->type >= SkinType::RedRena || suit->color == SkinColor::Red) continue;
        Ref<Skin> red = SkinConfig::GetSkinByID(Skin::GetSkinPrefix(suit->type, SkinColor::Red));
        for (SkinPartType part : AllSkinPartTypes) {
            if (part == SkinPartType::Rena) continue;
            auto colors = [part](const Ref<Skin>& one) {
                std::vector<Color> all;
                for (const Ref<SceneObject>& node : one->GetSkinPartByType(part).transList) {
                    for (const auto& shape : node->GetAllBelow<MeshRenderer>(Which::All))
                        all.push_back(shape->GetColor());
                }
                return all;
            };
            EXPECT_NE(colors(suit), colors(red)) << Skin::GetSkinID(suit->type, suit->color, part);
        }
    }
}

TEST_F(DressingTest, ThePlayerAndAllDronesWearWhatTheBackpackSays) {
    Wear({40241, 40244, 40352, 41340});
    Ref<PlayerUnit> player = AddPlayer();
    Frames(2);
    player->SetRenaNumber(2);
    const SkinPartCollection& own = player->Get<Skin>()->skinPartCollection;
    const SkinPartCollection& bat = SkinConfig::GetSkinOfPart(40241)->skinPartCollection;
    EXPECT_EQ(ColorsOf(own.head), ColorsOf(bat.head));   // though it hangs on the bee's body
    EXPECT_EQ(ColorsOf(own.rightArm->FindChild("ForearmR")), ColorsOf(bat.leftArm->Child(0)));
    for (const Ref<Rena>& drone : player->renaList) {
        EXPECT_EQ(drone->SkinModel(), SkinConfig::GetSkinOfPart(41340)->skinPartCollection.rena);
    }
    using enum SkinPassiveSkillType;
    for (auto [style, count] : {std::pair{Mobility, 2}, {Offensive, 1}, {Balance, 2}, {Master, 0}}) {
        EXPECT_EQ(PlayerUnit::skinReplacer()->CountOf(style), count);
    }
    EXPECT_TRUE(PlayerUnit::skinReplacer()->ChangePart(40411, SkinPartType::Head));   // not owned
    EXPECT_EQ(PlayerUnit::skinReplacer()->previewSkinPartDict[SkinPartType::Head], 40111);
}

TEST_F(DressingTest, SomeBattlesAreFoughtInTheDefaultSuit) {
    Wear({40241});
    BattleManager::isDefaultSwordAndSkin = true;
    AddPlayer();
    Frames(2);
    EXPECT_EQ(PlayerUnit::skinReplacer()->previewSkinPartDict[SkinPartType::Head], 40111);
    EXPECT_EQ(PlayerUnit::skinReplacer()->CountOf(SkinPassiveSkillType::Mobility), 0);
}

TEST_F(DressingTest, OnlyAWholeSuitInOneColourIsWorthAPost) {
    AddPlayer();
    SetSceneType(SceneType::RestScene);
    const std::pair<std::vector<int>, bool> outfits[] = {
        {{40241, 40242, 40243, 40244}, false}, {{40215}, false}, {{40245}, true}};
    for (const auto& [parts, posts] : outfits) {
        Wear(parts);
        SkinReplacer::CheckAndPostSkinMicroblog();
        Run(0.3f);
        EXPECT_EQ(CurrentPlot().hasEquipedSkinSuit, posts);
    }
    EXPECT_EQ(TouchControllerManager::instance->ShowMicroblogPrepostButton(true)->waiting.size(), 1u);
}

TEST_F(OutfitPageTest, WhatIsTriedOnIsWornOnlyWhenConfirmed) {
    Backpack().Add(40241, 1);
    Open(KorvaleSystemTab::Skin);
    for (bool confirms : {false, true}) {
        OpenHeads();
        ClickOn(Shown<SkinPartItem>().at(1));
        EXPECT_EQ(TriedHead(), 40241);
        ClickOn(confirms ? Viewer()->confirmButton : Viewer()->cancelButton);
        EXPECT_EQ(TriedHead(), confirms ? 40241 : 40111);
        EXPECT_EQ(Wears(40241), confirms);
        EXPECT_EQ(Wears(40111), !confirms);
    }
    EXPECT_FALSE(app->skinNewableGroup->IsNew());
}

TEST_F(OutfitPageTest, PaintUnlocksAColourAndTheNewPartTakesTheOldOnesPlace) {
    Backpack().Add(BackpackData::NANO_PAINT_ID, 1);
    Backpack().Add(40121, 1);
    Open(KorvaleSystemTab::Skin);
    ClickOn(Selector()->repaintButton);
    OpenHeads();
    Ref<SkinColorItem> yellow = Shown<SkinColorItem>().at(4);
    ClickOn(yellow);
    ClickOn(Viewer()->confirmButton);
    ASSERT_TRUE(Viewer()->IsShow());
    ClickOn(yellow->unlockButton);
    ClickOn(UIManager::Instance()->GetUIForm<ConfirmPanel>()->confirmButton);
    ClickOn(Viewer()->confirmButton);
    EXPECT_TRUE(Wears(40151));
    EXPECT_FALSE(Backpack().HasItem(40111) || Backpack().HasItem(BackpackData::NANO_PAINT_ID));

    // A colour that is owned as well is simply put on.
    OpenHeads();
    ClickOn(Shown<SkinColorItem>().at(1));
    ClickOn(Viewer()->confirmButton);
    EXPECT_TRUE(Wears(40121) && Backpack().HasItem(40151) && !Wears(40151));
    Act(InputConsts::UICancel);
    EXPECT_FALSE(SkinSystem::IsColorMode());
}

TEST_F(OutfitPageTest, ThePadAloneRepaints) {
    using Pad = Input::PadElement;
    Backpack().Add(BackpackData::NANO_PAINT_ID, 1);
    Open(KorvaleSystemTab::Skin);
    PressPad(Pad::X);
    for (int i = 0; i < 5; ++i) PressPad(Pad::Down);
    // Repaint, the legs, green, unlock, yes, confirm.
    for (Pad button : {Pad::A, Pad::A, Pad::Down, Pad::A, Pad::A, Pad::A}) PressPad(button);
    EXPECT_TRUE(Wears(40125));
}
