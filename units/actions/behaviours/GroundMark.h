#pragma once

#include "engine/animation/ReadsState.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

class HitBoxMark;

// Warns of a blow of this state: on the ground that it will strike, and until then with the sound of the
// SoundSource beside the animator. The blow falls when a key event starts the hit box:
//
//     "Smash": { ..., "events": { "0.9": "ActiveAttackObj(Smash)" },
//                "GroundMark": { "attack": "Smash", "warning": 0.8 } }
//
// Of several marks of a hit box, each takes the next such event.
class GroundMark : public UnitStateBehaviour, public ReadsState {
public:
    std::string attack;     // the hit box
    std::string event;      // what starts it, unless that is ActiveAttackObj or KeyEvent_<attack>
    float blow = -1;        // seconds of the state; only for what no key event starts
    float warning = 0.5f;   // for how long it shows before
    float stay = 0.15f;     // and after, or for as long as the hit box strikes

    std::string ReadState(const AnimatorState& state, const StateBehaviour* before) override;
    void OnEnter(const StateInfo& state) override { OnUpdate(state); }
    void OnUpdate(const StateInfo& state) override;
    void OnExit(const StateInfo&) override;

private:
    void StopSound();

    Ref<HitBoxMark> mark;
    bool isRed = false;
    int windUp = 0;   // a sound
};
