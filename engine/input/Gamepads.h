#pragma once

#include "engine/Event.h"

#include <string>
#include <vector>

namespace Input {

struct Gamepad {
    std::string name;
    std::string hardware;   // the same for all pads of one model: 32 hex digits as 8-4-4-4-12
};
const std::vector<Gamepad>& Gamepads();
extern Event<const Gamepad&> GamepadConnected;
// The pad that was used last.
const std::string& HardwareInUse();
const std::string& NameOfHardware(const std::string& hardware);
// Gives a model its default buttons when it is seen for the first time.
void MeetPad(const std::string& hardware);

// Motor 0 is the heavy one, 1 the light one. A level from 0 to 1 for real seconds, which then fades out.
void Rumble(int motor, float level, float seconds, float fadeOut = 0, bool stopOthers = false);
void StopRumble();
float RumbleLevel(int motor);   // now

}   // namespace Input
