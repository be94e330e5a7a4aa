#include "engine/services/RewardedVideos.h"

void RewardedVideos::SetState(State value) {
    if (state == value) return;
    state = value;
    StateChanged(value);
}

void RewardedVideos::FailLoading() {
    SetState(State::NotLoaded);
    LoadFailed();
}

Task<bool> RewardedVideos::Show(int) {
    // Also when the waiting routine is stopped.
    struct Showing {
        bool& flag;
        bool isFirst = !flag;
        explicit Showing(bool& flag) : flag(flag) { flag = true; }
        ~Showing() {
            if (isFirst) flag = false;
        }
    } showing(isShowing);
    if (!showing.isFirst || (state != State::Loaded && state != State::NoProvider)) co_return false;
    if (state == State::NoProvider) {
        co_await RealSeconds(waitWithoutProvider);
        co_return true;
    }
    co_await RealSeconds(videoLength);
    SetState(State::NotLoaded);
    co_return isWatchedToTheEnd;
}
