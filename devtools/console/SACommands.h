#pragma once

#include "engine/ResetAtStop.h"

class CheatCommandsRepository;

// The cheats of the console, and what they have switched in this scene.
class SACommands {
public:
    static inline bool m_IsBossAIActive = true;
    static inline bool m_IsPlayerInvincible = false;
    static inline bool m_UnlockAllShopItems = false;
    static inline const ResetAtStop reset{m_IsBossAIActive, m_IsPlayerInvincible, m_UnlockAllShopItems};

    static void RegisterIn(CheatCommandsRepository& all);
    static void ResetParams() {
        m_IsBossAIActive = true;
        m_IsPlayerInvincible = false;
        m_UnlockAllShopItems = false;
    }
};
