/*
 * Turns fed mouse and touch events into one list of pointers per sample, and derives wheel, pan
 * and pinch from it. Feed only stores what arrives; Pointing::Sample then works it into the mouse
 * and the fingers, copies these into the list and reads the gestures from that. The hands last
 * from sample to sample while the list is built anew, so a change that has to last must reach the
 * hand as well. A pointer that is taken, by a developer window or through TakePointer, stays in
 * the list but no longer counts for gestures.
 */
#include "engine/input/InputParts.h"

#include "engine/Engine.h"
#include "engine/Time.h"
#include "engine/devwindows/DevWindows.h"
#include "engine/input/Elements.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/input/InputConfig.h"
#include "engine/input/Silence.h"

#include <algorithm>
#include <set>

namespace Input {
namespace {

// A finger on the screen, or the mouse.
struct Hand {
    int64_t device = 0;
    Pointer pointer;
    Vec2 way{0};   // that it has gone, and `pointer.movement` has not told yet

    // It comes at once for a whole frame: each beat has its share, or a drag would be far too fast in the first one
    // and stand still in the others.
    void TellMovement() {
        const bool isMoving =
            pointer.phase == Pointer::Phase::Moved || pointer.phase == Pointer::Phase::Hover;
        // What isn't told stays in `way`. With 30 pixels and 3, 2, then 1 beats to go, the shares
        // are 30/3, 20/2 and 10/1, so 10 each. A pointer that begins or ends tells all that is
        // left at once.
        pointer.movement = way / static_cast<float>(isMoving ? Engine::BeatsToGo() : 1);
        way -= pointer.movement;
    }
};

// What a finger has done. Without a position it was lifted.
struct Touch {
    int64_t finger;
    std::optional<Vec2> position;
};

constexpr int64_t FifthFinger = INT64_MIN;   // the one that a key stands for
constexpr float MouseNoise = 3;              // pixels that don't count as using the mouse
constexpr float WheelZoom = 1.1f;            // for each notch
constexpr float PanFrom = 0.01f;             // of the screen's height: less is a tap

std::vector<Touch> touches;   // since the last frame
std::vector<Hand> fingers;
Hand mouse;
bool hasMouse = false;
Vec2 mousePosition{0}, lastPosition{0};
Vec2 pendingWheel{0}, wheel{0};
std::vector<Pointer> pointers;

bool gesturesEnabled = false;
float pinch = 1;
Vec2 pan{0};
float panned = 0;   // by the finger that is down

bool fiveFingerKeyAllowed = false;

int LowestFreeId() {
    for (int id = 0;; ++id) {
        // A hovering mouse doesn't occupy its number, so a first finger can get 0 while the mouse
        // rests.
        bool isUsed = mouse.pointer.id == id && mouse.pointer.phase != Pointer::Phase::Hover && hasMouse;
        for (const Hand& finger : fingers) isUsed = isUsed || finger.pointer.id == id;
        if (!isUsed) return id;
    }
}

void Begin(Pointer& pointer, const Vec2& position) {
    pointer.phase = Pointer::Phase::Began;
    pointer.position = position;
    pointer.isTaken = DevWindows::Covers(position);
}

// False when it has to wait: each finger begins, moves and ends in frames of their own.
bool Apply(const Touch& touch) {
    auto finger = std::find_if(fingers.begin(), fingers.end(),
                               [&](const Hand& hand) { return hand.device == touch.finger; });
    if (finger == fingers.end()) {
        // Lifting a finger that isn't down does nothing, so a second lift does no harm.
        if (!touch.position) return true;
        Hand hand{touch.finger, {}};
        hand.pointer.id = touch.finger == FifthFinger ? 4 : LowestFreeId();
        hand.pointer.isTouch = true;
        Begin(hand.pointer, *touch.position);
        fingers.push_back(hand);
        return true;
    }
    Pointer& pointer = finger->pointer;
    // A finger that began or ended in this sample takes no more events until the next one. A quick
    // tap thus shows as Began in one sample and Ended in the following, instead of vanishing
    // between two.
    if (pointer.phase != Pointer::Phase::Moved) return false;
    if (touch.position) {
        finger->way += *touch.position - pointer.position;
        pointer.position = *touch.position;
    } else {
        pointer.phase = Pointer::Phase::Ended;
    }
    return true;
}

void SampleFingers() {
    // Ended fingers stay for one sample so that readers can see the end. The others count as Moved
    // from here on, even when they rest, which is what lets Apply accept their events.
    std::erase_if(fingers, [](const Hand& hand) { return hand.pointer.phase == Pointer::Phase::Ended; });
    for (Hand& hand : fingers) hand.pointer.phase = Pointer::Phase::Moved;
    std::vector<Touch> waiting;
    for (const Touch& touch : touches) {
        // Once an event of a finger waits, its later ones wait behind it, which keeps their order.
        bool isBehindAnother = std::any_of(waiting.begin(), waiting.end(),
                                           [&](const Touch& other) { return other.finger == touch.finger; });
        if (isBehindAnother || !Apply(touch)) waiting.push_back(touch);
    }
    touches = std::move(waiting);
    for (Hand& hand : fingers) hand.TellMovement();
}

void SampleMouse() {
    Pointer& pointer = mouse.pointer;
    mouse.way += mousePosition - pointer.position;
    if (WentDown(MouseElement::Left)) {
        pointer.phase = Pointer::Phase::Hover;   // so that its old number is free
        pointer.id = LowestFreeId();
        Begin(pointer, mousePosition);
    } else if (IsHeld(MouseElement::Left)) {
        pointer.phase = Pointer::Phase::Moved;
    } else if (WentUp(MouseElement::Left)) {
        // The number and `isTaken` are left as they were at the press, so whoever followed the
        // pointer still recognises its end.
        pointer.phase = Pointer::Phase::Ended;
    } else {
        pointer.phase = Pointer::Phase::Hover;
        pointer.id = 0;
        pointer.isTaken = DevWindows::Covers(mousePosition);
    }
    pointer.position = mousePosition;
    mouse.TellMovement();
    pointer.rightButton = WentDown(MouseElement::Right);
    if (pointer.isTaken) Elements::HoldBack(MouseElement::Left);

    // One screen height in a second is a stick pushed all the way.
    float seconds = std::max(Time::UnscaledDelta(), 0.001f);
    // Both directions are divided by the height, so equal ways give equal values. With 1080 pixels
    // and 1/60 second, 18 pixels give 18 / (1080 / 60) = 1. The lower limit on `seconds` avoids a
    // division by zero.
    Vec2 speed = pointer.movement / (ScreenSize().y * seconds);
    Vec2 drag = IsHeld(MouseElement::Right) ? speed : Vec2{0, 0};
    Elements::SetMovement(MouseElement::X, speed.x);
    Elements::SetMovement(MouseElement::Y, speed.y);
    Elements::SetMovement(MouseElement::DragX, drag.x);
    Elements::SetMovement(MouseElement::DragY, drag.y);
    Elements::SetMovement(MouseElement::Wheel, wheel.y);
}

void SampleGestures() {
    // Two notches give 1.1 * 1.1 = 1.21, none gives 1, and negative ones shrink.
    pinch = mouse.pointer.isTaken ? 1 : std::pow(WheelZoom, wheel.y);
    pan = {0, 0};
    std::vector<const Pointer*> down;
    for (const Pointer& pointer : pointers) {
        if (pointer.phase == Pointer::Phase::Moved && !pointer.isTaken) down.push_back(&pointer);
    }
    if (down.size() != 1) panned = 0;
    if (down.size() == 1) {
        // Adds up the length of the path, not the distance from the start. On a screen 1080 pixels
        // high panning sets in after 10.8 pixels; a second finger or a lift starts the count
        // again.
        panned += glm::length(down[0]->movement);
        if (panned >= PanFrom * ScreenSize().y) pan = down[0]->movement;
    } else if (down.size() >= 2) {
        Vec2 now = down[1]->position - down[0]->position;
        // Takes each movement off its position to get the distance before it: from 200 to 220
        // pixels apart is a factor of 1.1. Below one pixel the quotient would leap, so it is left
        // out.
        Vec2 before = now - down[1]->movement + down[0]->movement;
        if (glm::length(before) >= 1) pinch *= glm::length(now) / glm::length(before);
    }
}

}   // namespace

void Pointing::Sample() {
    wheel = pendingWheel;
    pendingWheel = {0, 0};
    const std::string& fiveFingers = InputConfig::Current().fiveFingers;
    Element key;
    // Fed before SampleFingers runs, so the touch begins in this sample; its lift has to wait for
    // the next.
    if (fiveFingerKeyAllowed && Element::Find(Controller::Keyboard, fiveFingers, key) && WentDown(key)) {
        Feed::Touch(FifthFinger, {-1e6f, -1e6f});   // where no control lies
        Feed::LiftFinger(FifthFinger);
    }
    if (hasMouse) SampleMouse();
    SampleFingers();

    pointers.clear();
    // While a finger is down a merely hovering mouse is left out, or it would stand first in the
    // list.
    bool isMouseShown = mouse.pointer.phase != Pointer::Phase::Hover || fingers.empty();
    // The hands were sampled all the same, so their phases are right when the silence ends.
    if (Silence::Lasts()) {
        wheel = {0, 0};
    } else {
        if (hasMouse && isMouseShown) pointers.push_back(mouse.pointer);
        for (const Hand& finger : fingers) pointers.push_back(finger.pointer);
    }
    // With an empty list the last place stays valid for PointerPosition.
    if (!pointers.empty()) lastPosition = pointers.front().position;
    SampleGestures();
}

bool Pointing::HasMouseMoved() { return hasMouse && glm::length(mouse.pointer.movement) > MouseNoise; }

void Pointing::Clear() {
    touches.clear();
    fingers.clear();
    pointers.clear();
    mouse = {};
    hasMouse = gesturesEnabled = fiveFingerKeyAllowed = false;
    pendingWheel = wheel = {0, 0};
}

const std::vector<Pointer>& Pointers() { return pointers; }
Vec2 Wheel() { return wheel; }
Vec2 PointerPosition() { return lastPosition; }

void TakePointer(int id) {
    auto take = [&](Pointer& pointer) {
        if (pointer.id == id) pointer.isTaken = true;
    };
    // The list holds copies: marking these works at once, marking the hands below makes it last
    // beyond the next sample.
    for (Pointer& pointer : pointers) take(pointer);
    for (Hand& finger : fingers) take(finger.pointer);
    // A hovering mouse may share its number with a finger, and taking the finger must not hold
    // back the button.
    if (!hasMouse || mouse.pointer.id != id || mouse.pointer.phase == Pointer::Phase::Hover) return;
    take(mouse.pointer);
    Elements::HoldBack(MouseElement::Left);
    Actions::Evaluate();
}

void SetFiveFingerKey(bool allowed) { fiveFingerKeyAllowed = allowed; }
void SetGestures(bool enabled) { gesturesEnabled = enabled; }
float PinchFactor() { return gesturesEnabled ? pinch : 1; }
Vec2 Pan() { return gesturesEnabled ? pan : Vec2{0, 0}; }

void Feed::MoveMouse(const Vec2& position) {
    // Without this the first event would count as a movement from the corner to the mouse.
    if (!hasMouse) mouse.pointer.position = position;
    hasMouse = true;
    mousePosition = position;
}

void Feed::TurnWheel(const Vec2& notches) { pendingWheel += notches; }
void Feed::Touch(int64_t finger, const Vec2& position) { touches.push_back({finger, position}); }
void Feed::LiftFinger(int64_t finger) { touches.push_back({finger, std::nullopt}); }

void Feed::LoseFocus() {
    Elements::ReleaseAll(Controller::Keyboard);
    Elements::ReleaseAll(Controller::Mouse);
    // Touches that still wait are included, or a finger whose begin is applied later would stay
    // down. The set gives each finger one lift.
    std::set<int64_t> down;
    for (const Hand& finger : fingers) down.insert(finger.device);
    for (const auto& touch : touches) down.insert(touch.finger);
    for (int64_t finger : down) LiftFinger(finger);
}

}   // namespace Input
