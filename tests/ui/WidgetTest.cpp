#include "tests/ui/FormTest.h"

#include "core/config/L10NManager.h"
#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/effects/ScreenEffectController.h"
#include "ui/effects/UITextColorBlink.h"
#include "ui/newable/NewableGroup.h"
#include "ui/newable/NewableItem.h"
#include "ui/panels/PrivacyPolicyPanel.h"
#include "ui/panels/SystemOptions.h"
#include "ui/selection/ScrollRectElementLocator.h"
#include "ui/selection/SelectableTextModifier.h"
#include "ui/widgets/ModifyPanel.h"
#include "ui/widgets/TabSwitcher.h"

using Input::Key;

class WidgetTest : public UITest {
public:
    // The sounds posted since the last call.
    std::string Sounds() {
        std::string events;
        const auto& all = Sound::PostedSounds();
        for (; heard < all.size(); ++heard) events += all[heard].event + " ";
        return events;
    }

private:
    size_t heard = 0;
};

TEST_F(WidgetTest, ABadgeGoesWhenTheLastNewThingIsSeen) {
    const std::string item =
        R"("Button": {}, "NewableItem": { "newObject": "Dot" }, "children": [{ "name": "Dot" }] })";
    Ref<SceneObject> tabs = Make(R"({ "NewableGroup": { "newObject": "Badge", "controlOtherGroups": true },
        "children": [
            { "name": "Badge" },
            { "name": "Swords", "NewableGroup": { "newObject": "Badge" }, "children": [
                { "name": "Badge" }, { "name": "A", )" +
                                 item + R"(, { "name": "B", )" + item + "] }] }");
    Ref<NewableGroup> all = tabs->Get<NewableGroup>();
    Ref<NewableGroup> swords = tabs->FindChild("Swords")->Get<NewableGroup>();
    Ref<NewableItem> a = swords->object->FindChild("A")->Get<NewableItem>();
    Ref<NewableItem> b = swords->object->FindChild("B")->Get<NewableItem>();
    swords->GetSubNewables();
    all->GetSubNewables();
    int seen = 0;
    a->SetCallback([&] { ++seen; });
    a->SetIsNew(true);
    b->SetIsNew(true);
    EXPECT_TRUE(tabs->FindChild("Badge")->IsActive());

    UI::Select(a->object);   // with the keyboard a selection is no use
    EXPECT_TRUE(a->IsNew());
    a->OnPointerClick({});
    a->OnPointerClick({});
    EXPECT_EQ(seen, 1);
    EXPECT_FALSE(a->newObject->IsActive());
    EXPECT_TRUE(all->IsNew());
    b->OnPointerClick({});
    EXPECT_FALSE(swords->IsNew());
    EXPECT_FALSE(tabs->FindChild("Badge")->IsActive());
}

TEST_F(WidgetTest, WhatAListHasShownIsNoLongerNew) {
    Ref<SceneObject> list = Make(R"({ "template": "ScrollView", "Rect": { "size": [300, 300] }, "children": [
        { "name": "Content", "children": [
            { "name": "A", "Button": {}, "NewableItem": {} }, { "Rect": { "size": [200, 400] } },
            { "name": "B", "Button": {}, "NewableItem": {} }] }] })");
    Ref<NewableItem> a = list->FindPath("Content/A")->Get<NewableItem>();
    Ref<NewableItem> b = list->FindPath("Content/B")->Get<NewableItem>();
    for (const Ref<NewableItem>& item : {a, b}) item->SetIsNew(true);
    Run(1);
    EXPECT_TRUE(a->IsNew());
    Run(2);
    EXPECT_FALSE(a->IsNew());
    EXPECT_TRUE(b->IsNew());
    list->SetActive(false);
    EXPECT_FALSE(b->IsNew());
}

TEST_F(WidgetTest, TabsPassOverWhatCannotBeUsed) {
    const std::string tab = R"({ "template": "TabButton", "Toggle": { "group": "Tabs" } })",
                      next = tab + ", ";
    Ref<TabSwitcher> tabs = Make(R"({ "name": "Tabs", "Rect": {}, "ToggleGroup": {},
        "TabSwitcher": { "initTabIndex": 9 }, "children": [)" +
                                 next + next + next + tab + "] }")
                                ->Get<TabSwitcher>();
    std::vector<int> reported;
    tabs->onTabChanged.Add([&](int index) { reported.push_back(index); });
    EXPECT_EQ(tabs->CurrentTabIndex(), 3);
    tabs->Toggles()[0]->SetInteractable(false);
    Press(Key::E);
    EXPECT_EQ(tabs->CurrentTabIndex(), 1);   // round, and past the first
    EXPECT_FALSE(tabs->Toggles()[3]->IsOn());
    Press(Key::Q);
    EXPECT_EQ(tabs->CurrentTabIndex(), 1);   // there is none before, and no second way round
    tabs->Toggles()[3]->SetOnSilently(true);
    Press(Key::Q);
    EXPECT_EQ(tabs->CurrentTabIndex(), 2);
    tabs->Toggles()[2]->SetInteractable(false);
    tabs->RefreshTabIndex();
    tabs->SetSwitchable(false);
    Press(Key::E);
    EXPECT_EQ(reported, (std::vector{1, 2, 3}));
}

TEST_F(WidgetTest, ControlsAreHeard) {
    Ref<SceneObject> button = Make(R"({ "Button": {} })");
    Ref<SceneObject> toggle = Make(R"({ "Toggle": {}, "Rect": { "position": [0, 300] } })");
    Click(MiddleOf(button));
    EXPECT_EQ(Sounds(), "Play_UI_Mouseover Play_UI_ClickButton ");
    button->Get<Button>()->SetInteractable(false);
    Click(MiddleOf(button));
    EXPECT_EQ(Sounds(), "Play_UI_Error ");
    Click(MiddleOf(toggle));
    EXPECT_EQ(Sounds(), "Play_UI_Mouseover Play_UI_ClickButton ");
    Point({5, 5});
    Point(MiddleOf(toggle));   // it is on now
    EXPECT_EQ(Sounds(), "");
}

TEST_F(WidgetTest, LabelsFollowTheirControl) {
    Ref<SceneObject> object = Make(R"({ "Toggle": {}, "SelectableTextModifier": {
        "highlightedColor": [1, 0.5, 0.5, 1], "disabledColor": [0.5, 0.5, 0.5, 1], "selectedColor": [0, 1, 0, 1] },
        "Image": {}, "children": [{ "Label": { "color": [1, 0.5, 1, 1] } }] })");
    Ref<Label> label = object->GetBelow<Label>();
    Ref<Toggle> toggle = object->Get<Toggle>();
    const Vec2 place = label->GetRect().AnchoredPosition();
    Point(MiddleOf(object));
    EXPECT_EQ(label->color, (Color{1, 0.25f, 0.5f, 1}));
    Point(MiddleOf(object), true);
    EXPECT_EQ(label->GetRect().AnchoredPosition(), place + Vec2(0, -2));
    Point(MiddleOf(object));
    EXPECT_TRUE(toggle->IsOn());
    EXPECT_EQ(label->color, (Color{0, 1, 0, 1}));   // not mixed with its own
    EXPECT_EQ(label->GetRect().AnchoredPosition(), place);
    Point(MiddleOf(object), true);
    EXPECT_EQ(label->GetRect().AnchoredPosition(), place);
    toggle->SetInteractable(false);
    toggle->SetOn(false);
    EXPECT_EQ(label->color, (Color{0.5f, 0.25f, 0.5f, 1}));
}

TEST_F(WidgetTest, ListsBringAnElementIntoSight) {
    std::string rows;
    for (int i = 0; i < 10; ++i) {
        rows += i ? ", " : "";
        rows += R"({ "name": ")" + std::to_string(i) + R"(", "Rect": { "size": [100, 100] } })";
    }
    Ref<SceneObject> object = Make(R"({ "template": "ScrollView", "Rect": { "size": [300, 400] },
        "ScrollRectElementLocator": {}, "children": [{ "name": "Content",
            "ColumnLayout": { "spacing": 10, "padding": 0 }, "children": [)" +
                                   rows + "] }] }");
    Ref<ScrollRectElementLocator> locator = object->Get<ScrollRectElementLocator>();
    Rect& view = object->Get<ScrollView>()->Viewport();
    auto row = [&](int number) { return object->FindBelow(std::to_string(number)); };
    auto placeOf = [&](int number) {
        Frames(1);
        return row(number)->Get<Rect>()->BoxIn(view);
    };
    locator->LocateElement(row(5));
    EXPECT_EQ(placeOf(5).low.y, -190);   // at the lower end, with the list's spacing below
    locator->LocateElement(row(4));
    EXPECT_EQ(placeOf(5).low.y, -190);   // that one is in sight already
    locator->LocateElement(row(3), true, 20);
    EXPECT_EQ(placeOf(3).high.y, 170);   // nearer to the upper end
    locator->LocateElement(row(9), true, 50);
    EXPECT_EQ(placeOf(9).low.y, -200);   // never past the end of the list
    locator->LocateToTop();
    EXPECT_EQ(placeOf(0).high.y, 200);
}

TEST_F(WidgetTest, OverlaysCountWhoWantsThem) {
    Ref<SceneObject> object =
        Make(R"({ "template": "Form", "ScreenEffectController": { "shouldTraceCount": true } })");
    Ref<ScreenEffectController> overlay = object->Get<ScreenEffectController>();
    auto alpha = [&] {
        Run(0.3f);
        return object->Get<CanvasGroup>()->alpha;
    };
    overlay->Show();
    overlay->Show();
    overlay->Hide();
    EXPECT_EQ(alpha(), 1);
    overlay->Hide();
    overlay->Hide();
    EXPECT_EQ(alpha(), 0);
    overlay->Show();
    overlay->shouldTraceCount = false;
    overlay->Hide();
    EXPECT_EQ(alpha(), 0);
}

TEST_F(WidgetTest, ABlinkingTextBeginsWithItsOwnColour) {
    Ref<SceneObject> text = Make(R"({ "Label": { "text": "Hit!" },
        "UITextColorBlink": { "ToColor": "black", "DurationTime": 0.2 } })");
    Run(0.2f);
    EXPECT_LT(text->Get<Label>()->color.r, 0.1f);
    text->SetActive(false);
    Run(0.1f);
    text->SetActive(true);
    EXPECT_EQ(text->Get<Label>()->color, White);
    Frames(2);
    EXPECT_GT(text->Get<Label>()->color.r, 0.3f);
    Run(0.18f);
    EXPECT_LT(text->Get<Label>()->color.r, 0.1f);
}

TEST_F(WidgetTest, ConsentIsKept) {
    Ref<SceneObject> made = Make(R"({ "template": "PrivacyPolicyPanel" })");
    Ref<PrivacyPolicyPanel> panel = made->Get<PrivacyPolicyPanel>();
    EXPECT_FALSE(PrivacyPolicyPanel::PrivacyPolicyAgreed());
    bool goesOn = false;
    panel->Show([&] { goesOn = true; });
    Click(MiddleOf(panel->agreeButton->object));
    EXPECT_TRUE(goesOn);
    EXPECT_TRUE(PrivacyPolicyPanel::PrivacyPolicyAgreed());
    Run(0.3f);
    panel->Show({});   // while it still fades
    Run(0.5f);
    EXPECT_TRUE(panel->object->IsActive());
    panel->Hide();
    Run(0.52f);
    EXPECT_FALSE(panel->object->IsActive());
    PrivacyPolicyPanel::SetPrivacyPolicyAgreed(false);
    EXPECT_FALSE(PrivacyPolicyPanel::PrivacyPolicyAgreed());
}

TEST_F(WidgetTest, AnOptionPageKeepsTheAppOpen) {
    MakeObject<L10NManager>();
    UIManager::Instance();
    Ref<KorvaleSystem> app = Instantiate<KorvaleSystem>("KorvaleSystem");
    Frames(1);
    Press(Key::Escape);
    EXPECT_TRUE(KorvaleSystem::IsShow());
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    KorvaleSystem::Open(KorvaleSystemTab::System, false);
    Run(0.3f);
    Ref<SystemOptions> options = app->object->GetBelow<SystemOptions>();
    int answers = 0;
    Event<>& confirmed = options->object->FindPath("Pages/Save/Confirm")->Get<Button>()->onClick;
    confirmed.Clear();
    confirmed.Add([&] { ++answers; });
    // The press that opens a page is not its answer, also the second time.
    for (int i = 1; i < 3; ++i) {
        Press(Key::Down);
        EXPECT_EQ(UI::Selected(), options->optionTabContainer->FindChild("Settings"));
        Press(Key::Down);   // past the controls
        Press(Key::Down);
        Press(Key::Return);
        EXPECT_TRUE(options->ShowTab());
        EXPECT_FALSE(app->closeButton->object->IsActive());
        EXPECT_EQ(answers, i - 1);
        Press(Key::Return);
        EXPECT_EQ(answers, i);
        Press(Key::Escape);
        EXPECT_FALSE(options->ShowTab());
        EXPECT_TRUE(KorvaleSystem::IsShow());
    }
    Press(Key::Escape);
    EXPECT_FALSE(KorvaleSystem::IsShow());
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());

    // Who presses on at "Quit without saving" plays on.
    KorvaleSystem::Open(KorvaleSystemTab::System, false);
    Run(0.3f);
    options->optionTabContainer->FindChild("Leave")->Get<Toggle>()->SetOn(true);
    Frames(1);
    EXPECT_EQ(UI::Selected(), options->object->FindPath("Pages/Leave/Stay"));
    Press(Key::Return);
    EXPECT_FALSE(KorvaleSystem::IsShow());
}

TEST_F(WidgetTest, AnAnswerFadesTheBoxAwayAlsoInAPause) {
    Ref<SceneObject> box = Instantiate("ModifyPanel", canvas);
    Time::SetPaused(true);
    PlayerInputManager::SetPlayerActionEnabled(false);
    box->Get<ModifyPanel>()->m_CancelButton->Click();
    EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
    Run(0.1f);
    EXPECT_LT(box->Get<CanvasGroup>()->alpha, 1);
    Run(0.2f);
    EXPECT_FALSE(box->IsActive());
    Time::SetPaused(false);
}
