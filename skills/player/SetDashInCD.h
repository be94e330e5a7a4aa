#pragma once

#include "units/actions/behaviours/TempStateBehaviour.h"

class SkillBase;

// Of the states out of which nobody may dash. The cooldown begins when they end.
class SetDashInCD : public UnitStateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
    void OnExit(const StateInfo&) override;

private:
    Ref<SkillBase> dash;
};
