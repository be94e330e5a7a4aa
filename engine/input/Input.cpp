/*
 * Runs the input of a frame and keeps what belongs to no single part: the controller used last,
 * typed text and the questions about any input at all. Start opens the parts, Sample is called
 * once a frame, and Stop empties them again. Sample first collects from devices and script, then
 * settles elements and pointers, and only then samples the actions and finds the last controller.
 */
#include "engine/input/Input.h"

#include "engine/Engine.h"
#include "engine/graphics/Context.h"
#include "engine/input/Bindings.h"
#include "engine/input/Elements.h"
#include "engine/input/Feed.h"
#include "engine/input/Gamepads.h"
#include "engine/input/InputParts.h"
#include "engine/input/Script.h"
#include "engine/input/Silence.h"
#include "engine/runtime/Systems.h"

#include <algorithm>

namespace Input {

Event<Controller> ControllerChanged;

namespace {

Controller lastController = Controller::Keyboard;
std::string lastName;   // "Keyboard", or that of a pad
// Text gathers in pendingText between samples; typedText holds it for one frame.
std::string pendingText, typedText;
bool isTyping = false;

bool AnyFinger(Pointer::Phase phase) {
    return std::any_of(Pointers().begin(), Pointers().end(),
                       [&](const Pointer& pointer) { return pointer.isTouch && pointer.phase == phase; });
}

void UseController(Controller controller) {
    // Indexed by the number of the controller, so the order has to match the enum.
    static const char* const names[] = {"Keyboard", "Mouse", "Gamepad", "Touch"};
    std::string name = names[static_cast<int>(controller)];
    if (controller == Controller::Gamepad) name = NameOfHardware(HardwareInUse());
    // The name counts too: changing to a pad with another name raises the event although the
    // controller is still Gamepad.
    if (controller == lastController && name == lastName) return;
    // Stored before the event, so that its handlers already read the new values.
    lastController = controller;
    lastName = name;
    ControllerChanged(controller);
}

void FindLastController() {
    // The first source that did something wins, so a key pressed while the mouse moves counts as
    // the keyboard. Of several presses the last one decides.
    if (!Elements::Pressed().empty()) {
        UseController(Elements::Pressed().back().controller);
    } else if (AnyFinger(Pointer::Phase::Began)) {
        UseController(Controller::Touch);
    } else if (Pointing::HasMouseMoved()) {
        UseController(Controller::Mouse);
    } else if (lastController == Controller::Gamepad && Gamepads().empty()) {
        // The last pad is gone and nothing else was used in this frame.
        UseController(Controller::Keyboard);
    }
}

}   // namespace

void Start(const EngineSettings& settings) {
    lastController = Controller::Keyboard;
    lastName = "Keyboard";
    InputConfig::Load();
    StartBindings();
    Devices::Open();
    if (!settings.inputScript.empty()) Script::Load(settings.inputScript);
}

void Sample() {
    // Both only feed, so they have to come before Elements::Sample for their input to count in
    // this frame.
    Devices::Poll();
    Script::Play();
    Elements::Sample();
    Pointing::Sample();
    typedText = std::exchange(pendingText, {});
    // What is typed during a silence is dropped, not kept for later.
    if (Silence::Lasts()) typedText.clear();
    ServeBindingRequests();
    Actions::Sample();
    FindLastController();
    GamepadList::Update();
}

void Stop() {
    Script::Clear();
    Devices::Close();
    GamepadList::Clear();
    StopBindings();
    Pointing::Clear();
    Elements::Clear();
    Actions::Clear();
    pendingText.clear();
    isTyping = false;
    // Handlers go as well and have to be added again after the next Start.
    ControllerChanged.Clear();
    ActionWentDown.Clear();
}

bool AnyHeld() {
    if (Silence::Lasts()) return false;
    // A finger on the screen is in one of these two phases.
    return Elements::AnyHeld() || AnyFinger(Pointer::Phase::Began) || AnyFinger(Pointer::Phase::Moved);
}
bool AnyWentDown() {
    if (Silence::Lasts()) return false;
    return !Elements::Pressed().empty() || AnyFinger(Pointer::Phase::Began);
}
// Releases are told during a silence too, unlike the two above.
bool AnyWentUp() { return Elements::AnyWentUp() || AnyFinger(Pointer::Phase::Ended); }

Controller LastController() { return lastController; }
const std::string& LastControllerName() { return lastName; }

void SetTyping(bool typing) {
    if (typing == isTyping) return;
    isTyping = typing;
    Devices::SetTextInput(typing);
}

bool IsTyping() { return isTyping; }
const std::string& TypedText() { return typedText; }

Vec2 ScreenSize() {
    // Without a drawing surface the size from the settings stands in.
    if (GraphicsContext::Width() > 0) return {GraphicsContext::Width(), GraphicsContext::Height()};
    return {Engine::Settings().width, Engine::Settings().height};
}

// A button is an axis that knows only 1 and 0, so all three share one queue and keep their order.
void Feed::Press(const Element& element) { Elements::Change(element, 1); }
void Feed::Release(const Element& element) { Elements::Change(element, 0); }
void Feed::Tilt(const Element& axis, float value) { Elements::Change(axis, value); }

void Feed::Type(std::string_view text) {
    // Text that comes while no field wants it is lost.
    if (isTyping) pendingText += text;
}

}   // namespace Input
