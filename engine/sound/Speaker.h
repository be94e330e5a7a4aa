#pragma once

#include "engine/sound/Synth.h"

#include <memory>
#include <string>

// The sound device, or a file in its place. Without either everything can be called just the same, and
// nothing is heard.
namespace Speaker {

void Open();
// What would be heard goes into a WAV file. False when it can't be written.
bool Record(const std::string& path);
bool IsOpen();
void Close();
// The recording gets that much longer; a device keeps its own time.
void Advance(double seconds);

// Gives the playing's number, or 0 when too many sound already. It begins `from` seconds into the samples.
int Play(std::shared_ptr<const Samples> samples, bool loop, float left, float right, double from);
void SetLoudness(int playing, float left, float right);   // 1 is that of the samples
void SetPaused(int playing, bool paused);
void Stop(int playing);

}   // namespace Speaker
