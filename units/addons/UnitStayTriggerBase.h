#pragma once

#include "engine/Component.h"

#include <functional>

class Collider;
class CollisionCheckHelper;
class UnitBase;

// Acts when a unit has stayed in an area for a while, and in every physics step from then on.
class UnitStayTriggerBase : public Component {
public:
    float TriggerEventOnTime = 0;   // seconds
    std::function<void(Ref<UnitBase>)> TriggerAction;

    struct UnitStayInfo {
        Ref<UnitBase> TriggerUnit;
        float StayTime = 0;
    };
    std::vector<UnitStayInfo> InRangeUnitList;

    virtual bool UnitTriggerCondition(Ref<UnitBase> unit);   // a living enemy
    virtual void OnExit(Ref<UnitBase>) {}
    virtual void OnTriggerAction(Ref<UnitBase> unit);

    void OnCreate() override;

protected:
    Ref<UnitBase> masterUnit;   // at the top of the object's tree

private:
    void OnStay(Ref<Collider> own, Ref<Collider> other);
    void OnLeave(Ref<Collider> own, Ref<Collider> other);

    std::vector<Ref<CollisionCheckHelper>> ColliderList;
};

// The fish pool, where any living unit counts.
class UnitStayEasterEggFishTrigger : public UnitStayTriggerBase {
public:
    bool UnitTriggerCondition(Ref<UnitBase> unit) override;
    void OnExit(Ref<UnitBase> unit) override;
    void OnTriggerAction(Ref<UnitBase> unit) override;
    void OnStart() override { TriggerEventOnTime = 0.2f; }
};

class UnitStayTriggerHugAudienceUnit : public UnitStayTriggerBase {
public:
    void OnTriggerAction(Ref<UnitBase> unit) override;
};

class UnitStayTriggerPlayerStandOnBossHead : public UnitStayTriggerBase {
public:
    void OnTriggerAction(Ref<UnitBase> unit) override;
    void OnStart() override { TriggerEventOnTime = 0.2f; }
};
