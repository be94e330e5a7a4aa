/*
 * Reads a text of timed inputs into steps and plays these by feeding them to the input layer as if
 * devices had sent them. Load checks each line and adds small functions with their times, then
 * sorts; Play runs those that are due and stops at a scene step until the game is there. Action
 * names are looked up during Load, so the input config must be loaded first. Load adds to the
 * steps that exist, and `next` counts into the sorted list, so load before playing and call Clear
 * between scripts.
 */
#include "engine/input/Script.h"

#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/input/Feed.h"
#include "engine/input/Gamepads.h"
#include "engine/input/Input.h"
#include "engine/input/InputConfig.h"
#include "engine/runtime/DataFile.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"

#include <algorithm>
#include <functional>
#include <sstream>
#include <vector>

namespace Input::Script {
namespace {

constexpr double ShortPress = 0.1;    // seconds, when a line says nothing else
constexpr double StepLength = 0.01;   // between the places of a moving finger

struct Step {
    double time;
    std::function<void()> act;
    std::string scene = {};   // if set, all waits here until the game is in that scene
};

// One line, taken apart.
struct Line {
    std::string what;
    std::vector<std::string> words;   // behind it
    double length = ShortPress;
    double every = 0;   // between repetitions

    std::string Rest() const {
        std::string rest;
        for (const std::string& word : words) rest += (rest.empty() ? "" : " ") + word;
        return rest;
    }
};

std::vector<Step> steps;
size_t next = 0;
// Taken off the real time, so it delays whatever comes after a scene step.
double waited = 0;           // for scenes
int64_t lastFinger = 1000;   // beyond those of a real screen

// The whole word must be a number: "2.5" and "+0.5" pass, "5s" and an empty word don't.
bool ReadNumber(const std::string& word, double& number) {
    char* end = nullptr;
    number = std::strtod(word.c_str(), &end);
    return !word.empty() && !*end;
}

// A length on the screen: "300", or "50%" of all.
struct Place {
    double x = 0, y = 0;
    bool isPart[2] = {false, false};

    bool Read(const std::string& horizontal, const std::string& vertical) {
        return Read(horizontal, x, isPart[0]) && Read(vertical, y, isPart[1]);
    }
    // Called when a step is played, not when it is read, so a percentage fits the screen size of
    // that moment: "50%" of 1920 is 960.
    Vec2 Pixels() const {
        Vec2 size = ScreenSize();
        return {static_cast<float>(isPart[0] ? x / 100 * size.x : x),
                static_cast<float>(isPart[1] ? y / 100 * size.y : y)};
    }

private:
    static bool Read(std::string word, double& number, bool& isPart) {
        isPart = !word.empty() && word.back() == '%';
        if (isPart) word.pop_back();
        return ReadNumber(word, number);
    }
};

// Calls `move` with the places between two, and their times.
template <class Move>
void Glide(const Place& from, const Place& to, double length, Move move) {
    // The start place is left to the caller. From 200 to 600 in 0.5 seconds, the step at 0.25 has
    // part 0.5 and lands on 400.
    for (double t = StepLength; t < length; t += StepLength) {
        auto part = static_cast<float>(t / length);
        // Captures by value, because the function runs long after this call has returned.
        move(t, [from, to, part] { return from.Pixels() + (to.Pixels() - from.Pixels()) * part; });
    }
}

void At(double time, std::function<void()> act) { steps.push_back({time, std::move(act)}); }

void Hold(double time, double length, const Element& element) {
    At(time, [element] { Feed::Press(element); });
    At(time + length, [element] { Feed::Release(element); });
}

bool AddElement(double time, const Line& line, Controller controller) {
    Element element;
    if (!Element::Find(controller, line.Rest(), element)) return false;
    if (controller == Controller::Gamepad) {
        // Whether a pad is there is asked when the step is due, so the script also plays on a
        // machine without one. It is added before the press and shares its time; the stable sort
        // in Load keeps that order.
        At(time, [] {
            if (!Gamepads().empty()) return;
            Feed::ConnectGamepad(-1, "Gamepad", "00000000-0000-0000-0000-000000000000");
        });
    }
    Hold(time, line.length, element);
    return true;
}

bool AddMouse(double time, const Line& line) {
    Place from, to;
    const auto& words = line.words;
    if (words.size() < 2 || !from.Read(words[0], words[1])) return false;
    // Added before the press with the same time, so the button goes down at the new place.
    At(time, [from] { Feed::MoveMouse(from.Pixels()); });
    if (line.what == "point") return true;
    Hold(time, line.length, line.what == "right" ? MouseElement::Right : MouseElement::Left);
    if (line.what != "drag") return true;
    if (words.size() < 4 || !to.Read(words[2], words[3])) return false;
    Glide(from, to, line.length,
          [&](double after, auto place) { At(time + after, [place] { Feed::MoveMouse(place()); }); });
    return true;
}

bool AddTouch(double time, const Line& line) {
    Place from, to;
    const auto& words = line.words;
    if (words.size() < 2 || !from.Read(words[0], words[1])) return false;
    // Two words are a resting finger and four a moving one; three are a mistake.
    if (words.size() > 2 && (words.size() < 4 || !to.Read(words[2], words[3]))) return false;
    // Each touch line and each repetition gets a number of its own, so that touches which overlap
    // aren't taken for one finger.
    int64_t finger = ++lastFinger;
    At(time, [finger, from] { Feed::Touch(finger, from.Pixels()); });
    if (words.size() > 2) {
        Glide(from, to, line.length, [&](double after, auto place) {
            At(time + after, [finger, place] { Feed::Touch(finger, place()); });
        });
    }
    At(time + line.length, [finger] { Feed::LiftFinger(finger); });
    return true;
}

bool AddAction(double time, const Line& line) {
    const ActionInfo* action = InputConfig::Current().Find(line.what);
    if (!action || line.words.size() > 1) return false;
    // The steps keep the id and not the pointer, which would hang after the config is loaded
    // again.
    int id = action->id;
    if (!action->axis) {
        // A button has no value, so a word behind its name is a mistake.
        if (!line.words.empty()) return false;
        At(time, [id] { SetVirtualButton(id, true); });
        At(time + line.length, [id] { SetVirtualButton(id, false); });
        return true;
    }
    // An axis without a value is pushed all the way to its positive side, and goes back to 0 at
    // the end.
    double value = 1;
    if (!line.words.empty() && !ReadNumber(line.words[0], value)) return false;
    At(time, [id, value] { SetVirtualAxis(id, static_cast<float>(value)); });
    At(time + line.length, [id] { SetVirtualAxis(id, 0); });
    return true;
}

bool Add(double time, const Line& line) {
    if (line.what == "key") return AddElement(time, line, Controller::Keyboard);
    if (line.what == "pad") return AddElement(time, line, Controller::Gamepad);
    if (line.what == "touch") return AddTouch(time, line);
    if (line.what == "click" || line.what == "right" || line.what == "drag" || line.what == "point") {
        return AddMouse(time, line);
    }
    if (line.what == "type") {
        At(time, [text = line.Rest()] { Feed::Type(text); });
        return true;
    }
    if (line.what == "scene") {
        // Has nothing to do by itself; Play looks at the scene name and holds the script there.
        steps.push_back({time, [] {}, line.Rest()});
        return line.words.size() == 1;
    }
    if (line.what == "away") {
        At(time, [] {
            Feed::LoseFocus();
            Service<Device>().WentToBackground();
        });
        return line.words.empty();
    }
    if (line.what == "wheel") {
        double notches = 0;
        if (line.words.size() != 1 || !ReadNumber(line.words[0], notches)) return false;
        At(time, [notches] { Feed::TurnWheel({0, static_cast<float>(notches)}); });
        return true;
    }
    // Comes last, so an action named like one of the words above can't be reached from a script.
    return AddAction(time, line);
}

// Takes "WORD NUMBER" from the end of a line.
bool TakeOption(std::vector<std::string>& words, const std::string& name, double& number) {
    // Looks at the last two words only and leaves the list as it was if they don't fit, so options
    // have to be taken from the end inwards.
    if (words.size() < 2 || words[words.size() - 2] != name) return false;
    if (!ReadNumber(words.back(), number)) return false;
    words.resize(words.size() - 2);
    return true;
}

// `time` is that of the line before.
bool Read(const std::string& text, double& time) {
    std::istringstream stream(text);
    std::string start, word;
    Line line;
    stream >> start >> line.what;
    while (stream >> word) line.words.push_back(word);

    double seconds = 0;
    if (!ReadNumber(start, seconds) || line.what.empty()) return false;
    // The plus counts from the start of the line before, not from its end or last repetition.
    // After a line at 1.5 with "x4 every 0.3", which acts at 1.5, 1.8, 2.1 and 2.4, "+0.5" means
    // 2.0.
    time = start[0] == '+' ? time + seconds : seconds;

    double times = 1;
    bool hasLength = TakeOption(line.words, "for", line.length);
    if (TakeOption(line.words, "every", line.every)) {
        // "every" needs a count right before it: from "x4 every 0.3" the word "x4" is left at the
        // end, and its "4" is read.
        if (line.words.empty() || line.words.back()[0] != 'x') return false;
        if (!ReadNumber(line.words.back().substr(1), times)) return false;
        line.words.pop_back();
    }
    // Tried a second time because "for" may also stand before the count, where it comes to the end
    // only after "x4 every 0.3" is gone.
    if (!hasLength) TakeOption(line.words, "for", line.length);
    for (int i = 0; i < static_cast<int>(times); ++i) {
        if (!Add(time + i * line.every, line)) return false;
    }
    return true;
}

}   // namespace

void Load(const std::string& path) {
    std::string content;
    if (!ReadFile(path, content)) {
        Log::Error("the input script ", path, " can't be read");
        return;
    }
    std::istringstream lines(content);
    std::string text;
    double time = 0;
    // Blank lines and remarks are counted too, so the number in the log is that of the text file.
    for (int number = 1; std::getline(lines, text); ++number) {
        if (!text.empty() && text.back() == '\r') text.pop_back();
        size_t first = text.find_first_not_of(" \t");
        if (first == std::string::npos || text[first] == '#') continue;
        if (!Read(text, time)) Log::Error(path, ":", number, ": not an input: ", text);
    }
    // Lines may stand in any order, and steps of equal time keep the order in which they were
    // added: a press stays before its release even with a length of 0.
    std::stable_sort(steps.begin(), steps.end(),
                     [](const Step& a, const Step& b) { return a.time < b.time; });
}

void Play() {
    while (next < steps.size() && Time::HasCome(Time::Real() - waited, steps[next].time)) {
        const Step& step = steps[next];
        if (!step.scene.empty() && Scenes::ActiveName() != step.scene) {
            // Sets the script's clock back to the time of this step in each frame of waiting. If a
            // scene due at 9 comes at 12, about 3 seconds are taken off and a step at 10 is played
            // at about 13.
            waited = Time::Real() - step.time;
            return;
        }
        // Counted before the call, so IsPlaying is already false within the last step. `step`
        // refers into the list, so no step may add to it or clear it.
        ++next;
        step.act();
    }
}

bool IsPlaying() { return next < steps.size(); }

void Clear() {
    steps.clear();
    next = 0;
    waited = 0;
}

}   // namespace Input::Script
