// The errand "Monkey=SECONDS": presses anything, to find what breaks. The seed chooses one device: keyboard and mouse,
// a pad, or fingers.
#include "battle/rest/characters/NpcBase.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Eyes.h"
#include "devtools/career/Feet.h"
#include "devtools/career/ScriptedPlayer.h"
#include "engine/Engine.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Control.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/BaseUIForm.h"

using Input::Controller;

namespace {

// What leads on stands several times. F1 is missing: the console is for developers.
const std::vector<std::string> Keys = {
    "Return", "Return", "Return", "Return", "Escape", "Escape", "Up",    "Down", "Down", "Left", "Right",
    "Right",  "Space",  "Delete", "Home",   "End",    "Tab",    "Comma", "W",    "A",    "S",    "D",
    "Q",      "E",      "J",      "J",      "K",      "L",      "U",     "I",    "O",    "R",    "X",
    "Y",      "Z",      "M",      "G",      "T",      "V",      "B",     "C"};
// The names must be ones that Input::Element::Find knows for a pad. A repeated name is drawn more
// often: A comes up in 3 of 26 draws.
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

// The fighter is tested before his life is asked for, as there may be none. Stopped time counts as
// being unable to walk, even for a living fighter.
bool CanWalk() {
    return PlayerUnit::Current() && PlayerUnit::Current()->IsAlive() && Time::Delta() > 0 &&
           PlayerInputManager::PlayerActionEnabled();
}

// Gives the centres of the controls that can be used now. A control whose centre lies off the
// screen is left out, as no press could reach it there.
std::vector<Vec2> PlacesOfControls() {
    const Box screen{{0, 0}, Input::ScreenSize()};
    std::vector<Vec2> places;
    for (const Ref<Control>& control : Scenes::FindAll<Control>()) {
        if (!Eyes::CanUse(control)) continue;
        const Vec2 place = control->Get<Rect>()->ScreenBox().Center();
        if (screen.Contains(place)) places.push_back(place);
    }
    return places;
}

// Stays the same for as long as the player is caught.
std::string Situation() {
    Ref<BaseUIForm> form = Eyes::TopForm();
    // The conversion to whole numbers drops the fraction: from 3.2 to 3.9 he still stands at 3, so
    // shuffling on the spot is no new situation. While he can't walk, the place is 0 0.
    const glm::ivec3 place(CanWalk() ? PlayerUnit::Current()->Position() : Zero);
    return Log::Join(Scenes::ActiveName(), " at ", place.x, " ", place.z, ", ", PlacesOfControls().size(),
                     " controls, ", form ? form->GetType().Name() : "no form");
}

// Play runs a loop that checks for progress, sometimes visits somebody, and starts presses that
// live on by themselves. Those presses share the random stream and the finger count with the loop,
// so the object must outlive the last of them.
class Monkey {
public:
    Routine Play(int seconds);

private:
    void Watch();
    Routine VisitSomebody();
    Routine PressAnything();
    Routine Hold(Input::Element element, float value, float seconds);
    Routine Stroke(Vec2 from, Vec2 to, float seconds);
    Vec2 AnyPlace();
    Vec2 PlaceOfAnyControl();
    float AnyLength();

    // One stream serves the loop and the overlapping presses, in the order in which they ask.
    RandomStream chance{Engine::Settings().seed + 2000};
    // The remainder by 3 is the index: seed 7 leaves 1, the gamepad.
    Controller device =
        std::array{Controller::Keyboard, Controller::Gamepad, Controller::Touch}[Engine::Settings().seed % 3];
    // Counted up for each stroke, so that two strokes under way at once don't move or lift each
    // other's finger.
    int64_t lastFinger = 0;
    // What Watch saw last, and since when; an empty text makes its next look start the clock anew.
    std::string situation;
    double situationSince = 0;
};

// The end is tested only between rounds, so a visit under way may run past it. With 0 seconds
// nothing is pressed at all.
Routine Monkey::Play(int seconds) {
    if (device == Controller::Gamepad) Input::Feed::ConnectGamepad(-1, "Gamepad", "monkey");
    for (const double end = Time::Real() + seconds; Time::Real() < end;) {
        Watch();
        // Waited for, unlike the presses: none begins until the visit is over, though earlier ones
        // may still be held.
        if (Eyes::IsFree() && chance.Chance(0.04f)) co_await VisitSomebody();
        ScriptedPlayer::instance->StartRoutine(PressAnything());   // not waited for: presses overlap
        // The pauses average about 0.2 s while a press may last 2 s, so several can be down
        // together.
        co_await RealSeconds(chance.Chance(0.3f) ? 0 : chance.Range(0.05f, 0.5f));
    }
}

// A change in the text restarts the clock; the same text for more than 150 s throws, which ends
// Play. Since the text is never empty, the first look counts as a change.
void Monkey::Watch() {
    constexpr double Patience = 150;   // seconds
    if (std::string now = Situation(); now != situation) {
        if (!CanWalk()) Log::Info("Monkey: ", now);
        situation = std::move(now);
        situationSince = Time::Real();
    } else if (Time::Real() - situationSince > Patience) {
        throw Stuck("no input leads out of " + situation);
    }
}

// By chance alone it would hardly ever meet anybody. That it may not get there, with its keys changed, is no fault.
Routine Monkey::VisitSomebody() {
    const Ref<NpcBase> npc = chance.Pick(Scenes::FindAll<NpcBase>());
    try {
        co_await Feet::Use(npc->object);
    } catch (const std::exception&) {
    }
    // The visit may have lasted long with nobody looking at the situation; clearing it keeps that
    // time from counting toward the patience of Watch.
    situation.clear();
}

Routine Monkey::PressAnything() {
    // While typing, about half the calls feed a text; the others go on to strokes and keys, which
    // can lead out of the field again.
    if (Input::IsTyping() && chance.Chance(0.5f)) {
        Input::Feed::Type(
            chance.Pick<std::string>({"a", "7", " ", "剑", "../", "{0}", "<b>", "\"", "\\", "%s"}));
    } else if (device == Controller::Touch || (device == Controller::Keyboard && chance.Chance(0.4f))) {
        // Three strokes in four aim at a control, and four in five end where they began, which
        // makes them a tap or a long press instead of a drag.
        const Vec2 from = chance.Chance(0.75f) ? PlaceOfAnyControl() : AnyPlace();
        co_await Stroke(from, chance.Chance(0.8f) ? from : AnyPlace(), AnyLength());
    } else {
        Input::Element element;
        const std::string name = chance.Pick(device == Controller::Gamepad ? PadElements : Keys);
        if (!Input::Element::Find(device, name, element)) Log::Error("There is no key or button ", name);
        // Only the stick axes can go negative: "Left Stick X" may get -1, while the button "X" and
        // "Left Stick Button" get 1.
        const bool isStick = name.ends_with("Stick X") || name.ends_with("Stick Y");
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
    const int64_t finger = ++lastFinger;
    const bool isTouch = device == Controller::Touch;
    auto move = [=](const Vec2& place) {
        isTouch ? Input::Feed::Touch(finger, place) : Input::Feed::MoveMouse(place);
    };
    // The pointer must be in place before the button goes down, or the press would land where the
    // mouse was last.
    move(from);
    if (!isTouch) Input::Feed::Press(Input::MouseElement::Left);
    // The frame is added after the move, so the stroke stops short of its goal: for 0.1 s with
    // frames of 0.04 s it goes to 0, 0.4 and 0.8 of the way, then lifts.
    for (float passed = 0; passed < seconds; passed += Time::UnscaledDelta()) {
        co_await NextFrame();
        move(from + (to - from) * (passed / seconds));
    }
    isTouch ? Input::Feed::LiftFinger(finger) : Input::Feed::Release(Input::MouseElement::Left);
}

Vec2 Monkey::AnyPlace() {
    // Drawn in a statement of its own: C++ leaves the order of arguments open, so two draws in one
    // call could swap x and y between compilers.
    const float x = chance.Value();
    return Input::ScreenSize() * Vec2(x, chance.Value());
}

Vec2 Monkey::PlaceOfAnyControl() {
    const std::vector<Vec2> places = PlacesOfControls();
    return places.empty() ? AnyPlace() : chance.Pick(places);
}

float Monkey::AnyLength() {
    // Mostly taps of up to 0.12 s; about one in seven is held for 0.3 to 2 s.
    return chance.Chance(0.85f) ? chance.Range(0.02f, 0.12f) : chance.Range(0.3f, 2.0f);
}

// A second such errand in the same run goes on with the same device and the same stream of
// chances.
Routine LetMonkeyLoose(int seconds) {
    static Monkey monkey;   // its last presses may outlast the errand
    return monkey.Play(seconds);
}
const Errand letMonkeyLoose("Monkey", LetMonkeyLoose);

}   // namespace
