#include "tests/engine/ui/UITest.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/controls/TouchButton.h"
#include "engine/ui/controls/TouchStick.h"
#include "engine/ui/drawing/Image.h"

namespace {

std::vector<std::string> calls;

// Writes down what reaches its object.
class Witness : public Component, public PointerHandler, public SelectionHandler {
public:
    void Note(const char* what) { calls.push_back(object->Name() + "." + what); }
    void OnPointerEnter(const PointerEvent&) override { Note("enter"); }
    void OnPointerExit(const PointerEvent&) override { Note("exit"); }
    void OnPointerDown(const PointerEvent&) override { Note("down"); }
    void OnPointerUp(const PointerEvent&) override { Note("up"); }
    void OnPointerClick(const PointerEvent&) override { Note("click"); }
    void OnSelect() override { Note("select"); }
    void OnDeselect() override { Note("deselect"); }
};
REGISTER_COMPONENT(Witness) {}

// Lets the pointer through in its left half.
class HalfMask : public Graphic {
public:
    void Build(UIMesh&, const Box&, float) override {}
    bool IsHit(const Vec2& point) const override { return GetRect().FromScreen(point).x > 0; }
};
REGISTER_COMPONENT(HalfMask) {}

class ControlTest : public UITest {
public:
    ControlTest() { calls.clear(); }
};

using Calls = std::vector<std::string>;

}   // namespace

TEST_F(ControlTest, AFingerMayMissASmallControlByLittle) {
    Make(R"({ "name": "Backdrop", "Rect": { "size": [900, 900] }, "Image": {} })");
    Ref<SceneObject> small = Make(R"({ "Rect": { "size": [60, 60] }, "Button": {} })");
    Make(
        R"({ "name": "Large", "Rect": { "position": [0, 130], "size": [300, 120] }, "Button": {}, "Witness": {} })");
    int clicks = 0;
    small->Get<Button>()->onClick.Add([&] { ++clicks; });
    auto tap = [&](const Vec2& from, const Vec2& to) {
        clicks = 0;
        for (const Vec2& place : {from, to}) {
            Input::Feed::Touch(1, MiddleOf(small) + place);
            Frames(1);
        }
        Input::Feed::LiftFinger(1);
        Frames(2);
        return clicks;
    };
    EXPECT_EQ(tap({0, -50}, {0, -50}), 1);
    EXPECT_EQ(tap({50, 50}, {52, 50}), 1);
    EXPECT_EQ(tap({0, -50}, {0, -90}), 0) << "the finger has left it";
    EXPECT_EQ(tap({0, -70}, {0, -70}), 0);
    EXPECT_EQ(tap({0, 75}, {0, 75}), 0) << "that is the other one";
    EXPECT_EQ(std::ranges::count(calls, "Large.click"), 1);
    Click(MiddleOf(small) + Vec2(0, -50));
    EXPECT_EQ(clicks, 0) << "the mouse is exact";
    Make(R"({ "name": "Window", "Rect": { "size": [900, 900] }, "Image": {} })");
    EXPECT_EQ(tap({0, -50}, {0, -50}), 0) << "nothing is reached through what covers it";
}

// "Buy", held while another finger chooses other goods, would buy those.
TEST_F(ControlTest, AButtonThatIsHeldWhileAnotherIsPressedDoesNothing) {
    Ref<SceneObject> buy = Make(R"({ "Rect": { "position": [300, 0] }, "Button": {} })");
    Ref<SceneObject> entry = Make(R"({ "Rect": { "position": [-300, 0] }, "Toggle": {} })");
    int bought = 0;
    buy->Get<Button>()->onClick.Add([&] { ++bought; });
    Input::Feed::Touch(1, MiddleOf(buy));
    Frames(1);
    Input::Feed::Touch(2, MiddleOf(entry));
    Frames(1);
    Input::Feed::LiftFinger(2);
    Frames(1);
    EXPECT_TRUE(entry->Get<Toggle>()->IsOn());
    Input::Feed::LiftFinger(1);
    Frames(1);
    EXPECT_EQ(bought, 0);
    EXPECT_NE(buy->Get<Button>()->State(), ControlState::Pressed);
}

TEST_F(ControlTest, AClickReachesTheTopmostAndSelectsIt) {
    Ref<SceneObject> a = Make(R"({ "name": "A", "Button": { "text": "A" }, "Witness": {} })");
    Ref<SceneObject> b =
        Make(R"({ "name": "B", "Rect": { "position": [0, 200] }, "Button": {}, "Witness": {} })");
    int clicks = 0;
    a->Get<Button>()->onClick.Add([&] { ++clicks; });
    EXPECT_EQ(a->Get<Rect>()->Size(), Vec2(320, 104));   // from the template of buttons
    Click(MiddleOf(a));
    EXPECT_EQ(calls, (Calls{"A.enter", "A.select", "A.down", "A.up", "A.click"}));
    calls.clear();
    Point(MiddleOf(b), true);
    EXPECT_EQ(calls, (Calls{"A.exit", "B.enter", "A.deselect", "B.select", "B.down"}));
    Point({5, 5});   // released elsewhere: no click
    EXPECT_EQ(calls.back(), "B.up");
    Click({5, 5});
    EXPECT_FALSE(UI::Selected());
    EXPECT_EQ(clicks, 1);
    // A copy of one that is chosen is not chosen.
    a->Get<Button>()->Select();
    Run(0.2f);
    Ref<SceneObject> copy = Instantiate(a, canvas);
    Run(0.2f);
    EXPECT_EQ(a->Get<Image>()->sprite.Path(), "ui/button_selected");
    EXPECT_EQ(copy->Get<Image>()->sprite.Path(), "ui/button");
    copy->Destroy();
    Frames(1);
    // Disabled, it still hears of the press, but does nothing.
    a->Get<Button>()->SetInteractable(false);
    calls.clear();
    Click(MiddleOf(a));
    a->Get<Button>()->Click();
    EXPECT_EQ(calls, (Calls{"A.enter", "A.down", "A.up", "A.click"}));
    EXPECT_EQ(clicks, 1);
}

TEST_F(ControlTest, AHandlerMayEndWhatItIsPartOf) {
    Ref<SceneObject> button = Make(R"({ "name": "A", "Button": {}, "Witness": {} })");
    button->Get<Button>()->onClick.Add([&] {
        UI::SetInputOn(false);
        button->Destroy();
    });
    Click(MiddleOf(button));
    EXPECT_FALSE(button);
    EXPECT_FALSE(UI::Selected());
    EXPECT_FALSE(UI::IsMouseOverUI());
    // All off: nobody hears of a press, and of none that lasts when it comes on again.
    Ref<SceneObject> next = Make(R"({ "name": "B", "Button": {}, "Witness": {} })");
    calls.clear();
    Point(MiddleOf(next), true);
    UI::SetInputOn(true);
    Point(MiddleOf(next), true);
    Point(MiddleOf(next));
    EXPECT_EQ(calls, (Calls{"B.enter"}));
}

TEST_F(ControlTest, WhatLiesInFrontBlocksUnlessItLetsThePointerThrough) {
    Ref<SceneObject> button = Make(R"({ "Button": {} })");
    int clicks = 0;
    button->Get<Button>()->onClick.Add([&] { ++clicks; });
    Vec2 left = MiddleOf(button) - Vec2(50, 0), right = MiddleOf(button) + Vec2(50, 0);
    Ref<SceneObject> mask = Make(R"({ "Rect": { "at": "fill" }, "HalfMask": {} })");
    Click(right);
    EXPECT_EQ(clicks, 0);
    Click(left);
    EXPECT_EQ(clicks, 1);
    CanvasGroup::Of(*mask).takesPointer = false;
    UI::Layout();
    Click(right);
    EXPECT_EQ(clicks, 2);
    canvas->Get<Canvas>()->takesPointer = false;   // while a scene loads; submit goes on
    Click(left);
    EXPECT_EQ(clicks, 2);
    button->Get<Button>()->Select();
    UI::Submit();
    EXPECT_EQ(clicks, 3);
    CanvasGroup::Of(*canvas).interactable = false;
    UI::Submit();
    EXPECT_EQ(clicks, 3);
    EXPECT_FALSE(button->Get<Button>()->IsInteractable());
}

TEST_F(ControlTest, AListDraggedByItsButtonScrollsAndDoesNotClick) {
    std::string rows;
    for (int i = 0; i < 10; ++i) rows += i ? R"(, { "Button": {} })" : R"({ "Button": {} })";
    Ref<SceneObject> list = Make(Log::Join(R"({ "template": "ScrollView", "Rect": { "size": [500, 400] },
        "children": [{ "name": "Content", "children": [)",
                                           rows, "] }] }"));
    Ref<ScrollView> view = list->Get<ScrollView>();
    Ref<SceneObject> first = view->Content().object->Child(0), last = view->Content().object->Child(9);
    int clicks = 0;
    first->Get<Button>()->onClick.Add([&] { ++clicks; });
    EXPECT_FLOAT_EQ(view->NormalizedPosition().y, 1);
    Vec2 start = MiddleOf(first);
    Point(start, true);
    Point(start + Vec2(0, 5), true);   // a tremble is no drag yet
    EXPECT_FLOAT_EQ(view->NormalizedPosition().y, 1);
    Point(start + Vec2(0, 105), true);
    EXPECT_NEAR(view->ContentPosition().y, 100, 1);
    Point(start + Vec2(0, 105));
    EXPECT_EQ(clicks, 0);
    Run(1);   // flung on
    EXPECT_GT(view->ContentPosition().y, 150);
    view->SetContentPosition({0, 100});
    Frames(1);
    // What lies outside the list's window can't be hit.
    EXPECT_FALSE(list->Get<Rect>()->Contains(MiddleOf(last)));
    Point(MiddleOf(last));
    EXPECT_FALSE(UI::IsMouseOverUI());

    view->SetNormalizedPosition({0, -0.1f});
    EXPECT_NEAR(view->NormalizedPosition().y, -0.1f, 1e-4f);
    Run(1);   // glides back
    EXPECT_NEAR(view->NormalizedPosition().y, 0, 1e-2f);
    view->Reveal(*first->Get<Rect>());
    EXPECT_TRUE(list->Get<Rect>()->Contains(MiddleOf(first)));
}

TEST_F(ControlTest, AThumbThatRollsAMillimetreStillPressesTheListsButton) {
    Ref<SceneObject> list = Make(R"({ "template": "ScrollView", "Rect": { "size": [500, 400] },
        "children": [{ "name": "Content", "children": [{ "Button": {} }, { "Rect": { "size": [400, 900] } }] }] })");
    Ref<Button> button = list->GetBelow<Button>();
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });
    constexpr float Millimetre = 16.6f;   // of a phone's screen, which is 65 mm high
    for (const auto& [way, counted] : {std::pair(Millimetre, 1), {2 * Millimetre, 0}}) {
        clicks = 0;
        const Vec2 start = MiddleOf(button->object);
        for (const Vec2& place : {start, start + Vec2(0, way)}) {
            Input::Feed::Touch(1, place);
            Frames(1);
        }
        Input::Feed::LiftFinger(1);
        Frames(1);
        EXPECT_EQ(clicks, counted) << way;
    }
}

TEST_F(ControlTest, OfAGroupTheOldToggleGoesOffBeforeTheNewOneTellsThatItIsOn) {
    Ref<SceneObject> group = Make(R"({ "name": "Group", "ToggleGroup": {}, "children": [
        { "name": "A", "Toggle": { "group": "Group", "on": true } },
        { "name": "B", "Toggle": { "group": "Group" } } ] })");
    Ref<Toggle> a = group->FindChild("A")->Get<Toggle>(), b = group->FindChild("B")->Get<Toggle>();
    Ref<ToggleGroup> set = group->Get<ToggleGroup>();
    Calls heard;
    a->onChanged.Add(
        [&](bool on) { heard.push_back(Log::Join(on ? "A on" : "A off", b->IsOn() ? ", B is on" : "")); });
    b->onChanged.Add([&](bool on) { heard.push_back(on ? "B on" : "B off"); });
    b->SetOn(true);
    b->SetOn(true);   // no change, no event
    EXPECT_EQ(heard, (Calls{"A off, B is on", "B on"}));
    b->SetOn(false);   // one has to stay on
    EXPECT_TRUE(b->IsOn());
    set->TurnAllOff();
    EXPECT_FALSE(set->IsAnyOn());
    EXPECT_EQ(heard.back(), "B off");
    heard.clear();
    a->SetOnSilently(true);
    set->allowsNone = true;
    a->SetOn(false);
    EXPECT_EQ(heard, (Calls{"A off"}));
    // A choice made while the page is hidden lasts.
    b->SetOn(true);
    group->SetActive(false);
    a->SetOn(true);
    group->SetActive(true);
    EXPECT_EQ(set->GetCurrentSelectToggle(), a);
    EXPECT_FALSE(b->IsOn());
}

TEST_F(ControlTest, TheSelectionMovesToTheNearestThatWorks) {
    // 1 2 3
    // 4 5 6
    Ref<SceneObject> grid =
        Make(R"({ "Rect": { "size": [900, 400] }, "GridLayout": { "cell": [250, 100], "spacing": [50, 50] },
        "children": [{ "name": "1", "Button": {} }, { "name": "2", "Button": { "interactable": false } },
            { "name": "3", "Button": {} }, { "name": "4", "Button": { "up": "3" } },
            { "name": "5", "Button": { "navigation": "Vertical" } }, { "name": "6", "Button": {} } ] })");
    struct {
        const char* from;
        Direction direction;
        const char* to;
    } cases[] = {
        {"1", Direction::Right, "3"}, {"1", Direction::Down, "4"},  {"1", Direction::Left, "1"},
        {"4", Direction::Up, "3"},    {"5", Direction::Right, "5"}, {"6", Direction::Left, "5"},
    };
    for (auto& [from, direction, to] : cases) {
        grid->FindChild(from)->Get<Control>()->Select();
        UI::Move(direction);
        EXPECT_EQ(UI::Selected()->Name(), to) << "from " << from;
    }
    UI::SetActions(0, 3, 4, 5);
    grid->FindChild("1")->Get<Control>()->Select();
    Press(Input::Key::Down);
    EXPECT_EQ(UI::Selected()->Name(), "4");
    UI::SetNavigation(false);   // while a form appears
    Press(Input::Key::Right);
    EXPECT_EQ(UI::Selected()->Name(), "4");
    UI::Selected()->SetActive(false);
    EXPECT_FALSE(UI::Selected());
}

TEST_F(ControlTest, TheSelectionGoesThroughAWholeListAndEntersItWhereItIsSeen) {
    // Only rows 1 and 2 are in sight, and row 3 lies behind "Back".
    Ref<SceneObject> form = Make(R"({ "Rect": { "size": [400, 400] }, "children": [
        { "name": "List", "Rect": { "at": "top", "size": [400, 200] }, "ScrollView": {}, "children": [
            { "name": "Content", "Rect": { "at": "top", "size": [400, 400] }, "ColumnLayout": {}, "children": [
                { "name": "1", "Rect": { "size": [400, 100] }, "Button": {} },
                { "name": "2", "Rect": { "size": [400, 100] }, "Button": {} },
                { "name": "3", "Rect": { "size": [400, 100] }, "Button": {} },
                { "name": "4", "Rect": { "size": [400, 100] }, "Button": {} }] }] },
        { "name": "Back", "Rect": { "at": "top", "position": [0, -205], "size": [400, 50] }, "Button": {} }] })");
    Frames(1);
    form->FindBelow("Back")->Get<Control>()->Select();
    UI::Move(Direction::Down);
    EXPECT_EQ(UI::Selected()->Name(), "Back");
    UI::Move(Direction::Up);
    EXPECT_EQ(UI::Selected()->Name(), "2");
    for (const char* next : {"3", "4", "Back"}) {
        UI::Move(Direction::Down);
        Frames(1);
        EXPECT_EQ(UI::Selected()->Name(), next);
    }
}

TEST_F(ControlTest, TouchControlsFeedTheActionsAndLetGoInOrder) {
    Ref<SceneObject> made = Make(R"({ "Rect": { "at": "fill" }, "children": [
        { "name": "Stick", "Rect": { "at": "bottom left" },
          "TouchStick": { "horizontal": "Move_Horizontal", "vertical": 7 } },
        { "name": "Attack", "Rect": { "at": "bottom right" }, "TouchButton": { "action": "Attack" } } ] })");
    Ref<TouchStick> stick = made->FindChild("Stick")->Get<TouchStick>();
    Ref<TouchButton> attack = made->FindChild("Attack")->Get<TouchButton>();
    Calls heard;
    stick->onStateChanged.Add([&](ControlState state) {
        heard.push_back(
            Log::Join(Type::Of<ControlState>().EnumName(static_cast<int>(state)), " ", stick->Pull().x));
    });
    // Two fingers at once, the first beyond the stick's edge.
    Input::Feed::Touch(1, MiddleOf(stick->object));
    Input::Feed::Touch(2, MiddleOf(attack->object));
    Frames(1);
    Input::Feed::Touch(1, MiddleOf(stick->object) + Vec2(400, 0));
    Frames(2);
    EXPECT_FLOAT_EQ(Input::Axis(6), 1);
    EXPECT_FLOAT_EQ(Input::Axis(7), 0);
    EXPECT_TRUE(Input::IsHeld(10));
    EXPECT_EQ(stick->State(), ControlState::Pressed);
    Input::Feed::LiftFinger(1);
    attack->SetInteractable(false);
    Frames(2);
    EXPECT_FLOAT_EQ(Input::Axis(6), 0);
    EXPECT_FALSE(Input::IsHeld(10));
    // Whoever hears of the release still finds the last direction.
    EXPECT_EQ(heard, (Calls{"Highlighted 0", "Pressed 0", "Normal 1"}));
    attack->SetVisible(false);
    EXPECT_FALSE(attack->IsVisible());
}

TEST_F(ControlTest, AThumbThatLiesOnAStickWhenItComesNeedNotBeLifted) {
    Ref<SceneObject> made = Make(R"({ "TouchStick": { "horizontal": "Move_Horizontal", "radius": 20 } })");
    Ref<TouchStick> stick = made->Get<TouchStick>();
    const Vec2 start = MiddleOf(made);
    made->SetActive(false);
    Input::Feed::Touch(1, start);
    Frames(2);
    Input::Feed::Touch(1, start + Vec2(300, 0));   // far beyond its edge
    Frames(2);
    for (int time = 0; time < 2; ++time) {
        made->SetActive(true);
        Frames(2);
        EXPECT_FLOAT_EQ(stick->Pull().x, 1);
        made->SetActive(false);
        Frames(2);
        EXPECT_FLOAT_EQ(stick->Pull().x, 0);
    }
    made->SetActive(true);
    Input::Feed::LiftFinger(1);
    Frames(2);
    EXPECT_FLOAT_EQ(stick->Pull().x, 0);
}

TEST_F(ControlTest, ValuesAreKeptInRangeAndToldOnlyWhenTheyChange) {
    Ref<Slider> slider = Make(R"({ "Slider": { "value": 60, "min": 10, "max": 80 } })")->Get<Slider>();
    EXPECT_FLOAT_EQ(slider->Value(), 60);   // the range stood behind it
    std::vector<float> heard;
    slider->onChanged.Add([&](float value) { heard.push_back(value); });
    slider->SetValue(60);
    slider->SetValue(500);
    slider->SetValueSilently(20);
    slider->SetRange(30, 100);
    EXPECT_EQ(heard, (std::vector<float>{80, 30}));
    Ref<Rect> way = slider->object->FindBelow("Way")->Get<Rect>();
    Click({way->ScreenBox().high.x, way->ScreenBox().Center().y});
    EXPECT_FLOAT_EQ(slider->Value(), 100);

    Ref<Image> image = Make(R"({ "Image": {} })")->Get<Image>();
    for (auto [given, read] : {std::pair(1.0f, 1.0f), {0.3f, 0.3f}, {7.0f, 1.0f}, {-1.0f, 0.0f}}) {
        image->SetFill(given);
        EXPECT_EQ(image->Fill(), read);
    }
}

TEST_F(ControlTest, AFingerOnASliderMovesItsValueOrTheListByTheWayItGoes) {
    Ref<ScrollView> list = Make(R"({ "template": "ScrollView", "Rect": { "size": [600, 300] }, "children": [
        { "name": "Content", "children": [{ "template": "Slider" }, { "Rect": { "size": [400, 900] } }] }] })")
                               ->Get<ScrollView>();
    Ref<Slider> slider = list->object->GetBelow<Slider>();
    float top = list->ContentPosition().y;
    auto drag = [&](const Vec2& way) {
        Vec2 start = MiddleOf(slider->object);
        for (float part : {0.0f, 0.5f, 1.0f}) {
            Input::Feed::Touch(1, start + way * part);
            Frames(1);
        }
        Input::Feed::LiftFinger(1);
        Frames(1);
    };
    drag({100, 10});
    EXPECT_GT(slider->Value(), 0.5f);
    EXPECT_EQ(list->ContentPosition().y, top);
    drag({0, 17});   // a tap whose thumb rolls a millimetre
    EXPECT_FLOAT_EQ(slider->Value(), 0.5f);
    EXPECT_EQ(list->ContentPosition().y, top);
    float value = slider->Value();
    drag({-10, 100});
    EXPECT_EQ(slider->Value(), value);
    EXPECT_GT(list->ContentPosition().y, top);
}

TEST_F(ControlTest, ADropDownOffersItsOptionsAndClosesWithTheChoice) {
    Ref<DropDown> quality =
        Make(R"({ "DropDown": { "options": ["低", "中", "高"], "index": 1 } })")->Get<DropDown>();
    std::vector<int> heard;
    quality->onChanged.Add([&](int index) { heard.push_back(index); });
    EXPECT_EQ(quality->CaptionText(), "中");
    quality->Select();
    UI::Submit();
    ASSERT_TRUE(quality->IsOpen());
    EXPECT_EQ(UI::Selected()->Name(), "Item 1");
    UI::Move(Direction::Down);
    UI::Submit();
    EXPECT_FALSE(quality->IsOpen());
    EXPECT_EQ(heard, (std::vector<int>{2}));
    EXPECT_EQ(UI::Selected(), Ref<SceneObject>(quality->object));
    quality->Open();
    UI::Layout();
    Click({10, 10});   // beside the list
    EXPECT_FALSE(quality->IsOpen());
    quality->SetOptions({});
    quality->Open();
    EXPECT_FALSE(quality->IsOpen());
    EXPECT_EQ(quality->CaptionText(), "");
}

TEST_F(ControlTest, AFieldKeepsWhatIsTypedUpToItsLimit) {
    Ref<InputField> field = Make(R"({ "InputField": { "limit": 6 } })")->Get<InputField>();
    Click(MiddleOf(field->object));
    ASSERT_TRUE(field->IsEditing());
    Input::Feed::Type("剑<b>");   // no tags, as typed
    Frames(1);
    EXPECT_EQ(field->Text(), "剑<b>");
    field->Type("😀x");   // counts twice; the last character has no room
    EXPECT_EQ(field->Text(), "剑<b>😀");
    for (Input::Key key : {Input::Key::Backspace, Input::Key::Home, Input::Key::Delete}) Press(key);
    Input::Feed::Type("士");
    Frames(1);
    EXPECT_EQ(field->Text(), "士<b>");
    Click({5, 5});
    EXPECT_FALSE(field->IsEditing());
}
