// The keys, buttons and axes of controllers, for the few readers that look past the actions: developer
// windows, code pads, text fields.
#pragma once

#include <compare>
#include <string>
#include <string_view>

namespace Input {

enum class Controller { Keyboard, Mouse, Gamepad, Touch };

// Keys by their place on the keyboard, numbered as the USB standard does. Those that no code asks for are
// not listed; they can be bound to actions all the same.
enum class Key {
    A = 4,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Digit1 = 30,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
    Digit6,
    Digit7,
    Digit8,
    Digit9,
    Digit0,
    Return = 40,
    Escape,
    Backspace,
    Tab,
    Space,
    F1 = 58,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Insert = 73,
    Home,
    PageUp,
    Delete,
    End,
    PageDown,
    Right,
    Left,
    Down,
    Up,
    KeypadEnter = 88,
    Keypad1,
    Keypad2,
    Keypad3,
    Keypad4,
    Keypad5,
    Keypad6,
    Keypad7,
    Keypad8,
    Keypad9,
    Keypad0,
    LeftCtrl = 224,
    LeftShift,
    LeftAlt,
    RightCtrl = 228,
    RightShift,
    RightAlt
};

// The moving ones are axes. Drag is a movement with the right button held.
enum class MouseElement { Left, Right, Middle, Back, Forward, X, Y, DragX, DragY, Wheel };

// The buttons by their place, as on a pad with A at the bottom and B on the right.
enum class PadElement {
    A,
    B,
    X,
    Y,
    Back,
    Guide,
    Start,
    LeftStick,
    RightStick,
    LeftShoulder,
    RightShoulder,
    Up,
    Down,
    Left,
    Right,
    LeftStickX = 32,
    LeftStickY,
    RightStickX,
    RightStickY,
    LeftTrigger,
    RightTrigger
};

// One key, button or axis of one kind of controller.
struct Element {
    Controller controller = Controller::Keyboard;
    int number = 0;

    Element() = default;
    Element(Controller controller, int number) : controller(controller), number(number) {}
    Element(Key key) : Element(Controller::Keyboard, static_cast<int>(key)) {}
    Element(MouseElement element) : Element(Controller::Mouse, static_cast<int>(element)) {}
    Element(PadElement element) : Element(Controller::Gamepad, static_cast<int>(element)) {}

    auto operator<=>(const Element&) const = default;
    bool IsAxis() const;   // has values between -1 and 1
    // "J", "Left Shift", "Right Stick X": the same words as in data files and scripts.
    std::string Name() const;
    static bool Find(Controller controller, std::string_view name, Element& found);
};

// As they are pressed, also while no action listens. Of a pad: any that is connected.
bool IsHeld(const Element& element);
bool WentDown(const Element& element);
bool WentUp(const Element& element);
// Went down, and then again and again while it is held: for moving a caret.
bool Repeats(const Element& element);
// Went down, and nobody has taken it yet; from now on it is not pressed for anybody else, actions included.
bool Take(const Element& element);

}   // namespace Input
