#include "tests/ui/FormTest.h"

#include "core/config/SettingManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/data/Files.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/CreditsPanel.h"
#include "ui/guide/FakeConsolePanel.h"
#include "ui/hud/HintMessageItem.h"
#include "ui/hud/HintMessagePanel.h"

class HintMessageTest : public FormTest {
public:
    static std::string Text(FixedLabelType type) {
        Ref<Label> label = HintMessagePanel::Instance()->GetFixedLabel(type);
        return label->object->IsActive() ? label->Text() : "";
    }
    // Of all lines that show, from the top.
    static std::string Notices() {
        std::string texts;
        for (const auto& item : HintMessagePanel::Instance()->object->GetAllBelow<HintMessageItem>()) {
            texts += item->label->Text();
        }
        return texts;
    }
};

TEST_F(HintMessageTest, NoticesStayForTheirTime) {
    Ref<HintMessagePanel> panel = HintMessagePanel::Instance();
    for (const char* text : {"a", "b", "c", "d", "d"}) panel->ShowPopMessage(text, 1);
    Run(1.2f);
    EXPECT_EQ(Notices(), "abcd");
    // With all lines in use the last one says something new, for the whole of its time.
    panel->ShowPopMessage("e", 1);
    Run(0.4f);
    EXPECT_EQ(Notices(), "e");
    Run(0.8f);
    EXPECT_EQ(Notices(), "e");
    Run(0.4f);
    EXPECT_FALSE(panel->IsShow());

    panel->ShowPopMessage("f", 0.1f);
    Run(0.4f);
    Time::SetScale(0);
    Run(2);
    EXPECT_EQ(Notices(), "f");
}

TEST_F(HintMessageTest, FixedLabelsHideOnRealTime) {
    Ref<HintMessagePanel> panel = HintMessagePanel::Instance();
    Time::SetScale(0);
    panel->ShowFixedMessage("one", FixedLabelType::LeftCenter, true, 1, true);
    Run(0.5f);
    panel->ShowFixedMessage("two", FixedLabelType::LeftCenter, true, 1);
    Run(0.8f);
    EXPECT_EQ(Text(FixedLabelType::LeftCenter), "two");
    panel->ShowFixedMessage("three", FixedLabelType::LeftCenter);   // the time of the second one goes on
    panel->ShowFixedMessage("3", FixedLabelType::BottomCenter);
    Run(0.3f);
    EXPECT_EQ(Text(FixedLabelType::LeftCenter), "");
    EXPECT_EQ(Text(FixedLabelType::BottomCenter), "3");
    panel->HideFixedMessage();
    EXPECT_EQ(Text(FixedLabelType::BottomCenter), "");
}

TEST_F(HintMessageTest, TheSkipButtonEndsWhatRuns) {
    Ref<HintMessagePanel> panel = HintMessagePanel::Instance();
    EXPECT_FALSE(panel->skipButton->object->IsActive());
    panel->SetSkipHintActive(true);
    int ends = 0;
    Show<CreditsPanel>()->SetEndCallback([&] { ++ends; });
    Click(MiddleOf(panel->skipButton->object));
    panel->Skip();
    EXPECT_EQ(ends, 1);

    Ref<FakeConsolePanel> console = Show<FakeConsolePanel>();   // comes before everything else
    Forms()->GetUIForm<CreditsPanel>()->SetEndCallback([&] { ++ends; });
    panel->Skip();
    EXPECT_FALSE(console->IsShow());
    EXPECT_EQ(ends, 1);
}

TEST_F(HintMessageTest, WhoeverLeavesWithSettingsThatCannotBeSavedIsToldWhereHeArrives) {
    Scenes::Load("NextRoom");
    Frames(2);
    MakeObject<SettingManager>();
    Frames(1);
    const std::string path = Files::UserFolder() + "/" + SettingManager::SETTINGS_FILE_NAME;
    ASSERT_TRUE(Files::Delete(path) && Files::MakeFolder(path));
    SettingManager::Save();
    SceneSwitchManager::LoadScene("NextRoom");
    ASSERT_TRUE(RunUntil([] { return !SceneSwitchManager::IsLoadingScene(); }));
    Frames(2);
    EXPECT_TRUE(HintMessagePanel::Instance()->IsShow());
}
