#pragma once

#include "engine/sound/Synth.h"

// The sound device. Without one everything can be called just the same, and nothing is heard.
namespace Speaker {

void Open();
bool IsOpen();
void Close();

// Gives a channel, or -1 when too many sound already. The samples have to stay until the channel is free.
int Play(const Samples& samples, bool loop, float left, float right);
void SetLoudness(int channel, float left, float right);   // 0 to 1 on each side
void SetPaused(int channel, bool paused);
void Stop(int channel);

}   // namespace Speaker
