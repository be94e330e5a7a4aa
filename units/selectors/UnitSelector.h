#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "units/selectors/LimitUnitForceSet.h"

#include <map>
#include <vector>

class Collider;
class CollisionCheckHelper;
class UnitBase;

// A unit in range and the point at which it came in.
struct UnitInRange {
    Ref<UnitBase> unit;
    Vec3 hitPoint{0};
};

// Where a skill or boss puts a selector that it makes, on its parent.
struct UnitSelectorRangeData {
    Vec3 Position{0};
    Vec3 Rotation{0};   // degrees
    Vec3 Scale{1};
};

// Reports the units that touch its trigger colliders for as long as a run lasts. It stands on an object of
// its own below the attacker, which is off between the runs.
//
// Hit boxes keep a constant one for all their blows. Skills make one from a template: it runs once and then
// destroys itself. All its seconds are those of the master's time group.
class UnitSelector : public Component {
public:
    std::vector<Ref<CollisionCheckHelper>> extraColliderList;   // further relays, elsewhere
    LimitUnitForceSet SelectorLimit;
    bool IsConstSelector = false;
    float StartSelectDelayTime = 0;
    float SelectLastTime = 0;
    float SelectInterval = 0;   // above 0: reports all in range again and again

    Ref<UnitBase> MasterUnit;                              // nothing is reported without one
    std::vector<Ref<UnitBase>> SelectedUnitList;           // in this run
    std::vector<UnitInRange> inRangeUnitList;              // in the order in which they came
    std::vector<Ref<CollisionCheckHelper>> ColliderList;   // the extra ones and those below the object

    Event<Ref<UnitBase>, Vec3> OnUnitEnter;
    Event<Ref<UnitBase>, Vec3> OnUnitFirstBeSelected;   // in this run
    Event<Ref<UnitBase>> OnUnitExit;
    Event<const std::vector<UnitInRange>&> OnIntervalSelectUnit;
    Event<Ref<UnitSelector>> OnSelectorStartCallBack, OnSelectorEndCallBack;

    UnitSelector& SetMastUnit(Ref<UnitBase> unit, bool attachToSkillContent = false);
    UnitSelector& SetLimitCondition(const LimitUnitForceSet& limit);
    UnitSelector& LoadData(const UnitSelectorRangeData& data);
    void StartRun();
    void ForceEndSelector();

    bool IsSelecting() const { return object->IsActiveInHierarchy(); }
    bool IsIntervalSelector() const { return SelectInterval > 0; }
    bool HasSet() const { return bool(MasterUnit); }

    virtual void OnInit() {}
    virtual bool UnitTriggerCondition(Ref<UnitBase> unit);
    virtual void UnitEnterRange(Ref<UnitBase> unit, const Vec3& hitPoint);
    virtual void UnitExitRange(Ref<UnitBase> unit);
    virtual void ResetSelf();
    virtual void SelectorStart();
    virtual void SelectorEnd();

    void OnCreate() override;
    void OnDisable() override;

private:
    Routine Run();
    void OnColliderEnter(Ref<Collider> own, Ref<Collider> other);
    void OnColliderExit(Ref<Collider> own, Ref<Collider> other);
    void SwitchExtraColliders(bool on);
    bool IsInRange(Ref<UnitBase> unit) const;

    RoutineHandle run;
    bool hasBegun = false;
    bool isResetting = false;
};

// Their shape is that of their colliders.
class UnitSelectorBox : public UnitSelector {};
class UnitSelectorSphere : public UnitSelector {};
