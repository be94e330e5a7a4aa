#include "frontend/controls/ControlSettingsOption.h"

#include "core/config/L10NManager.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/data/Format.h"
#include "engine/input/Gamepads.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layouts/LayoutGroup.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/controls/ActionMapModifier.h"
#include "player/input/UserDataStore_File.h"
#include "social/KorvaleSystem.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/selection/SelectableFrame.h"

#include <algorithm>

REGISTER_COMPONENT(ControlSettingsOption) {
    Field("keyboardRows", &ControlSettingsOption::keyboardMouseTab);
    Field("gamepadRows", &ControlSettingsOption::joystickTab);
    Field("row", &ControlSettingsOption::mapModifierPrefab);
    Field("restore", &ControlSettingsOption::restoreButton);
    Field("swap", &ControlSettingsOption::abRevertToggle);
    Field("vibration", &ControlSettingsOption::enableVibrationToggle);
    Field("keyboardHint", &ControlSettingsOption::m_KeyboardMouseModeHintText);
    Field("gamepadHint", &ControlSettingsOption::m_ControllerModeHintText);
    Field("keyboardMark", &ControlSettingsOption::m_KeyboardMouseModeHintImage);
    Field("gamepadMark", &ControlSettingsOption::m_ControllerModeHintImage);
}

using Input::Controller;
using Input::Pole;

static void Save() {
    if (UserDataStore_File::instance) UserDataStore_File::instance->Save();
}

void ControlSettingsOption::OnCreate() {
    using enum ControllerCategory;
    Input::ControllerChanged.Add(this, &ControlSettingsOption::OnActiveControllerChanged);
    AddRow(KeyboardMouse, InputConsts::Move_Vertical, Pole::Positive);
    AddRow(KeyboardMouse, InputConsts::Move_Vertical, Pole::Negative);
    AddRow(KeyboardMouse, InputConsts::Move_Horizontal, Pole::Negative);
    AddRow(KeyboardMouse, InputConsts::Move_Horizontal, Pole::Positive);
    for (const Input::ActionInfo* action : Input::AssignableActions(InputConsts::Gameplay)) {
        if (action->axis) continue;
        AddRow(KeyboardMouse, action->id, Pole::Positive);
        AddRow(Joystick, action->id, Pole::Positive);
    }
    for (const Ref<Toggle>& last : {abRevertToggle, enableVibrationToggle})
        last->object->SetSiblingIndex(last->object->Parent()->ChildCount() - 1);
    abRevertToggle->onChanged.Add(PlayerInputManager::SetIsABRevert);
    enableVibrationToggle->onChanged.Add([](bool on) { PlayerInputManager::enableVibration = on; });
    restoreButton->onClick.Add(this, &ControlSettingsOption::Restore);
    Service<Device>().WentToBackground.Add(this, [this] {
        if (object->IsActiveInHierarchy()) Save();
    });
}

void ControlSettingsOption::AddRow(ControllerCategory category, int action, Pole pole) {
    Ref<SceneObject> list = category == ControllerCategory::Joystick ? joystickTab : keyboardMouseTab;
    auto row = Instantiate<ActionMapModifier>(mapModifierPrefab, list);
    row->SetAction(category, action, pole);
    row->onClick.Add(this, &ControlSettingsOption::OnModifierClick);
    rows.push_back(row);
}

// --- Showing

void ControlSettingsOption::OnEnable() {
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (self) self->RefreshGamepadStatus();
    });
}

void ControlSettingsOption::OnDisable() {
    StopBinding();
    if (KorvaleSystem::IsShow()) SelectableFrame::Clear();
    Save();
}

// Also for fingers that have a pad beside the screen.
static bool IsPadMeant() {
    bool isTouch = Input::LastController() == Controller::Touch;
    return PlayerInputManager::UseGamepad() || (isTouch && !Input::Gamepads().empty());
}

void ControlSettingsOption::RefreshGamepadStatus() {
    constexpr Color Grey{0.5f, 0.5f, 0.5f, 1};
    if (!object->IsActiveInHierarchy() || m_CurrentModifier || isAsking) return;
    bool isPad = IsPadMeant();
    joystickTab->SetActive(isPad);
    keyboardMouseTab->SetActive(!isPad);
    m_ControllerModeHintImage->SetActive(isPad);
    m_KeyboardMouseModeHintImage->SetActive(!isPad);
    m_ControllerModeHintText->color = isPad ? White : Grey;
    m_KeyboardMouseModeHintText->color = isPad ? Grey : White;
    abRevertToggle->SetOnSilently(PlayerInputManager::IsABRevert());
    enableVibrationToggle->SetOnSilently(PlayerInputManager::enableVibration);
    RefreshAllButtonDescriptions();
    joystickTab->Get<LayoutGroup>()->RebuildNow();   // the press that brought the pad may move the mark on
    PlayerInputManager::UseGamepad() ? joystickTab->GetBelow<Button>()->Select() : SelectableFrame::Clear();
}

// All of them: a key that is given to one action is taken from another.
void ControlSettingsOption::RefreshAllButtonDescriptions() {
    for (const Ref<ActionMapModifier>& row : rows) {
        if (row) row->SetRebinding(false);
    }
}

void ControlSettingsOption::OnActiveControllerChanged(Controller controller) {
    bool waitsForPad =
        m_CurrentModifier && m_CurrentModifier->controllerCategory == ControllerCategory::Joystick;
    if (waitsForPad != (controller == Controller::Gamepad)) StopBinding();
    RefreshGamepadStatus();
}

void ControlSettingsOption::OnUpdate() {
    if (!m_CurrentModifier) {
        if (PlayerInputManager::GetButtonDown(InputConsts::ButtonY)) Restore();
        return;
    }
    if (PlayerInputManager::GetButtonDown(InputConsts::Menu)) return StopBinding();
    if (Ref<Button> other = OtherButtonPressed()) {
        StopBinding();
        return other->Click();
    }
    // Whoever has only a screen has no key to answer with.
    auto isNewTouch = [](const Input::Pointer& pointer) {
        return pointer.isTouch && pointer.phase == Input::Pointer::Phase::Began;
    };
    if (std::ranges::any_of(Input::Pointers(), isNewTouch)) StopBinding();
}

// --- Choosing a key

// While a row waits the menu hears nothing, but a press on another row, or on "Back", still means that one.
Ref<Button> ControlSettingsOption::OtherButtonPressed() const {
    for (const Input::Pointer& pointer : Input::Pointers()) {
        if (pointer.phase != Input::Pointer::Phase::Began) continue;
        Ref<SceneObject> met = Pointers::At(pointer.position);
        Ref<Button> button = met ? met->GetAbove<Button>() : nullptr;
        if (button && button->object != m_CurrentModifier->object) return button;
    }
    return nullptr;
}

// It breaks off instead, and the menu can always be opened.
static bool IsMenuKey(const Input::Element& element) {
    return std::ranges::any_of(Input::Bindings(InputConsts::Menu),
                               [&](const Input::Binding& menu) { return menu.element == element; });
}

static bool IsKey(const Input::Element& element) { return !IsMenuKey(element); }

static bool JoystickFilter(const Input::Element& element) {
    const std::string name = element.Name();
    return !IsMenuKey(element) && name.find("Stick") == std::string::npos &&
           name.find("D-Pad") == std::string::npos;
}

void ControlSettingsOption::OnModifierClick(Ref<ActionMapModifier> row) {
    constexpr double Rest = 0.4;   // a quick second click or press means the row, too, not its new key
    m_CurrentModifier = row;
    PlayerInputManager::SetUIActionEnabled(false);
    row->SetRebinding(true);
    auto listen = [&](Controller controller, std::function<bool(const Input::Element&)> filter) {
        auto isMeant = [filter, begin = Time::Real() + Rest](const Input::Element& element) {
            return Time::HasCome(Time::Real(), begin) && filter(element);
        };
        Input::ListenForBinding({controller, row->actionId, row->axisDirection, isMeant,
                                 [this](const Input::Binding& binding) { OnInputMapped(binding); }});
    };
    if (row->controllerCategory == ControllerCategory::Joystick)
        return listen(Controller::Gamepad, JoystickFilter);
    listen(Controller::Keyboard, IsKey);
    listen(Controller::Mouse, [this](const Input::Element&) { return !OtherButtonPressed(); });
}

// An action may have several keys. Those go that rows and hints would show instead of the new one.
void ControlSettingsOption::OnInputMapped(const Input::Binding& binding) {
    auto isOfPad = [](const Input::Binding& any) { return any.element.controller == Controller::Gamepad; };
    for (const Input::Binding& earlier : Input::Bindings(binding.action)) {
        if (earlier.id == binding.id) break;
        if (earlier.pole == binding.pole && isOfPad(earlier) == isOfPad(binding))
            Input::RemoveBinding(earlier.id);
    }
    std::vector<Ref<ActionMapModifier>> rowsWithKey = rows;
    std::erase_if(rowsWithKey, [](const Ref<ActionMapModifier>& row) { return row->SaysUnbound(); });
    StopBinding();
    for (const Ref<ActionMapModifier>& row : rowsWithKey) {
        if (row->SaysUnbound()) TellOfLoss(*row);
    }
}

// In the pause menu, too, where passing notices stand still.
void ControlSettingsOption::TellOfLoss(const ActionMapModifier& row) {
    const std::string message = L10NManager::GetCurrentL10NContentByKey("ControlSettings.KeyLost");
    HintMessagePanel::Instance()->ShowFixedMessage(Format(message, row.actionNameLabel->Text()),
                                                   FixedLabelType::BottomCenter, true, 4, true);
}

void ControlSettingsOption::StopBinding() {
    if (!m_CurrentModifier) return;
    m_CurrentModifier = nullptr;
    Input::StopListening();
    RefreshAllButtonDescriptions();
    // Not at once, or the press that has ended it would work the menu, too.
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (!self || !self->m_CurrentModifier) PlayerInputManager::SetUIActionEnabled(true);
    });
}

void ControlSettingsOption::Restore() {
    if (isAsking) return;
    auto restore = [isPad = joystickTab->IsActive()] {
        if (isPad) return Input::LoadDefaultBindings(Controller::Gamepad);
        Input::LoadDefaultBindings(Controller::Keyboard);
        Input::LoadDefaultBindings(Controller::Mouse);
    };
    auto goOn = [self = Ref(this)] {
        PlayerInputManager::SetUIActionEnabled(true);
        if (!self) return;
        self->isAsking = false;
        self->RefreshGamepadStatus();
    };
    isAsking = bool(ConfirmPanel::Ask({.title = "HomePanel.Reset.Title",
                                       .content = "HomePanel.Reset.Confirm",
                                       .onConfirm = restore,
                                       .onHidden = goOn,
                                       .mustBeRead = true}));
    if (!isAsking) return;
    // The dialog has keys of its own and takes the pointer; what lies under it hears nothing.
    PlayerInputManager::SetUIActionEnabled(false);
    UI::SetInputOn(true);
}
