/*
 * Keeps the list of connected pads, which model is in use, and the strength of the two rumble
 * motors. Feed's calls change the list, and a pad's events switch the model in use. Rumble only
 * notes a level and its times; GamepadList::Update works out the present strength and hands it to
 * the devices, so it has to run each frame.
 */
#include "engine/input/Gamepads.h"

#include "engine/Math.h"
#include "engine/Time.h"
#include "engine/input/Elements.h"
#include "engine/input/Feed.h"
#include "engine/input/InputParts.h"

#include <algorithm>
#include <map>

namespace Input {

Event<const Gamepad&> GamepadConnected;

namespace {

// One motor of the pads, on real time.
struct Motor {
    float level = 0;
    double fadesFrom = 0;
    float fadeOut = 0;

    float Now() const {
        if (!Time::HasCome(Time::Real(), fadesFrom)) return level;
        if (fadeOut <= 0) return 0;
        // Fades in a straight line: level 0.8 with a fadeOut of 2 is at 0.4 one second after
        // fadesFrom.
        return level * (1 - Clamp01(static_cast<float>(Time::Real() - fadesFrom) / fadeOut));
    }
};

std::vector<Gamepad> connected;
// Runs parallel to connected: the same index means the same pad, so both have to be changed
// together.
std::vector<int> devices;                   // of the same pads
std::map<std::string, std::string> names;   // by hardware
std::string inUse;
Motor motors[2];
bool isRumbling = false;

}   // namespace

const std::vector<Gamepad>& Gamepads() { return connected; }
const std::string& HardwareInUse() { return inUse; }
// An unknown model gets an empty name and an entry in the map.
const std::string& NameOfHardware(const std::string& hardware) { return names[hardware]; }

void Feed::ConnectGamepad(int device, const std::string& name, const std::string& hardware) {
    // Buttons, name and list are ready before GamepadConnected is raised, so its handlers can
    // already use them.
    MeetPad(hardware);
    names[hardware] = name;
    if (connected.empty()) inUse = hardware;
    connected.push_back({name, hardware});
    devices.push_back(device);
    GamepadConnected(Gamepad{name, hardware});
}

void Feed::DisconnectGamepad(int device) {
    auto found = std::find(devices.begin(), devices.end(), device);
    if (found == devices.end()) return;
    // Before the erase below, which makes the iterator invalid.
    connected.erase(connected.begin() + (found - devices.begin()));
    devices.erase(found);
    // Elements don't tell one pad from another, so this also releases what is held on the pads
    // that remain.
    Elements::ReleaseAll(Controller::Gamepad);
    if (!connected.empty()) inUse = connected.front().hardware;
}

void Feed::UseGamepad(int device) {
    auto found = std::find(devices.begin(), devices.end(), device);
    if (found != devices.end()) inUse = connected[static_cast<size_t>(found - devices.begin())].hardware;
}

void Rumble(int motor, float level, float seconds, float fadeOut, bool stopOthers) {
    if (motor < 0 || motor > 1) return;
    if (stopOthers) motors[1 - motor] = {};
    // Replaces whatever this motor was doing. 0.5 seconds with a fadeOut of 0.25 end 0.75 seconds
    // from now.
    motors[motor] = {Clamp01(level), Time::Real() + seconds, fadeOut};
}

void StopRumble() { motors[0] = motors[1] = {}; }
float RumbleLevel(int motor) { return motor == 0 || motor == 1 ? motors[motor].Now() : 0; }

void GamepadList::Update() {
    float heavy = RumbleLevel(0), light = RumbleLevel(1);
    bool rumbles = heavy > 0 || light > 0;
    // One more call with zeros after the end stops the motors at once, instead of letting the last
    // call run out.
    if (rumbles || isRumbling) Devices::Rumble(heavy, light);
    isRumbling = rumbles;
}

void GamepadList::Clear() {
    connected.clear();
    devices.clear();
    names.clear();
    inUse.clear();
    StopRumble();
    GamepadConnected.Clear();
}

}   // namespace Input
