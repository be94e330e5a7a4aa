/*
 * Turns the raw values of keys, buttons and sticks into the state of each action. Sample keeps
 * what was held, has Evaluate add up the bound elements and on-screen controls for each action,
 * ticks the repeaters and then tells which actions went down; the queries below only read that
 * state. Actions come from InputConfig on the first Sample and go with Clear. Only Sample moves on
 * what counts as the last frame, so Evaluate can run again in between and still compare with the
 * same one.
 */
#include "engine/input/InputParts.h"

#include "engine/Log.h"
#include "engine/input/Bindings.h"
#include "engine/input/Elements.h"
#include "engine/input/Input.h"
#include "engine/input/InputConfig.h"
#include "engine/input/Repeater.h"
#include "engine/input/Silence.h"

#include <cmath>
#include <map>
#include <set>

namespace Input {

Event<int> ActionWentDown;

namespace {

constexpr float PressedFrom = 0.5f;   // how far an axis has to go to count as a button

struct Side {
    bool held = false, down = false, up = false, repeats = false;
    // Was pressed when its category came on: a button then counts only when it is pressed anew.
    bool isOld = false;
    bool heldBefore = false, oldBefore = false;   // in the last frame
    Repeater repeater;
};

struct State {
    const ActionInfo* info = nullptr;
    float value = 0;
    Side sides[2];   // by pole
};

std::map<int, State> states;
std::set<int> categoriesOff;

// What the on-screen controls feed are the elements of a controller of their own, two for each action.
Element VirtualButton(int action) { return {Controller::Touch, action * 2}; }
// Action 3 gets the elements 6 and 7, so no two actions share one.
Element VirtualAxis(int action) { return {Controller::Touch, action * 2 + 1}; }

const State& Find(int action) {
    static const State none;
    auto found = states.find(action);
    if (found != states.end()) return found->second;
    // Before the first Sample the table is empty and any number would be unknown, so nothing is
    // logged then.
    if (!states.empty()) Log::ErrorOnce(Log::Join("there is no input action ", action));
    return none;
}

const Side& Find(int action, Pole pole) {
    static const Side none;
    const State& state = Find(action);
    return state.info ? state.sides[static_cast<int>(pole)] : none;
}

bool TakesInput(const ActionInfo& action) { return IsCategoryEnabled(action.category) && !Silence::Lasts(); }

bool IsOn(int action) {
    const State& state = Find(action);
    return state.info && TakesInput(*state.info);
}

float WithoutDeadZone(float value) {
    float zone = InputConfig::Current().deadZone;
    // Starts again from 0 at the rim of the zone: with a zone of 0.2, a value of 0.6 gives 0.4 /
    // 0.8 = 0.5.
    float beyond = (std::abs(value) - zone) / (1 - zone);
    return beyond <= 0 ? 0 : std::copysign(std::fmin(beyond, 1.0f), value);
}

// Letters, digits, signs, and the keys that move a caret or delete.
bool Writes(const Element& element) {
    if (element.controller != Controller::Keyboard) return false;
    // Relies on the order of the values in Key.
    auto isBetween = [&](Key first, Key last) { return element >= first && element <= last; };
    constexpr Key slash = static_cast<Key>(56);   // the last of the signs that follow the space bar
    return isBetween(Key::A, Key::Digit0) || isBetween(Key::Space, slash) ||
           isBetween(Key::Right, Key::Left) || isBetween(Key::Keypad1, Key::Keypad0) ||
           element == Key::Backspace || element == Key::Delete || element == Key::Home || element == Key::End;
}

// All that feeds one action in this frame.
struct Sum {
    float axis = 0;
    bool pressed[2] = {false, false};

    void Add(const State& state, const Element& element, Pole pole) {
        float value = Elements::Value(element);
        if (value == 0 || (IsTyping() && Writes(element))) return;
        if (!element.IsAxis()) {
            pressed[static_cast<int>(pole)] = true;
        } else if (!state.info->axis) {
            // For a plain button an axis counts from half way on, in its positive direction only.
            if (value >= PressedFrom) pressed[0] = true;
        } else {
            axis += element.controller == Controller::Gamepad ? WithoutDeadZone(value) : value;
        }
    }
};

void Evaluate(State& state, Sum& sum) {
    int action = state.info->id;
    sum.Add(state, VirtualButton(action), Pole::Positive);
    sum.axis += Elements::Value(VirtualAxis(action));

    bool isOn = TakesInput(*state.info);
    // Opposite keys held together cancel out: 1 - 1 = 0.
    float value = sum.axis + static_cast<float>(sum.pressed[0]) - static_cast<float>(sum.pressed[1]);
    state.value = isOn ? Clamp(value, -1, 1) : 0;
    for (int pole = 0; pole < 2; ++pole) {
        Side& side = state.sides[pole];
        bool pressed = sum.pressed[pole] || (pole == 0 ? sum.axis : -sum.axis) >= PressedFrom;
        // Once old, a press stays old until it is let go. A button held while its category is off
        // therefore does nothing when the category comes back.
        side.isOld = pressed && (!isOn || side.oldBefore);
        // A direction that is still held counts at once.
        side.held = pressed && isOn && (!side.isOld || state.info->axis);
        side.down = side.held && !side.heldBefore && !side.isOld;
        // Switching the category off also ends a hold, so `up` can come without a release.
        side.up = !side.held && side.heldBefore;
        side.repeats = side.repeats && side.held;
    }
}

}   // namespace

void Actions::Evaluate() {
    std::map<int, Sum> sums;
    for (const Binding& binding : AllBindings()) {
        if (!binding.enabled || !IsInUse(binding)) continue;
        auto state = states.find(binding.action);
        if (state != states.end()) sums[binding.action].Add(state->second, binding.element, binding.pole);
    }
    // An action without bindings gets an empty Sum here, so on-screen controls still reach it.
    for (auto& [action, state] : states) Input::Evaluate(state, sums[action]);
}

void Actions::Sample() {
    if (states.empty()) {
        for (const ActionCategory& category : InputConfig::Current().categories) {
            // The pointer leads into the current InputConfig, so the states mustn't outlive its
            // actions.
            for (const ActionInfo& action : category.actions) states[action.id].info = &action;
        }
    }
    for (auto& [action, state] : states) {
        for (Side& side : state.sides) {
            side.heldBefore = side.held;
            side.oldBefore = side.isOld;
        }
    }
    Evaluate();
    // Collected first, so that listeners run when all states are complete and may change them
    // without breaking the loop.
    std::vector<int> down;
    for (auto& [action, state] : states) {
        for (Side& side : state.sides) {
            side.repeats = side.repeater.Ticks(side.down, side.held && !side.isOld);
            if (side.down) down.push_back(action);
        }
    }
    for (int action : down) ActionWentDown(action);
}

void Actions::Clear() {
    states.clear();
    categoriesOff.clear();
}

// IsOn is asked again since a category may have gone off after Sample. WentUp leaves it out,
// because going off is itself a way of letting go.
bool IsHeld(int action, Pole pole) { return Find(action, pole).held && IsOn(action); }
bool WentDown(int action, Pole pole) { return Find(action, pole).down && IsOn(action); }
bool WentUp(int action, Pole pole) { return Find(action, pole).up; }
bool Repeats(int action, Pole pole) { return Find(action, pole).repeats && IsOn(action); }
float Axis(int action) { return IsOn(action) ? Find(action).value : 0; }
Vec2 Axes(int horizontal, int vertical) { return {Axis(horizontal), Axis(vertical)}; }

int ActionNumber(std::string_view name) {
    const ActionInfo* action = InputConfig::Current().Find(name);
    if (action) return action->id;
    Log::ErrorOnce(Log::Join("there is no input action ", name));
    return -1;
}

void SetCategoryEnabled(int category, bool enabled) {
    if (enabled) {
        categoriesOff.erase(category);
    } else {
        categoriesOff.insert(category);
    }
}

// Only what is off is noted, so a category that was never switched is on.
bool IsCategoryEnabled(int category) { return !categoriesOff.contains(category); }

void SetVirtualButton(int action, bool held) { Elements::Change(VirtualButton(action), held ? 1.0f : 0.0f); }
void SetVirtualAxis(int action, float value) { Elements::Change(VirtualAxis(action), value); }

}   // namespace Input
