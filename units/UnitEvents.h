// The seven moments in which a unit tells others that it is struck, hurt or killed.
//
// Whoever listens implements some of these interfaces and is filed with UnitBase::AddUnitEventListener;
// components on the unit's own object are filed by themselves. Those with ForceTrigger come first and always
// run. The others run by falling priority until one of them interrupts.
#pragma once

#include "engine/Ref.h"

#include <array>
#include <vector>

struct UnitDamageInfo;

struct UnitEventReturnInfo {
    bool IsInterruptNext = false;   // the listeners behind it are not asked
};

// Anything that can be referred to may listen: components, skills, buffs.
using IUnitEventBaseListener = Referable;

// Before invincibility and the like decide whether the hit lands.
class IUnitEventOnBeingHit {
public:
    int OnBeingHitPriority = 0;
    bool OnBeingHitForceTrigger = false;
    virtual UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo& info) = 0;
    virtual ~IUnitEventOnBeingHit() = default;
};

class IUnitEventOnHit {
public:
    int OnHitPriority = 0;
    bool OnHitForceTrigger = false;
    virtual UnitEventReturnInfo OnUnitHit(const UnitDamageInfo& info) = 0;
    virtual ~IUnitEventOnHit() = default;
};

// Before invincibility and the like decide whether the damage is taken.
class IUnitEventOnBeingDamage {
public:
    int OnBeingDamagePriority = 0;
    bool OnBeingDamageForceTrigger = false;
    virtual UnitEventReturnInfo OnUnitBeingDamage(const UnitDamageInfo& info) = 0;
    virtual ~IUnitEventOnBeingDamage() = default;
};

class IUnitEventOnDamage {
public:
    int OnDamagePriority = 0;
    bool OnDamageForceTrigger = false;
    virtual UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& info) = 0;
    virtual ~IUnitEventOnDamage() = default;
};

class IUnitEventOnBeingDead {
public:
    int OnBeingDeadPriority = 0;
    bool OnBeingDeadForceTrigger = false;
    virtual UnitEventReturnInfo OnUnitBeingDead() = 0;
    virtual ~IUnitEventOnBeingDead() = default;
};

class IUnitEventOnDead {
public:
    int OnDeadPriority = 0;
    bool OnDeadForceTrigger = false;
    virtual UnitEventReturnInfo OnUnitDead() = 0;
    virtual ~IUnitEventOnDead() = default;
};

// When the time that the death takes is over.
class IUnitEventOnDeadOver {
public:
    int OnDeadOverPriority = 0;
    bool OnDeadOverForceTrigger = false;
    virtual UnitEventReturnInfo OnUnitDeadOver() = 0;
    virtual ~IUnitEventOnDeadOver() = default;
};

// Hears everything and says nothing, unless overridden: skills and buffs.
class IUnitSkillListener : public IUnitEventOnBeingHit,
                           public IUnitEventOnHit,
                           public IUnitEventOnBeingDamage,
                           public IUnitEventOnDamage,
                           public IUnitEventOnBeingDead,
                           public IUnitEventOnDead,
                           public IUnitEventOnDeadOver {
public:
    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo&) override { return {}; }
    UnitEventReturnInfo OnUnitHit(const UnitDamageInfo&) override { return {}; }
    UnitEventReturnInfo OnUnitBeingDamage(const UnitDamageInfo&) override { return {}; }
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo&) override { return {}; }
    UnitEventReturnInfo OnUnitBeingDead() override { return {}; }
    UnitEventReturnInfo OnUnitDead() override { return {}; }
    UnitEventReturnInfo OnUnitDeadOver() override { return {}; }
};

enum class UnitEventKind { BeingHit, Hit, BeingDamage, Damage, BeingDead, Dead, DeadOver };

namespace UnitEventConfig {

inline constexpr std::array AllUnitEventInterface{
    UnitEventKind::BeingHit,  UnitEventKind::Hit,  UnitEventKind::BeingDamage, UnitEventKind::Damage,
    UnitEventKind::BeingDead, UnitEventKind::Dead, UnitEventKind::DeadOver};
bool Contains(const IUnitEventBaseListener* listener, UnitEventKind kind);
// What the listener hears, in the order of the enumeration.
std::vector<UnitEventKind> GetTypeFromListener(const IUnitEventBaseListener* listener);

}   // namespace UnitEventConfig
