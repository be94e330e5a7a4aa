#pragma once

#include "engine/Convert.h"
#include "engine/Routine.h"
#include "engine/Value.h"

#include <string>

// The files of a save slot that hold JSON, enciphered with the save key of the build.
namespace SaveFile {

// Of a flawed one something could be read, but not all.
enum class State { Missing, Whole, Flawed, Broken };

// Also takes plain JSON. Broken is what is there and can't be read; whoever finds it so leaves it as it is.
State Read(const std::string& path, Value& document);

// The same into a registered record; what does not fit keeps the value that it has.
template <class Record>
State ReadRecord(const std::string& path, Record& record) {
    Value document;
    State state = Read(path, document);
    if (state != State::Whole) return state;
    Reader reader{.source = path, .stored = true};
    if (!Converter<Record>::Read(document, record, reader)) return State::Broken;
    return reader.mistakes == 0 ? State::Whole : State::Flawed;
}

// Files::KeepAside, and tells the player.
bool KeepAside(const std::string& path);

// The files of one save, for Commit: JSON, enciphered unless it is told otherwise.
void Add(const std::string& path, const std::string& json, bool isEnciphered = true);
// Replaces all that were added as if in one step: whatever happens meanwhile, the old ones are there whole or the new
// ones. The disk takes longer than a frame may, so another thread waits for it, one save after the other.
void Commit();
// Once all is on the disk; false when something could not be written.
Task<bool> Written();
// Waits for that at once, before files are looked at by other means. So does the end of the program.
void Finish();

}   // namespace SaveFile
