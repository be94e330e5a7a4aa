#include "online/activities/DailyActivityPanel.h"

#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(DailyActivityPanel) {
    Field("toggles", &DailyActivityPanel::toggles);
    Field("pages", &DailyActivityPanel::pages);
    Field("closeButton", &DailyActivityPanel::m_CloseButton);
}

void DailyActivityPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    for (size_t i = 0; i < toggles.size(); ++i) {
        toggles[i]->onChanged.Add(this, [this, i](bool on) {
            pages.at(i)->SetActive(on);
            if (on && HasFocus()) UI::Select(toggles[i]->object);
        });
        pages[i]->SetActive(toggles[i]->IsOn());
    }
    m_CloseButton->onClick.Add(this, &DailyActivityPanel::Close);
}

void DailyActivityPanel::SwitchPage(const std::string& pageName) {
    static constexpr const char* Names[] = {"SignIn", "TimedActivity", "DailyActivity", "GetFants"};
    for (size_t i = 0; i < std::size(Names); ++i) {
        if (pageName == Names[i]) toggles.at(i)->SetOn(true);
    }
}

void DailyActivityPanel::CloseForBattle() {
    isDeparting = true;
    Close();
}

void DailyActivityPanel::OnShow() {
    BaseUIForm::OnShow();
    isDeparting = false;
    PlayerInputManager::SetPlayerActionEnabled(false);
}

void DailyActivityPanel::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    PlayerInputManager::SetPlayerActionEnabled(!isDeparting);
}

void DailyActivityPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (!IsShow() || IsPlayingAnimation()) return;
    PlayerInputManager::SetPlayerActionEnabled(false);   // a dialog that closes over it switches them on
    // A page or a button that goes takes the selection with it.
    if (!HasFocus() || (UI::Selected() && UI::Selected()->IsActiveInHierarchy())) return;
    for (const Ref<Toggle>& toggle : toggles) {
        if (toggle->IsOn()) UI::Select(toggle->object);
    }
}
