// What states do to their unit for a while.
#pragma once

#include "core/config/ConfigValues.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

class BuffBase;

class InvincibleBehaviour : public UnitSwitchBehaviour {
protected:
    void Switch(UnitBase& unit, bool on) override;
};

// Others walk through the unit.
class GhostBehaviour : public UnitSwitchBehaviour {
protected:
    void Switch(UnitBase& unit, bool on) override;
};

// The unit doesn't move by itself.
class LimitMoveBehaviour : public UnitSwitchBehaviour {
public:
    bool LimitTurn = true;   // nor does it turn

protected:
    void Switch(UnitBase& unit, bool on) override;
};

class ForbidAllActionBehaviour : public UnitSwitchBehaviour {
protected:
    void Switch(UnitBase& unit, bool on) override;
};

// Gravity doesn't pull it.
class ForceStayAir : public UnitSwitchBehaviour {
protected:
    void Switch(UnitBase& unit, bool on) override;
};

// More stagger points.
class ExtraHitDefendBehaviour : public TempStateBehaviour {
public:
    int ExtraHitDefendCount = 0;
    void OnAffect(const StateInfo&) override;
    void OnRelease(const StateInfo&) override;

private:
    Ref<BuffBase> buff;
};

// Adds a buff, which ends by itself. One whose time depends on a skill is a bonus: there is none for a time of
// 0, and it never cuts short a buff that the unit has from elsewhere.
class TempBuffBehaviour : public TempStateBehaviour {
public:
    std::string BuffTypeName;
    SkillConditionFloat TempBuffLastTime;   // seconds
    void OnAffect(const StateInfo&) override;
};

class SetBoolBehaviour : public TempStateBehaviour {
public:
    std::string BoolName;
    bool SetTrueOnAffect = true;
    void OnAffect(const StateInfo&) override { animator->SetBool(BoolName, SetTrueOnAffect); }
    void OnRelease(const StateInfo&) override { animator->SetBool(BoolName, !SetTrueOnAffect); }
};

class AirActionState : public TempStateBehaviour {
public:
    static constexpr const char* AirStateParameterName = "_inAirAction";
    void OnAffect(const StateInfo&) override { animator->SetBool(AirStateParameterName, true); }
    void OnRelease(const StateInfo&) override { animator->SetBool(AirStateParameterName, false); }
};

// Hands both moments on to the action manager.
class SimpleStateEventToActionMgr : public TempStateBehaviour {
public:
    void OnAffect(const StateInfo& state) override;
    void OnRelease(const StateInfo& state) override;
};

// The reward of a perfect dodge is used up.
class FlashAttackState : public UnitStateBehaviour {
public:
    void OnEnter(const StateInfo&) override;
};
