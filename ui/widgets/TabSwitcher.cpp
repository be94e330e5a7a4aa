#include "ui/widgets/TabSwitcher.h"

#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "player/input/PlayerInputManager.h"

#include <algorithm>

REGISTER_COMPONENT(TabSwitcher) {
    Field("initTabIndex", &TabSwitcher::initTabIndex);
    Field("cycle", &TabSwitcher::cycle);
    Property("switchable", &TabSwitcher::IsSwitchable, &TabSwitcher::SetSwitchable);
}

void TabSwitcher::OnCreate() {
    group = Get<ToggleGroup>();
    toggles = object->GetAllBelow<Toggle>(Which::All);
    for (const Ref<Toggle>& toggle : toggles) toggle->onChanged.Add(this, &TabSwitcher::OnToggled);
    if (toggles.empty()) return;
    currentTabIndex = std::clamp(initTabIndex, 0, static_cast<int>(toggles.size()) - 1);
    toggles[static_cast<size_t>(currentTabIndex)]->SetOn(true);
}

void TabSwitcher::SetSwitchable(bool value) {
    switchable = value;
    CanvasGroup::Of(*object).interactable = value;
}

void TabSwitcher::FindCurrentTab() {
    Ref<Toggle> active = group ? group->GetCurrentSelectToggle() : nullptr;
    auto found = std::find(toggles.begin(), toggles.end(), active);
    if (active && found != toggles.end()) currentTabIndex = static_cast<int>(found - toggles.begin());
}

void TabSwitcher::OnToggled(bool on) {
    if (!on) return;
    FindCurrentTab();
    onTabChanged(currentTabIndex);
    Sound::Post("Play_UI_Switch", object);
}

void TabSwitcher::TurnOn(int from, int step) {
    for (int i = from; i >= 0 && i < static_cast<int>(toggles.size()); i += step) {
        const Ref<Toggle>& toggle = toggles[static_cast<size_t>(i)];
        if (!toggle || !toggle->IsInteractable()) continue;
        currentTabIndex = i;
        toggle->SetOn(true);
        return;
    }
}

void TabSwitcher::NextTab() {
    FindCurrentTab();
    bool isLast = currentTabIndex >= static_cast<int>(toggles.size()) - 1;
    if (!isLast) {
        TurnOn(currentTabIndex + 1, 1);
    } else if (cycle) {
        TurnOn(0, 1);
    }
}

void TabSwitcher::PreviousTab() {
    FindCurrentTab();
    if (currentTabIndex > 0) {
        TurnOn(currentTabIndex - 1, -1);
    } else if (cycle) {
        TurnOn(static_cast<int>(toggles.size()) - 1, -1);
    }
}

void TabSwitcher::RefreshTabIndex() { TurnOn(currentTabIndex, 1); }

void TabSwitcher::OnUpdate() {
    if (!switchable) return;
    if (PlayerInputManager::GetButtonDown(InputConsts::Next_Tab)) NextTab();
    if (PlayerInputManager::GetButtonDown(InputConsts::Previous_Tab)) PreviousTab();
}
