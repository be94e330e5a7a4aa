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

// For a file that is going to be replaced although not all of it could be read: leaves a copy beside it, ending in
// ".damaged", and tells the player.
// False when there is no such copy.
bool KeepAside(const std::string& path);

// Replaces the file in one step: whatever happens meanwhile, the old or the new one is there whole. The disk
// takes longer than a frame may, so another thread waits for it, one file after the other.
void Write(const std::string& path, const std::string& json);
// Once all is on the disk; false when something could not be written.
Task<bool> Written();
// Waits for that at once, before files are looked at by other means. So does the end of the program.
void Finish();

}   // namespace SaveFile
