#include "engine/ui/Rect.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Label.h"
#include "frontend/CreditsPanel.h"
#include "frontend/archive/DataItems.h"
#include "frontend/archive/DataSystem.h"
#include "tests/battle/career/CareerTest.h"
#include "ui/newable/NewableGroup.h"

using ArchiveTest = CareerTest;

TEST_F(ArchiveTest, AnUnlockedEntryIsNewUntilItIsReadAndCancelLeavesOneLevelAtATime) {
    EnterRoom(45);
    ASSERT_TRUE(SitThrough());
    DataSystem::UnlockData(11, true);
    KorvaleSystem::Open(KorvaleSystemTab::Data, false);
    Run(1);
    Ref<DataSystem> page = Scenes::Find<DataSystem>();
    ASSERT_TRUE(page);
    Ref<DataTypeItem> tab = page->object->GetAllBelow<DataTypeItem>().at(1);
    EXPECT_TRUE(tab->Get<NewableGroup>()->IsNew());

    tab->Get<Toggle>()->SetOn(true);
    std::vector<Ref<DataItem>> rows = page->object->GetAllBelow<DataItem>();
    ASSERT_EQ(rows.size(), 3u) << "two are open from the start";
    EXPECT_EQ(page->titleLabel->Text(), rows.front()->Data().GetName());
    rows.back()->Get<Toggle>()->SetOn(true);
    EXPECT_FALSE(Plot().newUnlockedDataIdDict[11]);
    EXPECT_FALSE(tab->Get<NewableGroup>()->IsNew());

    Tap(InputConsts::UICancel);
    EXPECT_TRUE(KorvaleSystem::IsShow());
    EXPECT_EQ(page->titleLabel->Text(), "");
    Tap(InputConsts::UICancel);
    EXPECT_TRUE(RunUntil([] { return !KorvaleSystem::IsShow(); }, 1));
}

using CreditsTest = CareerTest;

TEST_F(CreditsTest, EachCategoryRestsOnItsWayAndTheEndComesOnce) {
    Scenes::Load("HomeScene");
    Run(1);
    Ref<CreditsPanel> credits = UIManager::Instance()->ShowUIForm<CreditsPanel>();
    int ends = 0;
    credits->SetEndCallback([&] { ++ends; });
    Run(4);
    EXPECT_NEAR(credits->m_ContentRoot->AnchoredPosition().y, 670, 5);
    EXPECT_EQ(credits->m_ContentImage->sprite.Path(), "cast/Rena");

    EXPECT_TRUE(RunUntil([&] { return bool(credits->object->GetBelow<RawImage>()); }, 25)) << "an opponent";
    Input::SetVirtualButton(InputConsts::Attack, true);
    EXPECT_TRUE(RunUntil([&] { return ends > 0; }, 12));
    credits->Skip();
    EXPECT_EQ(ends, 1);
}
