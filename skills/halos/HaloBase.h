#pragma once

#include "engine/Component.h"
#include "units/selectors/LimitUnitForceSet.h"

class CollisionCheckHelper;
class SkillBase;

enum class HaloState { Running = 0, Pause = 1 };

// A sphere around a unit that keeps a short buff on the units inside by giving it again and again. Whoever
// leaves, and everybody while the owner is dead, keeps it until it runs out.
class HaloBase : public Component {
public:
    static constexpr float UpdateInterval = 0.3f;   // scaled seconds

    Ref<SceneObject> look;   // one unit wide; may be missing
    HaloState State = HaloState::Running;
    LimitUnitForceSet HaloLimits;

    HaloBase& SetRange(float radius);
    HaloBase& SetBuffType(std::string buffTypeName);
    HaloBase& SetLimitCondition(const LimitUnitForceSet& limit);
    void SetIn(Ref<SkillBase> skill);   // starts it
    bool HasSet() const { return bool(masterSkill); }
    void Remove() { object->Destroy(); }

    virtual bool UnitTriggerCondition(Ref<UnitBase> unit);
    virtual void EffectUnit(Ref<UnitBase> unit);
    virtual void DeEffectUnit(Ref<UnitBase> unit) { std::erase(effectedUnits, unit); }
    virtual void Reset() { effectedUnits.clear(); }
    virtual void Pause();
    virtual void Resume();
    virtual void UpdateBuffToUnit();

    void OnCreate() override;

private:
    void OnEnter(Ref<Collider> own, Ref<Collider> other);
    void OnExit(Ref<Collider> own, Ref<Collider> other);
    void SetState(HaloState state);

    Ref<SkillBase> masterSkill;
    Ref<CollisionCheckHelper> selector;
    std::vector<Ref<UnitBase>> effectedUnits;
    std::string buffName;
    const Type* buffType = nullptr;
};
