#pragma once

#include "engine/Event.h"
#include "units/UnitEnums.h"
#include "units/UnitEvents.h"

class BuffMgrComponent;
class EffectBase;
class GhostEffectGenerator;
class PlayerUnit;
class UnitBase;

// When a buff is added to a unit that has one of exactly its class.
enum class BuffReAttachType {
    ReAttach = 0,                 // the new one takes the place of the held one
    CompareTimeRefreshTime = 1,   // the held one stays and gets the time of the new one
};

// A state of one unit for a while. Added by its BuffMgrComponent:
//
//     auto slow = unit->BuffManager()->AddBuff<Buff_SlowMove>(false);
//     slow->ChangePercent = -0.5f;
//     slow->ChangeLastTime(3, true);
//     slow->ActiveBuff();
//
// A unit may refuse a buff; then the result is absent, though usable as above until the frame's end.
class BuffBase : public Component, public IUnitSkillListener {
public:
    BuffFactor BuffFactors = BuffFactor::None;   // a unit that blocks one of them refuses the buff
    std::string BuffName = "无名buff";
    BuffReAttachType ReAttachType = BuffReAttachType::ReAttach;
    float LastTime = 0;       // scaled seconds; 0 or less: for ever
    bool AutoAffect = true;   // otherwise the effect waits for ActiveBuff

    Event<Ref<BuffBase>> DoEffect, Removed;

    bool IsContainFactor(BuffFactor buffs) const { return Overlap(buffs, BuffFactors); }
    Ref<BuffMgrComponent> MasterMgr() const { return masterManager; }   // none: was never added
    float GetLastTime() const { return LastTime; }
    float GetRemainTime() const { return RemainTimer; }
    virtual void ChangeLastTime(float lastTime, bool resetTimer);
    void ActiveBuff();
    void Remove();   // once; then nothing happens
    void UpdateTime(float interval);

    // --- For derived classes, which call the base first. The effect may be applied several times; it is
    // undone once.
    virtual void OnAdd(Ref<BuffMgrComponent> manager);
    virtual void OnDoEffect();
    virtual void OnLast() {}   // every tick
    virtual void OnRemove();

protected:
    void Set(std::string name, BuffFactor factors, BuffReAttachType reAttachType, float lastTime);
    UnitBase& Unit() const;
    // An effect that follows the place until the buff ends. One at a time.
    void ShowEffect(const std::string& name, Ref<SceneObject> place);
    // Afterimages until the buff ends: some that ride along, and some that stay behind. Only the player has
    // any.
    void ShowGhosts(Ref<GhostEffectGenerator> PlayerUnit::*generator, bool staysBehind);

private:
    friend class BuffMgrComponent;
    Ref<BuffMgrComponent> masterManager;
    Ref<EffectBase> effect;
    Ref<GhostEffectGenerator> ghosts;
    float RemainTimer = 0;
    bool isRemoved = false;
};
