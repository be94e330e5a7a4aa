// Where all input comes in: the devices, scripts and tests play the part of the player's hands here. All
// of it takes effect at the next frame's start.
#pragma once

#include "engine/Math.h"
#include "engine/input/Keys.h"

#include <cstdint>
#include <string>
#include <string_view>

// Actions themselves are fed through Input::SetVirtualButton and SetVirtualAxis.
namespace Input::Feed {

void Press(const Element& element);
void Release(const Element& element);
void Tilt(const Element& axis, float value);

// Pixels from the lower left corner.
void MoveMouse(const Vec2& position);
void TurnWheel(const Vec2& notches);
// Puts a finger down or moves it. The number is the device's own.
void Touch(int64_t finger, const Vec2& position);
void LiftFinger(int64_t finger);

void Type(std::string_view text);

void ConnectGamepad(int device, const std::string& name, const std::string& hardware);
void DisconnectGamepad(int device);
// Before what a pad does: its buttons count as those of the pad in use.
void UseGamepad(int device);

// Lets go of everything that is held.
void LoseFocus();

}   // namespace Input::Feed
