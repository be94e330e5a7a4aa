#pragma once

#include <string>

// Turns the tables of assets/commentary into sound events.
namespace CommentaryLines {

inline constexpr const char* EventPrefix = "Play_Commentary_";

// Afterwards the line "Attack" of the commentator with the suffix "EN" is the event "Play_Commentary_Attack_EN".
void Load(const std::string& suffix);

}   // namespace CommentaryLines
