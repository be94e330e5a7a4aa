#pragma once

#include "engine/Event.h"
#include "skills/SkillBase.h"

class BulletBase;

// The skills of a unit. Decides which of them may be cast, and which running one has to end for it.
class SkillManager : public Component {
public:
    Event<Ref<BulletBase>> OnBulletStartEvent;   // for each bullet of the unit
    Event<Ref<SkillBase>> OnStartSkillEffectEvent;
    Event<Ref<SkillBase>> OnSkillAdded;   // at run time, before it joins the list
    Event<Ref<SkillBase>> OnSkillRemoved;

    Ref<SceneObject> SkillContent;   // carries the skills added at run time; the own object unless set
    Ref<UnitBase> MasterUnit;
    bool IsSkillNoCD = false;   // for trying things out
    static constexpr float EarlyPress = 0.2f;   // real seconds for which a press waits for its skill

    // The player's, through which the slots on the screen cast.
    static inline Ref<SkillManager> CurrentActiveSkillMgrComponent;
    static void SetCurrentSkillManager(Ref<SkillManager> manager) {
        CurrentActiveSkillMgrComponent = manager;
    }

    // Both count once.
    void SetIn(Ref<UnitBase> unit);
    void InitSkills();   // takes the skills that stand below the object

    // In the order in which they joined.
    const std::vector<Ref<SkillBase>>& SkillList() const { return skills; }
    Ref<SkillBase> CurrentCastingSkill() const { return currentCastingSkill; }

    // --- A new skill may replace the one on its hot button. A second one of a class that allows only one is
    // destroyed at once: the result is absent.
    template <class T>
    Ref<T> AddSkill(bool removeSamePositionSkill) {
        return static_cast<T*>(AddSkill(Type::Of<T>(), removeSamePositionSkill).GetUntilFreed());
    }
    Ref<SkillBase> AddSkill(const Type& skillType, bool removeSamePositionSkill);
    // A fresh one of the same class.
    Ref<SkillBase> AddSameSkill(Ref<SkillBase> skill, bool removeSamePositionSkill);
    Ref<SkillBase> AddSameSkill(const Type& skillType, bool removeSamePositionSkill);
    void AddSkill(Ref<SkillBase> skill, bool removeSamePositionSkill);

    void RemoveSkill(Ref<SkillBase> skill);
    void RemoveSkill(const Type& type);   // the first one of that class or derived from it
    void RemoveAll();

    // --- The first match. A class doesn't match the name of its base.
    Ref<SkillBase> GetSkillWithSkillHotButton(SkillHotButton hotButton) const;
    template <class T>
    Ref<T> FindSkill() const {
        return static_cast<T*>(FindSkill(Type::Of<T>()).Get());
    }
    Ref<SkillBase> FindSkill(const Type& type) const;
    Ref<SkillBase> FindSkill(std::string_view typeShortName) const;   // for names out of data
    bool IsHoldTempRewardSkill() const;

    // --- Casting. Cooldown and mana are the caller's business (SkillBase::CheckAvailable).
    bool StartCastSkill(Ref<SkillBase> skill);   // whether it is now the one being cast
    bool IsCasting() const { return bool(currentCastingSkill); }
    void InterruptCurrentSkill();
    // Ends every run. For units that go back into their pool, whose routines stop without an end.
    void InterruptAllSkills();
    void RefreshAllSkill();

    // --- By skills and bullets
    void OnCastSkillEnd(Ref<SkillBase> castSkill);
    void OnBulletStart(Ref<BulletBase> bullet) { OnBulletStartEvent(bullet); }
    void OnStartSkillEffect(Ref<SkillBase> skill) { OnStartSkillEffectEvent(skill); }

    void OnUpdate() override;

private:
    bool MayCast(SkillBase& skill) const;
    void PollInput(SkillBase& skill);
    static bool IsWaiting(SkillBase& skill);

    bool hasInit = false;
    std::vector<Ref<SkillBase>> skills;
    Ref<SkillBase> currentCastingSkill;
};
