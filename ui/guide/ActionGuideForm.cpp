#include "ui/guide/ActionGuideForm.h"

#include "engine/ui/text/Label.h"
#include "player/PlayerEventType.h"
#include "player/PlayerManager.h"
#include "player/input/PlayerInputManager.h"

#include <algorithm>

REGISTER_COMPONENT(ActionGuideForm) { Field("showAudio", &ActionGuideForm::showAudio); }

void ActionGuideForm::OnAwake() {
    uiType.UIForms_Type = UIFormType::Fixed;
    if (PlayerManager::instance)
        PlayerManager::instance->PlayerEvent.Add(this, &ActionGuideForm::OnPlayerEvent);
}

void ActionGuideForm::Ask(const ActionButton& action) {
    if (action.actionID == InputConsts::Perform) waitsForPerformance = true;
    m_ActionButtonList.push_back(action);
}

int ActionGuideForm::AskedAction() const {
    if (waitsForPerformance) return InputConsts::Perform;
    auto open = std::ranges::find(m_ActionButtonList, false, &ActionButton::isDone);
    return m_HasAllActionDone || open == m_ActionButtonList.end() ? -1 : open->actionID;
}

void ActionGuideForm::OnPlayerEvent(PlayerEventType event, const std::any&, const std::any&) {
    if (event == PlayerEventType::StartPerformance) waitsForPerformance = false;
    for (ActionButton& action : m_ActionButtonList) {
        if (action.actionID == InputConsts::Jump) {
            action.hasHappened |= action.isSpecialAction && event == PlayerEventType::JumpAttack;
        } else if (action.actionID == InputConsts::Dodge) {
            // The stick of the touch screen dashes without pressing the action.
            action.hasHappened |= event == PlayerEventType::DashWithDirection ||
                                  (event == PlayerEventType::Dash && !action.isSpecialAction);
        }
    }
}

void ActionGuideForm::OnUpdate() {
    constexpr float StaysFor = 1;
    ShowPresses();
    CompleteOne();
    if (!m_HasAllActionDone || waitsForPerformance) return;
    m_Timer += Time::Delta();
    if (m_Timer > StaysFor) Close();
}

void ActionGuideForm::ShowPresses() {
    for (const ActionButton& action : m_ActionButtonList) {
        if (PlayerInputManager::GetButtonDown(action.actionID, action.pole))
            action.pressedLook->SetActive(true);
        if (PlayerInputManager::GetButtonUp(action.actionID, action.pole))
            action.pressedLook->SetActive(false);
    }
}

void ActionGuideForm::CompleteOne() {
    auto done = std::ranges::find_if(m_ActionButtonList, [](const ActionButton& action) {
        bool isPressed =
            !action.isSpecialAction && PlayerInputManager::GetButtonDown(action.actionID, action.pole);
        return !action.isDone && (action.hasHappened || isPressed);
    });
    if (done == m_ActionButtonList.end()) return;
    done->isDone = true;
    m_HasAllActionDone =
        !m_ShouldMatchAllButton || std::ranges::all_of(m_ActionButtonList, &ActionButton::isDone);
    constexpr Color Done{0.35f, 0.86f, 0.56f, 1};
    for (const ActionButton& action : m_ActionButtonList) {
        if (action.isDone || m_HasAllActionDone) action.text->color = Done;
    }
}

void ActionGuideForm::OnHide() {
    m_ActionButtonList.clear();
    m_ShouldMatchAllButton = true;
    m_HasAllActionDone = waitsForPerformance = false;
    m_Timer = 0;
    BaseUIForm::OnHide();
    if (auto action = std::exchange(m_OnHideCallBack, nullptr)) action();
}
