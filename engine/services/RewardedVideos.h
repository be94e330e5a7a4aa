#pragma once

#include "engine/Event.h"
#include "engine/Routine.h"

enum class AdVideoLoadStatus {
    NotLoad = 0,
    IsLoading = 1,
    IsLoadingAndWaitForReloadManully = 2,
    HasLoaded = 3,
    InvalidPositionId = 4,   // there is no provider
};

// Videos that the player watches for a reward. Without a provider there are none, and the reward comes after
// a wait instead. A test plays the provider: it sets the state, how long a video takes and whether it is
// watched.
class RewardedVideos {
public:
    double waitWithoutProvider = 15;   // real seconds
    double videoLength = 0;            // real seconds
    bool isWatchedToTheEnd = true;

    virtual ~RewardedVideos() = default;
    AdVideoLoadStatus GetCurrentVideoLoadStatus() const { return state; }
    // On the main thread, when the state is another one.
    Event<AdVideoLoadStatus> onCurrentVideoLoadStatusChanged;
    void SetState(AdVideoLoadStatus value);
    // None could be loaded.
    Event<> LoadFailed;
    void FailLoading();

    virtual void LoadNewVideoAd() {}
    // One answer for each showing: whether the reward is earned. Not when none is loaded or another is
    // running.
    virtual Task<bool> Show(int kind);

private:
    AdVideoLoadStatus state = AdVideoLoadStatus::InvalidPositionId;
    bool isShowing = false;
};
