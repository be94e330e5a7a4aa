// Which keys and buttons feed which actions, and how the player changes that.
#pragma once

#include "engine/input/Input.h"
#include "engine/input/InputConfig.h"
#include "engine/input/Keys.h"

#include <functional>
#include <string>
#include <vector>

namespace Input {

// One key, button or axis that feeds an action.
struct Binding {
    int id = 0;   // of this binding alone, for as long as it exists
    int action = -1;
    Pole pole = Pole::Positive;   // of the action; the axis of a stick feeds both
    Element element;
    std::string hardware;   // the kind of pad; empty for keyboard and mouse
    bool enabled = true;
};

// Of keyboard, mouse and the pad in use, also those that are off.
std::vector<Binding> Bindings(int action);
const std::vector<Binding>& AllBindings();   // of every pad that was ever met
bool IsInUse(const Binding& binding);
void SetBindingEnabled(int id, bool enabled);
void RemoveBinding(int id);   // harmless when it is gone
void LoadDefaultBindings(Controller controller);
// Gives some actions the pad buttons of a layout in assets/input.json. False when there is none.
bool UseLayout(const std::string& name);
const std::string& LayoutInUse();
extern Event<> BindingsChanged;

const ActionInfo* FindAction(int id);
// Those that the player may change, in the order of the file.
std::vector<const ActionInfo*> AssignableActions(int category);
// What is shown for a key or button: "J", "Esc", or the sign on the pad in use.
std::string Glyph(const Binding& binding);

// The assignable bindings of one category and controller as one text, for the game to keep.
struct BindingMap {
    Controller controller;
    std::string hardware;
    int category;
    std::string text;
};
std::vector<BindingMap> StoreBindings();
// Also for a pad that is not connected yet. False and a log line when the text can't be read.
bool RestoreBindings(Controller controller, const std::string& hardware, const std::string& text);

// Waits for a key or button of one kind of controller and binds it to an action. Whatever it fed before in
// the same category loses it. Mouse movements and combinations don't count.
struct BindingRequest {
    Controller controller = Controller::Keyboard;
    int action = -1;
    Pole pole = Pole::Positive;
    std::function<bool(const Element&)> filter = nullptr;   // none takes any
    std::function<void(const Binding&)> bound = nullptr;
};
// At most one of each kind of controller at a time.
void ListenForBinding(BindingRequest request);
void StopListening();
// For each frame.
void ServeBindingRequests();

void StartBindings();
void StopBindings();

}   // namespace Input
