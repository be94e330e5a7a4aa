#include "engine/ui/text/Label.h"
#include "frontend/settings/CustomToggle.h"
#include "frontend/settings/SelectorBase.h"
#include "frontend/settings/SliderValue.h"
#include "tests/engine/ui/UITest.h"

namespace {
class SettingsWidgetTest : public UITest {};
}   // namespace

TEST_F(SettingsWidgetTest, ASelectorGoesRoundOrStops) {
    Ref<SceneObject> object = Make(R"({ "Rect": {},
        "StringSelector": { "leftButton": "L", "rightButton": "R", "displayLabel": "T", "defaultIndex": 5 },
        "children": [
            { "name": "L", "Button": {} }, { "name": "R", "Button": {} }, { "name": "T", "Label": {} }] })");
    Ref<StringSelector> selector = object->Get<StringSelector>();
    std::string seen;
    selector->onValueChanged.Add([&](const std::string& value) { seen += value; });
    selector->SetOptions({"a", "b", "c"});
    selector->MoveRight();
    selector->MoveLeft();
    selector->SetValue("nothing");
    EXPECT_EQ(seen, "cac");

    selector->loopSwitch = false;
    selector->MoveRight();
    EXPECT_EQ(selector->Index(), 2);
    EXPECT_FALSE(selector->rightButton->object->IsActive());
    selector->hideSwitchButton = false;
    selector->SetValue("a");
    EXPECT_FALSE(selector->leftButton->interactable);
    EXPECT_TRUE(selector->rightButton->interactable);
    selector->SetOptions({});
    EXPECT_EQ(selector->displayLabel->Text(), "");
}

TEST_F(SettingsWidgetTest, ValuesAreWrittenInThreeStyles) {
    struct Case {
        float value, max;
        SliderDisplayStyle style;
        const char *text, *label;
    };
    const Case cases[] = {{50, 200, SliderDisplayStyle::Percent, "25%", "50%"},
                          {3, 10, SliderDisplayStyle::Rate, "3/10", "3/10"},
                          {2.25f, 10, SliderDisplayStyle::Decimal, "2", "2.3"}};
    for (const Case& c : cases) {
        Ref<SceneObject> object = Make(R"({ "Slider": {}, "children": [
            { "name": "Text", "Label": {}, "active": false, "SliderText": {} },
            { "name": "Value", "Label": {}, "active": false, "SliderValueLabel": {} }] })");
        Ref<Slider> slider = object->Get<Slider>();
        slider->SetRange(0, c.max);
        slider->SetValue(c.value);
        Ref<SceneObject> text = object->FindChild("Text"), value = object->FindChild("Value");
        text->Get<SliderText>()->displayStyle = value->Get<SliderValueLabel>()->displayStyle = c.style;
        value->Get<SliderValueLabel>()->slider = slider;
        text->SetActive(true);
        value->SetActive(true);
        Frames(1);
        EXPECT_EQ(text->Get<Label>()->Text(), c.text);
        EXPECT_EQ(value->Get<Label>()->Text(), c.label);
    }
}

TEST_F(SettingsWidgetTest, AToggleShowsWhatIsNewUntilItIsSeen) {
    Ref<SceneObject> object = Make(R"({ "Rect": {},
        "CustomToggle": { "newObject": "New", "nameLabel": "Name" },
        "children": [{ "name": "New" }, { "name": "Name", "Label": {} }] })");
    Ref<CustomToggle> toggle = object->Get<CustomToggle>();
    toggle->SetIsNewItem(true);
    toggle->SetOn(true);
    Run(0.2f);
    EXPECT_FALSE(toggle->newObject->IsActive());
    EXPECT_EQ(toggle->nameLabel->color, Black);
    EXPECT_NEAR(toggle->object->LocalScale().x, 1.15f, 1e-4f);
    toggle->SetInteractable(false);
    Frames(2);
    EXPECT_EQ(toggle->nameLabel->color, toggle->disableTextColor);
}
