/*
 * Stands in for a video provider: SetState announces changes, and Show waits out a video, uses it
 * up and tells whether the reward is due.
 */
#include "engine/services/RewardedVideos.h"

void RewardedVideos::SetState(AdVideoLoadStatus value) {
    if (state == value) return;
    state = value;
    onCurrentVideoLoadStatusChanged(value);
}

void RewardedVideos::FailLoading() {
    SetState(AdVideoLoadStatus::NotLoad);
    LoadFailed();
}

Task<bool> RewardedVideos::Show(int) {
    // Also when the waiting routine is stopped.
    struct Showing {
        bool& flag;
        // Set before the constructor's body raises the flag, so a refused second showing doesn't
        // clear the flag of the first.
        bool isFirst = !flag;
        explicit Showing(bool& flag) : flag(flag) { flag = true; }
        ~Showing() {
            if (isFirst) flag = false;
        }
    } showing(isShowing);
    if (!showing.isFirst ||
        (state != AdVideoLoadStatus::HasLoaded && state != AdVideoLoadStatus::InvalidPositionId))
        co_return false;
    if (state == AdVideoLoadStatus::InvalidPositionId) {
        co_await RealSeconds(waitWithoutProvider);
        co_return true;
    }
    co_await RealSeconds(videoLength);
    // The video is used up: Show refuses until the state is set again.
    SetState(AdVideoLoadStatus::NotLoad);
    co_return isWatchedToTheEnd;
}
