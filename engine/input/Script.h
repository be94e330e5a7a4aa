// Plays inputs from a file, one a line:
//
//     # seconds  what                       how long, how often
//     1          Move_Vertical 1            for 2.5
//     +0.5       Attack                     x4 every 0.3
//     6          key Left Shift             for 0.2
//     6.5        pad D-Pad Up
//     7          click 50% 20%
//     8          drag 200 300 600 300       for 0.5
//     8          touch 100 100              for 1
//     9          type Hello
//     +0         scene HomeScene
//
// Times are real seconds since the game's start, or with a + since the line before. Any action stands by
// its name, an axis with its value. Places are pixels from the lower left corner or parts of the screen;
// `touch` with two places is a finger that moves. `point X Y` moves the mouse, `right X Y` clicks its other
// button, `wheel N` turns it. `away` is a phone that rings. `scene` waits until the game is there; all later
// times are later by as much.
#pragma once

#include <string>

namespace Input::Script {

// A mistake gives a log line with its place; the other lines are played.
void Load(const std::string& path);
void Play();   // what is due in this frame
bool IsPlaying();
void Clear();

}   // namespace Input::Script
