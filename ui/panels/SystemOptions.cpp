#include "ui/panels/SystemOptions.h"

#include "core/util/CommonUtil.h"
#include "engine/services/Adverts.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(SystemOptions) {
    Field("optionTabContainer", &SystemOptions::optionTabContainer);
    Field("backButton", &SystemOptions::backButton);
    Field("playerName", &SystemOptions::playerName);
}

void SystemOptions::OnCreate() {
    group = optionTabContainer->Get<ToggleGroup>();
    optionTabs = optionTabContainer->GetAllBelow<Toggle>();
    for (const Ref<Toggle>& tab : optionTabs) tab->onChanged.Add(this, &SystemOptions::OnTabToggled);
    Ref<Button> rename = playerName->GetBelow<Button>(Which::All);
    for (const Ref<Control>& option : optionTabContainer->GetAllBelow<Control>()) option->right = rename;
    backButton->onClick.Add(this, &SystemOptions::GoBack);
    Input::ControllerChanged.Add(this, &SystemOptions::OnControllerChanged);
}

void SystemOptions::SetShowTab(bool value) {
    showTab = value;
    backButton->object->SetActive(value);
    playerName->SetActive(!value);   // or the arrow keys would reach it behind the page
    KorvaleSystem::SetCanHide(!value);
    KorvaleSystem::SetSwitchable(!value);
    for (const Ref<Control>& option : optionTabContainer->GetAllBelow<Control>()) {
        option->navigation = value ? NavigationMode::None : NavigationMode::Vertical;
    }
    if (value) {
        SelectableFrame::Clear();   // submit is for the page from now on, not for its option
        Service<Adverts>().HideNativeAd();
        return;
    }
    for (const Ref<Toggle>& tab : std::vector<Ref<Toggle>>(openTabs)) {
        if (tab) tab->SetOn(false);
    }
    CommonUtil::DelayFrameDoAction(1, KorvaleSystem::ShowNativeAd);
}

void SystemOptions::OnTabToggled(bool on) {
    if (on) {
        openTabs = group->AllOn();
        if (!openTabs.empty()) lastTab = openTabs.front();
        SetShowTab(true);
    } else if (!group->IsAnyOn()) {
        SetShowTab(false);
    }
}

void SystemOptions::OnEnable() {
    SelectableFrame::Clear();
    lastTab = nullptr;
    SetShowTab(false);
    CommonUtil::DelayFrameDoAction(0, [self = Ref(this)] {
        if (self) self->RefreshGamepad();
    });
}

void SystemOptions::OnDisable() { Service<Adverts>().HideNativeAd(); }

void SystemOptions::GoBack() {
    SetShowTab(false);
    RefreshGamepad();
}

void SystemOptions::RefreshGamepad() {
    if (!PlayerInputManager::UseGamepad() || !object->IsActiveInHierarchy() || showTab) return;
    if (lastTab) {
        lastTab->Select();
    } else if (!optionTabs.empty()) {
        optionTabs.front()->Select();
    }
}

void SystemOptions::OnUpdate() {
    if (!PlayerInputManager::GetButtonDown(InputConsts::UICancel)) return;
    if (backButton->object->IsActiveInHierarchy()) backButton->Click();
}
