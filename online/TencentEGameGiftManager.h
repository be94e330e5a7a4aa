#pragma once

#include "engine/ResetAtStop.h"

#include <string>

// The live stream whose viewers send gifts to the fight.
class TencentEGameGiftManager {
public:
    static inline std::string anchorId;   // of the streamer; empty while none is bound
    static inline const ResetAtStop reset{anchorId};
};
