#pragma once

#include "engine/animation/StateBehaviour.h"

class E1BossCore;

// When it has got up, the fencer can be sent flying again.
class BossEGetUpBehaviour : public StateBehaviour {
public:
    void OnExit(const StateInfo&) override;

private:
    Ref<E1BossCore> m_E1Boss;
};

// The fencer dashes backwards at its target for as long as the state lasts.
class BossEReverseDashStabBehaviour : public StateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;
};
