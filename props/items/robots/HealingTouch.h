#pragma once

#include "engine/Ref.h"

class Collider;

// The rule of all robots that heal: a tenth of the player's hit points for each half second that he stays in their
// trigger.
class HealingTouch {
public:
    void OnEnter(Ref<Collider> other);
    void OnStay(Ref<Collider> other);

private:
    float m_Timer = 0;
};
