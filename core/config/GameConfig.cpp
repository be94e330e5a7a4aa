#include "core/config/GameConfig.h"

std::string GameConfig::GetDevelopConfigValue(const std::string&, const std::string& fallback) { return fallback; }
