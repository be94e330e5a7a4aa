#pragma once

#include "engine/Event.h"
#include "engine/Routine.h"

// Videos that the player watches for a reward. Without a provider there are none, and the reward comes after
// a wait instead. A test plays the provider: it sets the state, how long a video takes and whether it is
// watched.
class RewardedVideos {
public:
    enum class State { NotLoaded = 0, Loading = 1, LoadingForLong = 2, Loaded = 3, NoProvider = 4 };

    double waitWithoutProvider = 15;   // real seconds
    double videoLength = 0;            // real seconds
    bool isWatchedToTheEnd = true;

    virtual ~RewardedVideos() = default;
    State CurrentState() const { return state; }
    // On the main thread, when the state is another one.
    Event<State> StateChanged;
    void SetState(State value);
    // None could be loaded.
    Event<> LoadFailed;
    void FailLoading();

    virtual void Load() {}
    // One answer for each showing: whether the reward is earned. Not when none is loaded or another is
    // running.
    virtual Task<bool> Show(int kind);

private:
    State state = State::NoProvider;
    bool isShowing = false;
};
