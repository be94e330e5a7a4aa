#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <vector>

class Toggle;
class ToggleGroup;

// The tab bar of a screen: the toggles below its object, switched by touch or with the next and previous tab
// actions.
class TabSwitcher : public Component {
public:
    int initTabIndex = 0;
    bool cycle = true;         // the last tab is followed by the first
    Event<int> onTabChanged;   // whenever a tab turns on

    int CurrentTabIndex() const { return currentTabIndex; }
    const std::vector<Ref<Toggle>>& Toggles() const { return toggles; }
    // Off: the bar takes no input.
    void SetSwitchable(bool value);
    bool IsSwitchable() const { return switchable; }

    void NextTab();
    void PreviousTab();
    // For when the current tab may no longer be available: goes on to the next that is.
    void RefreshTabIndex();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnToggled(bool on);
    void FindCurrentTab();   // also one that was turned on silently, in place of a locked one
    // The first usable tab from there on, if there is one.
    void TurnOn(int from, int step);

    std::vector<Ref<Toggle>> toggles;
    Ref<ToggleGroup> group;
    int currentTabIndex = 0;
    bool switchable = true;
};
