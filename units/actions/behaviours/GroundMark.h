#pragma once

#include "units/actions/behaviours/TempStateBehaviour.h"

class HitBoxMark;

// Warns of a blow of this state: on the ground that it will strike, and until then with the sound of the
// SoundSource beside the animator. Times are seconds of the state.
//
//     "Smash": { ..., "events": { "0.9": "OnSmash" },
//                "GroundMark": { "attack": "Smash", "blow": 0.9, "warning": 0.8 } }
class GroundMark : public UnitStateBehaviour {
public:
    std::string attack;     // the hit box
    float blow = 0.5f;      // when it falls
    float warning = 0.5f;   // for how long it shows before
    float stay = 0.15f;     // and after

    void OnEnter(const StateInfo& state) override { OnUpdate(state); }
    void OnUpdate(const StateInfo& state) override;
    void OnExit(const StateInfo&) override;

private:
    void StopSound();

    Ref<HitBoxMark> mark;
    int windUp = 0;   // a sound
};
