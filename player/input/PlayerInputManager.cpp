/*
 * Answers the game's questions about input by handing them to the engine's Input functions, so the
 * queries work without a component. The component adds the cursor, which is set anew at a change
 * of controller, and the icons of hints. Two parts have logic of their own: vibration, which holds
 * a level and then fades it, and hints, which search an action's bindings.
 */
#include "player/input/PlayerInputManager.h"

#include "engine/Timers.h"
#include "engine/input/Cursor.h"
#include "engine/input/Gamepads.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UI.h"
#include "frontend/ApplicationManager.h"

#include <glm/geometric.hpp>

REGISTER_ENUM(ControllerCategory) {
    Member("KeyboardMouse", ControllerCategory::KeyboardMouse);
    Member("Joystick", ControllerCategory::Joystick);
}

namespace Input {
REGISTER_ENUM(Pole) {
    Member("Positive", Pole::Positive);
    Member("Negative", Pole::Negative);
}
}   // namespace Input

REGISTER_COMPONENT(PlayerInputManager) {
    Field("buttonDescriptionConfig", &PlayerInputManager::buttonDescriptionConfig);
}

using Input::Pole;

void PlayerInputManager::OnCreate() {
    instance = this;
    Input::ControllerChanged.Add(this, &PlayerInputManager::OnControllerChanged);
}

// The argument is unused, as UseGamepad reads the last controller again. The cursor needs both: no
// pad in use and the application's consent.
void PlayerInputManager::OnControllerChanged(Input::Controller) {
    Input::ShowCursor(!UseGamepad() && ApplicationManager::IsCursorVisible());
}

// The engine takes input from its first frame on.
bool PlayerInputManager::IsReady() { return true; }
bool PlayerInputManager::UseGamepad() { return Input::LastController() == Input::Controller::Gamepad; }
bool PlayerInputManager::UsesSelection() {
    return UseGamepad() || Input::LastController() == Input::Controller::Keyboard;
}

// --- Actions

bool PlayerInputManager::PlayerActionEnabled() { return Input::IsCategoryEnabled(InputConsts::Gameplay); }
void PlayerInputManager::SetPlayerActionEnabled(bool enabled) {
    Input::SetCategoryEnabled(InputConsts::Gameplay, enabled);
}

bool PlayerInputManager::UIActionEnabled() { return Input::IsCategoryEnabled(InputConsts::UI); }
// The category and the UI switch together here. UIActionEnabled reads the category alone, so a
// change made directly to UI's input would not show in it.
void PlayerInputManager::SetUIActionEnabled(bool enabled) {
    Input::SetCategoryEnabled(InputConsts::UI, enabled);
    UI::SetInputOn(enabled);
}

bool PlayerInputManager::AnyKey() { return Input::AnyHeld(); }
bool PlayerInputManager::AnyKeyDown() { return Input::AnyWentDown(); }
bool PlayerInputManager::AnyKeyUp() { return Input::AnyWentUp(); }

bool PlayerInputManager::GetButtonDown(int actionID, Pole pole) { return Input::WentDown(actionID, pole); }
bool PlayerInputManager::GetButtonUp(int actionID, Pole pole) { return Input::WentUp(actionID, pole); }
bool PlayerInputManager::GetButton(int actionID, Pole pole) { return Input::IsHeld(actionID, pole); }
bool PlayerInputManager::GetButtonRepeating(int actionID, Pole pole) {
    return Input::Repeats(actionID, pole);
}
bool PlayerInputManager::GetButtonDown(std::string_view actionName) {
    return GetButtonDown(Input::ActionNumber(actionName));
}
bool PlayerInputManager::GetButtonUp(std::string_view actionName) {
    return GetButtonUp(Input::ActionNumber(actionName));
}
bool PlayerInputManager::GetButton(std::string_view actionName) {
    return GetButton(Input::ActionNumber(actionName));
}

float PlayerInputManager::GetAxis(int actionID) { return Input::Axis(actionID); }
Vec2 PlayerInputManager::GetAxis2D(int x, int y) { return Input::Axes(x, y); }
Vec2 PlayerInputManager::GetNormalizedAxis2D(int x, int y) {
    Vec2 axes = Input::Axes(x, y);
    // A zero vector has no direction and would divide by zero, so it is returned as it is. Other
    // input comes out with length 1: (0.3, 0.4) gives (0.6, 0.8), which drops how far a stick is
    // tilted.
    return axes == Vec2(0) ? axes : glm::normalize(axes);
}

// --- Confirm and cancel

bool PlayerInputManager::IsABRevert() { return Input::LayoutInUse() == "ABRevert"; }
void PlayerInputManager::SetIsABRevert(bool revert) {
    if (revert == IsABRevert()) return;
    Input::UseLayout(revert ? "ABRevert" : "ABRestore");
    OnABRevertChanged(revert);
}

// --- Vibration

static Tween vibrationFade;

// These pads answer weakly to a low level of the light motor and strongly to the heavy one.
static float LevelForSonyPad(float level, int motor) {
    // On motor 0 a level of 0.03 becomes -0.02, which SetVibration clamps to 0.
    if (motor == 0) return level - 0.05f;
    // 0.3 becomes 0.5, 0.45 is lifted to 0.5, and 0.7 stays.
    return level < 0.4f ? level + 0.2f : std::max(level, 0.5f);
}

void PlayerInputManager::SetVibration(float level, float duration, float fadeOutTime, int motorIndex) {
    if (!enableVibration || !UseGamepad()) return;
    // A fade still running would go on overwriting the new level.
    vibrationFade.Kill();
    bool isSony = Input::LastControllerName().find("Sony") != std::string::npos;
    level = Clamp01(isSony ? LevelForSonyPad(level, motorIndex) : level);
    Input::Rumble(motorIndex, level, duration);
    if (fadeOutTime == 0) return;
    // With level 0.6, duration 0.2 and fade 0.3, the motor holds 0.6 for 0.2 s, then falls to 0
    // over 0.3 s. Real time keeps this independent of the game's own clock.
    Timers::AfterReal(duration, [=] {
        constexpr float untilTheNextStep = 0.08f;
        auto fade = [=](float now) { Input::Rumble(motorIndex, now, untilTheNextStep, 0, true); };
        vibrationFade = Tween::Value(level, 0, fadeOutTime, fade).RealTime().OnComplete(StopVibration);
    });
}

void PlayerInputManager::StopVibration() { Input::StopRumble(); }

// --- What hints show

ButtonDescription PlayerInputManager::GetActionButtonDescription(int actionId, Pole axisDirection) {
    ControllerCategory inUse =
        UseGamepad() ? ControllerCategory::Joystick : ControllerCategory::KeyboardMouse;
    ButtonDescription found = GetActionButtonDescription(actionId, inUse, axisDirection);
    // Touch was looked up as keyboard and mouse, which supplied the action's name; the icons on
    // the screen are kept by that name. Without such an icon the first sprite stays.
    if (instance && Input::LastController() == Input::Controller::Touch) {
        Sprite onScreen = instance->buttonDescriptionConfig.FindOnScreen(found.actionName);
        if (onScreen) found.sprite = onScreen;
    }
    return found;
}

// Takes the first binding that fits, in the order of Input::Bindings. If none does, the defaults
// are returned, with isFound false.
ButtonDescription PlayerInputManager::GetActionButtonDescription(int actionId, ControllerCategory category,
                                                                 Pole axisDirection) {
    ButtonDescription found;
    for (const Input::Binding& binding : Input::Bindings(actionId)) {
        bool isPad = binding.element.controller == Input::Controller::Gamepad;
        if (isPad != (category == ControllerCategory::Joystick)) continue;
        // An axis covers both directions and passes for either pole; a key or button has to be
        // bound to the one asked for.
        if (!binding.element.IsAxis() && binding.pole != axisDirection) continue;
        const Input::ActionInfo* action = Input::FindAction(actionId);
        found.actionName = action ? action->name : found.actionName;
        found.isFound = true;
        found.description = Input::Glyph(binding);
        if (instance) found.sprite = instance->buttonDescriptionConfig.GetButtonDescription(binding);
        break;
    }
    return found;
}
