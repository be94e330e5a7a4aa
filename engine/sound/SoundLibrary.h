#pragma once

#include "engine/sound/Synth.h"

#include <memory>

// Makes sounds when they are first wanted, in the background, and keeps them.
namespace SoundLibrary {

// Seconds, known at once.
double Length(const SoundEvent& event, int variant);
// None until it is ready.
std::shared_ptr<const Samples> Find(const SoundEvent& event, int variant);
void Clear();

}   // namespace SoundLibrary
