/*
 * Plays at random to find places that no input leads out of. OnCreate picks one device for the
 * whole run and starts Play, which keeps launching presses and now and then walks to an
 * interactor. Meanwhile OnUpdate compares the situation frame by frame and, when it stays the same
 * beyond `patience`, logs an error and quits. Waiting and measuring go by real time, so a paused
 * game is pressed and watched too.
 */
#include "devtools/monkey/Monkey.h"

#include "core/util/CommonUtil.h"
#include "engine/Engine.h"
#include "engine/Scenes.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Control.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

using Input::Controller;

REGISTER_COMPONENT(Monkey) { Field("patience", &Monkey::patience); }

namespace {

// What leads on stands several times. F1 is missing: the console is for developers.
const std::vector<std::string> Keys = {
    "Return", "Return", "Return", "Return", "Escape", "Escape", "Up",    "Down", "Down", "Left", "Right",
    "Right",  "Space",  "Delete", "Home",   "End",    "Tab",    "Comma", "W",    "A",    "S",    "D",
    "Q",      "E",      "J",      "J",      "K",      "L",      "U",     "I",    "O",    "R",    "X",
    "Y",      "Z",      "M",      "G",      "T",      "V",      "B",     "C"};
// Repeats are weights: A is drawn 3 times in 26. Each name must be one that Element::Find knows
// for the gamepad.
const std::vector<std::string> PadElements = {"A",
                                              "A",
                                              "A",
                                              "B",
                                              "B",
                                              "B",
                                              "X",
                                              "X",
                                              "Y",
                                              "Start",
                                              "Back",
                                              "Left Shoulder",
                                              "Right Shoulder",
                                              "Left Trigger",
                                              "Right Trigger",
                                              "D-Pad Up",
                                              "D-Pad Down",
                                              "D-Pad Down",
                                              "D-Pad Left",
                                              "D-Pad Right",
                                              "Left Stick X",
                                              "Left Stick Y",
                                              "Right Stick X",
                                              "Right Stick Y",
                                              "Left Stick Button",
                                              "Right Stick Button"};

bool CanWalk() {
    // A delta of zero means that game time stands still, and then walking leads nowhere.
    return PlayerUnit::Current() && PlayerUnit::Current()->IsAlive() && Time::Delta() > 0 &&
           PlayerInputManager::PlayerActionEnabled();
}

void Steer(const Vec3& way) {
    // The axes are relative to the camera, so the world direction is projected onto the camera's
    // two directions. A way straight along the first gives 1 and 0.
    const Vec3 wanted = Normalized(Flat(way));
    Input::SetVirtualAxis(InputConsts::Move_Horizontal,
                          Dot(wanted, CommonUtil::GetCameraRelativeDirection({1, 0})));
    Input::SetVirtualAxis(InputConsts::Move_Vertical,
                          Dot(wanted, CommonUtil::GetCameraRelativeDirection({0, 1})));
}

// Stays the same for as long as the player is caught.
std::string Situation() {
    Ref<BaseUIForm> form = UIManager::CurrentFocusPanel();
    std::string text = Scenes::ActiveName() + ", " + (form ? form->GetType().Name() : "no form");
    if (CanWalk()) {
        // Whole units: going from 3.2 to 3.9 counts as staying put. Height is left out, so jumping
        // on the spot is no progress.
        const glm::ivec3 place(PlayerUnit::Current()->Position());
        text += ", at " + std::to_string(place.x) + " " + std::to_string(place.z);
    }
    return text;
}

}   // namespace

void Monkey::OnCreate() {
    const uint64_t seed = Engine::Settings().seed;
    chance.Seed(seed + 2000);
    // The seed decides the device: 7 leaves 1 and gives the gamepad. It must be set before Play
    // starts, as the presses read it.
    device = std::array{Controller::Keyboard, Controller::Gamepad, Controller::Touch}[seed % 3];
    if (device == Controller::Gamepad) Input::Feed::ConnectGamepad(-1, "Gamepad", "monkey");
    StartRoutine(Play());
}

void Monkey::OnUpdate() {
    if (std::string now = Situation(); now != situation) {
        // Logged only when the player can't walk, or every unit walked would add a line.
        if (!CanWalk()) Log::Info("Monkey: ", now);
        situation = std::move(now);
        situationSince = Time::Real();
    } else if (Time::Real() - situationSince > patience) {
        Log::Error("No input leads out of ", situation);
        Engine::Quit();
    }
}

Routine Monkey::Play() {
    for (;;) {
        // A visit is awaited, so no new presses start during it; those already under way run on.
        if (CanWalk() && chance.Chance(0.1f)) co_await VisitSomebody();
        StartRoutine(PressAnything());   // not waited for: presses overlap
        co_await RealSeconds(chance.Chance(0.3f) ? 0 : chance.Range(0.05f, 0.5f));
    }
}

// By chance alone it would hardly ever meet anybody.
Routine Monkey::VisitSomebody() {
    constexpr float LongestWalk = 10, Near = 1.5f;   // seconds; units
    const std::vector<Ref<SceneObject>> places = Scenes::FindAllByTag("InteractorTrigger");
    if (places.empty()) co_return;
    // The position is copied, so the walk doesn't depend on the object still being there.
    const Vec3 goal = chance.Pick(places)->Position();
    // CanWalk is asked before each step because the player may die or lose control between frames,
    // and the body dereferences it.
    for (const double end = Time::Real() + LongestWalk; CanWalk() && Time::Real() < end;) {
        const Vec3 way = Flat(goal - PlayerUnit::Current()->Position());
        if (Length(way) < Near) break;
        Steer(way);
        co_await NextFrame();
    }
    // Reached however the walk ended, so the stick is let go in every case.
    Steer(Zero);
    Input::SetVirtualButton(InputConsts::Prop, true);
    co_await RealSeconds(0.1);
    Input::SetVirtualButton(InputConsts::Prop, false);
}

// Text goes in only while a field is being typed in, and then half the time. Otherwise touch makes
// strokes, the gamepad uses its elements, and the keyboard mixes keys with mouse strokes, 40 to
// 60.
Routine Monkey::PressAnything() {
    if (Input::IsTyping() && chance.Chance(0.5f)) {
        // Among these are characters with a meaning in formatting, markup and paths.
        Input::Feed::Type(
            chance.Pick<std::string>({"a", "7", " ", "剑", "../", "{0}", "<b>", "\"", "\\", "%s"}));
    } else if (device == Controller::Touch || (device == Controller::Keyboard && chance.Chance(0.4f))) {
        const Vec2 from = chance.Chance(0.75f) ? PlaceOfAnyControl() : AnyPlace();
        // Four in five strokes stay in place as a tap or hold; the rest drag.
        co_await Stroke(from, chance.Chance(0.8f) ? from : AnyPlace(), AnyLength());
    } else {
        Input::Element element;
        const std::string name = chance.Pick(device == Controller::Gamepad ? PadElements : Keys);
        if (!Input::Element::Find(device, name, element)) Log::Error("There is no key or button ", name);
        const bool isStick = name.ends_with("Stick X") || name.ends_with("Stick Y");
        // Only sticks have a negative side, so only they may get -1.
        co_await Hold(element, isStick && chance.Chance(0.5f) ? -1 : 1, AnyLength());
    }
}

Routine Monkey::Hold(Input::Element element, float value, float seconds) {
    Input::Feed::Tilt(element, value);
    co_await RealSeconds(seconds);
    Input::Feed::Tilt(element, 0);
}

// With a finger or the mouse.
Routine Monkey::Stroke(Vec2 from, Vec2 to, float seconds) {
    // Strokes overlap, so each needs a finger of its own; with a shared number, lifting one would
    // end another.
    const int64_t finger = ++lastFinger;
    const bool isTouch = device == Controller::Touch;
    auto move = [=](const Vec2& place) {
        isTouch ? Input::Feed::Touch(finger, place) : Input::Feed::MoveMouse(place);
    };
    // The pointer goes to its place before the button goes down, or the press would land where the
    // last stroke ended.
    move(from);
    if (!isTouch) Input::Feed::Press(Input::MouseElement::Left);
    // AnyLength gives at least 0.02 seconds, so a frame passes between press and release.
    for (float passed = 0; passed < seconds; passed += Time::UnscaledDelta()) {
        co_await NextFrame();
        // After 0.05 of 0.1 seconds the pointer is halfway.
        move(from + (to - from) * (passed / seconds));
    }
    isTouch ? Input::Feed::LiftFinger(finger) : Input::Feed::Release(Input::MouseElement::Left);
}

Vec2 Monkey::AnyPlace() {
    // Drawn on its own line because C++ doesn't fix the order in which arguments are evaluated,
    // and x and y could change places.
    const float x = chance.Value();
    return Input::ScreenSize() * Vec2(x, chance.Value());
}

Vec2 Monkey::PlaceOfAnyControl() {
    const Box screen{{0, 0}, Input::ScreenSize()};
    std::vector<Vec2> places;
    for (const Ref<Control>& control : Scenes::FindAll<Control>()) {
        Ref<Rect> rect = control->Get<Rect>();
        // The centre is what gets pressed, so that point must be on the screen.
        if (rect && control->IsInteractable() && screen.Contains(rect->ScreenBox().Center())) {
            places.push_back(rect->ScreenBox().Center());
        }
    }
    // Without a control any place will do, and Pick is not given an empty list.
    return places.empty() ? AnyPlace() : chance.Pick(places);
}

float Monkey::AnyLength() {
    // Mostly taps of up to 0.12 seconds; 15 in 100 are holds of 0.3 to 2 seconds.
    return chance.Chance(0.85f) ? chance.Range(0.02f, 0.12f) : chance.Range(0.3f, 2.0f);
}
