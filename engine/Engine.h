#pragma once

#include <cstdint>
#include <string>

struct EngineSettings {
    bool window = true;          // without one nothing is shown; pictures can still be taken
    bool draw = true;            // off for tests and measurements that need no picture
    double fixedFrameTime = 0;   // real seconds of every frame; 0 follows the clock
    uint64_t seed = 0;           // 0 takes one from the clock
    int width = 1280, height = 720;
    std::string title = "Untitled";   // of the window, and of the usual folder for saves
    std::string assetFolder = "assets";
    std::string inputScript;   // a file of timed inputs to be played
    // For saves and settings. Empty is the system's place for them; with a fixed frame time it is a new
    // folder that goes at the end.
    std::string userFolder;
};

// The frame loop.
namespace Engine {

// False when something is missing without which the game can't run; the log says what.
bool Start(const EngineSettings& settings);
// Draws once. A long frame is played in several beats, each with all hooks and its own share of the time.
void RunFrame();
constexpr int MostBeats = 4;   // in one frame
int BeatsToGo();               // until the picture, the present one included
// Whether the present beat is the one that the player sees, and can answer to.
inline bool IsShown() { return BeatsToGo() == 1; }
// Until Quit is called or the window closes.
void Run();
void Quit();
// Of the frames to come. Only where it has been fixed from the start.
void SetFixedFrameTime(double seconds);
bool IsQuitting();
void Stop();

const EngineSettings& Settings();
// Everything happens at fixed frames and may be repeated exactly.
bool IsRepeatable();

}   // namespace Engine
