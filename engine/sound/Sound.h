#pragma once

#include "engine/Ref.h"

#include <functional>
#include <string>
#include <vector>

class SceneObject;

// Sounds are events posted by name; what is heard then stands in assets/sounds. They last for their real
// time, also in a pause, and go on when their object is hidden, pooled or destroyed.
//
//     int murmur = Sound::Post("Play_Audience_Murmur_loop", object);
//     Sound::Stop(murmur, 250);
namespace Sound {

// Gives the playing's number. An empty name does nothing and gives 0, as does an unknown one after a log
// line. Without an object it is heard everywhere.
int Post(const std::string& event, Ref<SceneObject> object = nullptr);
// `onDuration` gets the length in milliseconds, at this frame's end if the sound still plays then.
int Post(const std::string& event, Ref<SceneObject> object, std::function<void(float)> onDuration);
bool IsPlaying(int playing);
// Harmless when it is over.
void Stop(int playing, float fadeMilliseconds = 0);
void Stop(const std::string& event, Ref<SceneObject> object, float fadeMilliseconds = 0);
void StopAll(float fadeMilliseconds = 0);
// Music that knows where its tune begins goes on from there, without losing its beat.
void SkipToTune();
// Of this playing alone, 0 to 1.
void SetLoudness(int playing, float loudness);

// Further events, from assets/sounds/banks. False and a log line when there are none of that name.
bool LoadBank(const std::string& name);
// Chooses among the sounds of events that depend on it: SetState("BGM", "BOSS3").
void SetState(const std::string& state, const std::string& value);
// The player's settings, 0 to 100. "Main" counts for all.
void SetVolume(const std::string& name, float value);
float Volume(const std::string& name);

// What was posted so far, in off-screen play.
struct Posted {
    double time;   // real seconds since the game's start
    std::string event;
    std::string object;   // its path
    int playing;
};
const std::vector<Posted>& PostedSounds();

}   // namespace Sound
