#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"

#include <deque>

enum class AdVideoType;

// Starts the publisher's adverts where the build has an id for them, and limits how many videos pay. Without an id the
// engine's stand-ins stay: no adverts, and a wait in place of a video.
class AdUnionQiroManager : public Component {
public:
    static constexpr int WATCH_TIME_RESET = 300;   // real seconds for which a video counts
    static constexpr size_t WATCH_COUNT_MAX = 8;

    // Tells the player why not.
    static bool MayPlayVideoAd(AdVideoType type);
    // Whether the reward is earned.
    static Task<bool> PlayVideoAd(AdVideoType type);
    static bool IsValidPositionId(const std::string& positionId);

    void OnStart() override;

private:
    static bool CheckVideoAvailable(AdVideoType type);
    static void UpdateVideoCooldown(AdVideoType type);

    static inline std::deque<int> m_WatchTimeQueue;   // when the limited videos ended
    static inline bool m_IsInWatchCoolDown = false;
    static inline const ResetAtStop reset{m_WatchTimeQueue, m_IsInWatchCoolDown};
};
