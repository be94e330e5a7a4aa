#pragma once

#include "engine/Log.h"

namespace DebugHelper {

// Tells of what should never be, and goes on.
inline void Assert(bool condition, const std::string& message) {
    if (!condition) Log::Write(Log::Kind::Assert, message);
}

}   // namespace DebugHelper
