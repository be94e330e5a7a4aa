#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/input/Input.h"
#include "player/input/ButtonDescription.h"
#include "player/input/InputConsts.h"

enum class ControllerCategory { KeyboardMouse = 0, Joystick = 1 };

// The one place through which the game reads input and drives the gamepad's vibration. Everything here works
// without the component, which only holds the icons of the buttons.
class PlayerInputManager : public Component {
public:
    static inline Ref<PlayerInputManager> instance;
    InputButtonDescriptionConfig buttonDescriptionConfig;

    static bool IsReady();
    static bool UseGamepad();      // the last active controller is one
    static bool UsesSelection();   // a pad or the keys move a selection about, instead of a pointer

    // Panels, plots and dialogs freeze the player and the UI with these.
    static bool PlayerActionEnabled();
    static void SetPlayerActionEnabled(bool enabled);
    static bool UIActionEnabled();
    static void SetUIActionEnabled(bool enabled);

    static bool AnyKey();
    static bool AnyKeyDown();
    static bool AnyKeyUp();
    static bool GetButtonDown(int actionID, Input::Pole pole = Input::Pole::Positive);
    static bool GetButtonUp(int actionID, Input::Pole pole = Input::Pole::Positive);
    static bool GetButton(int actionID, Input::Pole pole = Input::Pole::Positive);
    static bool GetButtonDown(std::string_view actionName);
    static bool GetButtonUp(std::string_view actionName);
    static bool GetButton(std::string_view actionName);
    static bool GetButtonRepeating(int actionID, Input::Pole pole = Input::Pole::Positive);
    static float GetAxis(int actionID);
    static Vec2 GetAxis2D(int actionIDX, int actionIDY);
    static Vec2 GetNormalizedAxis2D(int actionIDX, int actionIDY);

    // Confirm and cancel change places.
    static bool IsABRevert();
    static void SetIsABRevert(bool revert);
    static inline Event<bool> OnABRevertChanged;

    static inline bool enableVibration = true;
    static inline const ResetAtStop reset{OnABRevertChanged, enableVibration};
    static void SetVibration(float level, float duration, float fadeOutTime = 0, int motorIndex = 0);
    static void StopVibration();

    // What performs the action on the controller in use, or on a certain kind.
    static ButtonDescription GetActionButtonDescription(int actionId,
                                                        Input::Pole axisDirection = Input::Pole::Positive);
    static ButtonDescription GetActionButtonDescription(int actionId, ControllerCategory controllerCategory,
                                                        Input::Pole axisDirection);

    void OnCreate() override;

private:
    void OnControllerChanged(Input::Controller);
};
