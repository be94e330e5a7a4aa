/*
 * Keeps the state of each key, button and axis and turns queued changes into presses and releases
 * that last one frame. Change only queues; Sample clears the last frame's marks, applies what it
 * can and leaves the rest in the queue. Single keys are asked for through IsHeld and its
 * neighbours, while Value gives the strength with held back elements at 0.
 */
#include "engine/input/Elements.h"

#include "engine/input/InputParts.h"
#include "engine/input/Repeater.h"
#include "engine/input/Silence.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace Input {
namespace {

constexpr float ElementPressedFrom = 0.5f;   // how far an axis has to go to count as pressed

// down, up, taken and repeats are set anew by each sample. heldBack outlives it and goes at the
// first sample that finds the element no longer held.
struct ElementState {
    float value = 0;
    bool held = false, down = false, up = false;
    bool heldBack = false;
    bool taken = false;
    bool repeats = false;
    Repeater repeater;
};

struct Pending {
    Element element;
    float value;
};

std::map<Element, ElementState> elementStates;
std::vector<Pending> pending;
std::vector<Element> pressed;

// Unknown elements share one resting state, so asking doesn't add entries to the map.
const ElementState& Find(const Element& element) {
    static const ElementState none;
    auto found = elementStates.find(element);
    return found == elementStates.end() ? none : found->second;
}

// False when it has to wait for the next frame.
bool Apply(const Pending& change) {
    ElementState& state = elementStates[change.element];
    bool held = std::abs(change.value) >= ElementPressedFrom;
    // A second flip in one frame is refused before the value changes, so value and held stay in
    // step. Press and release between two samples thus give down in one frame and up in the next.
    if (held != state.held && (state.down || state.up)) return false;
    state.value = change.value;
    // From 0.6 to 0.9 an axis only changes its value; it was pressed already.
    if (held == state.held) return true;
    state.held = held;
    (held ? state.down : state.up) = true;
    if (held) pressed.push_back(change.element);
    return true;
}

template <class Test>
bool Any(Test test) {
    return std::any_of(elementStates.begin(), elementStates.end(),
                       [&](auto& entry) { return test(entry.second); });
}

}   // namespace

void Elements::Change(const Element& element, float value) { pending.push_back({element, value}); }

void Elements::ReleaseAll(Controller controller) {
    // Also what is pressed by a change that still waits.
    std::vector<Element> all;
    for (auto& [element, state] : elementStates) {
        if (element.controller == controller && state.value != 0) all.push_back(element);
    }
    for (auto& change : pending) {
        if (change.element.controller == controller && change.value != 0) all.push_back(change.element);
    }
    // Queued behind the waiting changes, so a press among them still shows before its release. An
    // element listed twice just gets a second 0, which changes nothing.
    for (const Element& element : all) Change(element, 0);
}

// Goes past the queue and the threshold: a movement is never held or pressed, however large it is.
void Elements::SetMovement(const Element& element, float value) { elementStates[element].value = value; }

void Elements::Sample() {
    pressed.clear();
    for (auto& [element, state] : elementStates) {
        state.down = state.up = state.taken = false;
        if (!state.held) state.heldBack = false;
    }
    std::vector<Pending> waiting;
    for (const auto& change : pending) {
        // Keeps the order within one element. Of press, release, press the release has to wait;
        // the second press would otherwise be applied at once, change nothing and be lost.
        bool isBehindAnother = std::any_of(waiting.begin(), waiting.end(),
                                           [&](auto& other) { return other.element == change.element; });
        if (isBehindAnother || !Apply(change)) waiting.push_back(change);
    }
    pending = std::move(waiting);
    for (auto& [element, state] : elementStates) state.repeats = state.repeater.Ticks(state.down, state.held);
}

void Elements::Clear() {
    elementStates.clear();
    pending.clear();
    pressed.clear();
}

float Elements::Value(const Element& element) {
    const ElementState& state = Find(element);
    return state.heldBack ? 0 : state.value;
}

void Elements::HoldBack(const Element& element) { elementStates[element].heldBack = true; }
const std::vector<Element>& Elements::Pressed() { return pressed; }

bool Elements::AnyHeld() {
    return Any([](const ElementState& state) { return state.held; });
}

bool Elements::AnyWentUp() {
    return Any([](const ElementState& state) { return state.up; });
}

bool IsHeld(const Element& element) { return Find(element).held && !Silence::Lasts(); }
bool WentDown(const Element& element) {
    return Find(element).down && !Find(element).taken && !Silence::Lasts();
}
// Neither Silence nor an earlier Take hides a release.
bool WentUp(const Element& element) { return Find(element).up; }
bool Repeats(const Element& element) {
    return Find(element).repeats && !Find(element).taken && !Silence::Lasts();
}

bool Take(const Element& element) {
    if (!WentDown(element)) return false;
    elementStates[element].taken = true;
    // The actions have already been worked out when somebody takes a key, so they are evaluated
    // again without it. A second Take in the same frame gets false.
    Elements::HoldBack(element);
    Actions::Evaluate();
    return true;
}

}   // namespace Input
