#pragma once

#include "engine/Component.h"
#include "engine/input/Input.h"

#include <vector>

class Button;
class Toggle;
class ToggleGroup;

// The "System" page of the social app: a list of options, each a toggle that opens a page of its own. While
// one is open, only the back button leads on: the app can neither close nor switch its tabs.
class SystemOptions : public Component {
public:
    Ref<SceneObject> optionTabContainer;   // the toggles and their group
    Ref<Button> backButton;
    Ref<SceneObject> playerName;   // with a button; an open page covers it

    bool ShowTab() const { return showTab; }
    void SetShowTab(bool value);   // false closes the page

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    void OnTabToggled(bool on);
    void GoBack();
    void OnControllerChanged(Input::Controller) { RefreshGamepad(); }
    // With a gamepad something has to be selected: the option whose page was open last, or the first.
    void RefreshGamepad();

    std::vector<Ref<Toggle>> optionTabs;
    std::vector<Ref<Toggle>> openTabs;   // that were on when the last page opened
    Ref<Toggle> lastTab;
    Ref<ToggleGroup> group;
    bool showTab = false;
};
