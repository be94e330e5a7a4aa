#pragma once

#include "core/util/IDescriptor.h"
#include "engine/Event.h"
#include "skills/SkillTypes.h"
#include "units/UnitEvents.h"

#include <limits>

class SkillManager;
class UnitBase;

// Base of everything that a unit does beyond moving. A run has three phases; a phase without length is
// passed through at once, so that a skill may be over when StartSkill returns.
class SkillBase : public Component, public IDescriptor, public IUnitSkillListener {
public:
    enum class SkillRunningState { Ready = 0, Starting = 1, Affecting = 2, Endding = 3, End = 4 };

    // A phase of this length lasts until something ends it.
    static constexpr float Endless = std::numeric_limits<float>::max();

    SkillHotButton skillHotButton = SkillHotButton::None;
    std::string SkillName, SkillDesc;   // keys of texts
    std::string SkillIcon;
    SkillCastType CastType = SkillCastType::None;
    ::SkillType SkillType = ::SkillType::Active;
    bool IsTempRewardSkill = false;    // lent to the player for a while
    bool IsAutoPassiveSkill = false;   // starts by itself whenever it is ready, beside whatever is being cast
    float SkillCd = 0;                 // seconds, counted from the start of the effect
    int CostMana = 0;
    float SpellRange = 999999;
    SkillInterruptType InterruptType;
    SkillActiveConditionType ActiveConditionType;
    bool AllowNewSkillEndSelf = true;   // other skills may be cast during this one
    bool InRandomPool = false;
    bool LimitOne = true;           // a unit has at most one of exactly this class
    bool useUnscaledTime = false;   // the run counts real time instead of scaled time
    bool IsDefaultSkill = false;    // the unit gets it again when it is reset
    float SkillStartLastTime = 0, SkillAffectLastTime = 0, SkillEndLastTime = 0;   // the phases in seconds

    SkillRunningState State = SkillRunningState::Ready;
    float earlyPressLeft = 0;   // seconds for which the last press still waits
    bool HasAffected = false;   // the effect has begun in the present run

    Event<> OnSkillRefreshEvent;   // the cooldown is over
    Event<> OnSkillEndEvent;
    Event<> OnKeyPressedAction;

    // --- Belonging to a unit
    Ref<SkillBase> SetMasterMgr(Ref<SkillManager> manager);
    Ref<SkillManager> MasterSkillManager() const { return masterManager; }
    Ref<UnitBase> MasterUnit() const;
    virtual void OnInit();       // overrides call it first
    virtual void OnRemove() {}   // gives back what the skill has changed of its unit
    void Remove();
    void RemoveAction();   // for the manager
    void OnDestroy() override;

    // --- Casting. Others cast through the manager.
    int PlayerActionID();   // the input action of the hot button; negative: none
    static int GetActionIDWithHotButton(SkillHotButton hotButton);
    virtual void OnKeyPressed() { OnKeyPressedAction(); }   // whether or not it can be cast now
    // Whether a press that comes a moment too early waits for the skill. Those that tell why they refuse don't.
    virtual bool KeepsEarlyPress() const { return false; }
    virtual bool CheckAvailable();
    virtual bool CheckAutoStart();
    virtual void StartSkill();
    void ForceInterrupt();
    void SkipParperSkillState();   // ends the phase with the next step
    void SkipAffectSkillState();
    void TriggerSkillEndEvent() { OnSkillEndEvent(); }

    // What the next cast aims at, by CastType.
    void SetParameter(const Vec3& position);
    void SetParameter(Ref<UnitBase> target);
    void SetParameter();
    void ClearParameter();
    bool ParameterSelectOK() const { return isParameterSet; }

    // --- Cooldown
    // By the manager, with scaled seconds: counts down and starts what starts by itself.
    void UpdateCd(float deltaTime);
    bool IsReady() const;
    float RemainCd() const { return remainCd; }
    void RefreshSkillCd();
    void SetInCd() { remainCd = SkillCd; }
    void SetInCd(float cd) { remainCd = cd; }
    void ChangeCdByMultiply(float factor) { remainCd *= factor; }
    float GetRemainCdPercent() const;   // above 1 when set longer than SkillCd

    bool IsHiddenSkill() const { return skillHotButton == SkillHotButton::None; }
    std::string GetName() const override;
    std::string GetDescription() const override;

    // --- The run, for derived classes. Each hook may end or restart it.
    virtual void OnStarting() { HasAffected = false; }
    virtual void OnPrepareUpdate(float /*deltaTime*/, float /*timer*/) {}   // the time before this step
    virtual void OnStartEffect();   // the cooldown starts and the mana is paid
    virtual void OnAffectingUpdate(float /*deltaTime*/, float /*timer*/) {}   // the time with this step
    virtual void OnEndding() {}
    virtual void OnEndSkill();   // of every run, also one that was broken off
    virtual void OnStartingInterrupt() { OnEndSkill(); }
    virtual void OnAffectingInterrupt() { OnEndSkill(); }
    virtual void OnEnddingInterrupt() { OnEndSkill(); }
    virtual bool CheckStartAffectCondition() { return CheckAvailable(); }
    virtual bool CheckAffectingCondition();
    bool OnBeforeStartingEffect() { return CheckStartAffectCondition(); }

    UnitEventReturnInfo OnUnitDead() override;

protected:
    Vec3 skillTargetPosition{0};
    Ref<UnitBase> targetUnit;
    int actionID = -1;   // -1: not looked up yet

private:
    Routine SkillUpdate(int run);

    Ref<SkillManager> masterManager;
    bool isParameterSet = false;
    float remainCd = 0;
    float phaseTimer = 0;
    int currentRun = 0;   // goes up when a run starts and when it ends
};
