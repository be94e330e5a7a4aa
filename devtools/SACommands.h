#pragma once

// What developers can switch while they try the game.
class SACommands {
public:
    static inline bool m_IsBossAIActive = true;
    static inline bool m_IsPlayerInvincible = false;
    static inline bool m_UnlockAllShopItems = false;

    static void ResetParams() {
        m_IsBossAIActive = true;
        m_IsPlayerInvincible = false;
        m_UnlockAllShopItems = false;
    }
};
