#pragma once

#include "engine/Event.h"
#include "engine/Math.h"

#include <string>
#include <string_view>
#include <vector>

// Numbered actions, fed alike by pads, keyboard, mouse and on-screen controls. An axis has a positive
// and a negative pole; a button is the positive one. "Went down" holds for one whole frame.
//
// The actions and their keys stand in assets/input.json. Keys.h asks for single keys and buttons,
// Bindings.h changes them, Gamepads.h knows the pads, Feed.h plays the part of the player.
namespace Input {

enum class Pole { Positive, Negative };
enum class Controller;

bool IsHeld(int action, Pole pole = Pole::Positive);
bool WentDown(int action, Pole pole = Pole::Positive);
bool WentUp(int action, Pole pole = Pole::Positive);
bool Repeats(int action, Pole pole = Pole::Positive);   // went down, and then again and again
float Axis(int action);                                 // -1 to 1
Vec2 Axes(int horizontal, int vertical);
// The number of an action; -1 and a log line when there is none of that name.
int ActionNumber(std::string_view name);
// With its number, at the start of the frame in which it went down.
extern Event<int> ActionWentDown;

// Any key, button or finger, also while all actions are off.
bool AnyHeld();
bool AnyWentDown();
bool AnyWentUp();

// Actions of a category that is off are not pressed. A button that is held while its category comes on
// has to be pressed anew.
void SetCategoryEnabled(int category, bool enabled);
bool IsCategoryEnabled(int category);

// What on-screen controls feed; it holds until it is changed.
void SetVirtualButton(int action, bool held);
void SetVirtualAxis(int action, float value);

// What the player has used last.
Controller LastController();
const std::string& LastControllerName();
extern Event<Controller> ControllerChanged;

// The mouse and the fingers on the screen, in pixels from its lower left corner.
struct Pointer {
    enum class Phase { Hover, Began, Moved, Ended };   // Hover: the mouse without its button
    int id = 0;   // the mouse is 0 as the first finger is; the lowest free number
    bool isTouch = false;
    Phase phase = Phase::Hover;
    Vec2 position{0};
    Vec2 movement{0};
    bool rightButton = false;   // the right mouse button went down
    bool isTaken = false;       // by a control; a developer window takes it before the UI sees it
};
const std::vector<Pointer>& Pointers();
Vec2 ScreenSize();   // in pixels, also when nothing is drawn
Vec2 Wheel();
// Where the mouse or the first finger is, or was last.
Vec2 PointerPosition();
// The press belongs to a control: until it ends it feeds no action and no gesture.
void TakePointer(int id);
// Lets one key stand for a touch with five fingers, which opens the console.
void SetFiveFingerKey(bool allowed);

// Two fingers or the wheel zoom, one finger or the mouse pans. Off unless somebody wants them.
void SetGestures(bool enabled);
float PinchFactor();   // how much the fingers have moved apart in this frame; 1 is not at all
Vec2 Pan();            // pixels

// While a field takes text, the keys that write or edit feed no action.
void SetTyping(bool typing);
bool IsTyping();
const std::string& TypedText();   // in this frame, as UTF-8

}   // namespace Input
