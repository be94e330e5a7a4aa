#pragma once

#include <string>

// The tables of the game, each read on first use and kept, and the develop file.
namespace GameConfig {

// An entry of develop.ini; `fallback` when it is missing.
std::string GetDevelopConfigValue(const std::string& key, const std::string& fallback = "");

}   // namespace GameConfig
