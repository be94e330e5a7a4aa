#pragma once

#include "engine/animation/StateBehaviour.h"

#include <string>
#include <vector>

// Plays a sound when its state begins, or at moments of each pass, which are parts of its length.
//
//     "Walk": { ..., "PlaySound": { "sound": "Play_Boss_Step", "at": [0.2, 0.7] } }
class PlaySound : public StateBehaviour {
public:
    std::string audioID;
    bool stopWhenExit = false;
    std::vector<float> at;   // rising

    void OnEnter(const StateInfo& state) override;
    void OnUpdate(const StateInfo& state) override;
    void OnExit(const StateInfo& state) override;

private:
    void Post();

    int m_PlayingId = 0;
    size_t next = 0;   // of the moments of all passes
};
