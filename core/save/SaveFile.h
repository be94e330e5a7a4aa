#pragma once

#include "engine/Routine.h"
#include "engine/Value.h"

#include <string>

// The files of a save slot that hold JSON, enciphered with the save key of the build.
namespace SaveFile {

enum class State { Missing, Whole, Broken };

// Also takes plain JSON. Broken is what is there and can't be read; whoever finds it so leaves it as it is.
State Read(const std::string& path, Value& document);

// Replaces the file in one step: whatever happens meanwhile, the old or the new one is there whole. The disk
// takes longer than a frame may, so another thread waits for it, one file after the other.
void Write(const std::string& path, const std::string& json);
// Once all is on the disk; false when something could not be written.
Task<bool> Written();
// Waits for that at once, before files are looked at by other means. So does the end of the program.
void Finish();

}   // namespace SaveFile
