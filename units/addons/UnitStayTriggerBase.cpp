#include "units/addons/UnitStayTriggerBase.h"

#include "core/util/EngineExtensions.h"
#include "player/PlayerManager.h"
#include "units/damage/CollisionCheckHelper.h"

#include <algorithm>

REGISTER_COMPONENT(UnitStayTriggerBase) { Field("time", &UnitStayTriggerBase::TriggerEventOnTime); }
REGISTER_COMPONENT(UnitStayEasterEggFishTrigger) {}
REGISTER_COMPONENT(UnitStayTriggerHugAudienceUnit) {}
REGISTER_COMPONENT(UnitStayTriggerPlayerStandOnBossHead) {}

void UnitStayTriggerBase::OnCreate() {
    masterUnit = object->Root()->Get<UnitBase>();
    ColliderList = object->GetAllBelow<CollisionCheckHelper>(Which::All);
    for (const Ref<CollisionCheckHelper>& collider : ColliderList) {
        collider->OnTriggerStayEvent.Add(this, &UnitStayTriggerBase::OnStay);
        collider->OnTriggerExitEvent.Add(this, &UnitStayTriggerBase::OnLeave);
    }
}

bool UnitStayTriggerBase::UnitTriggerCondition(Ref<UnitBase> unit) {
    return unit->IsAlive() && masterUnit && masterUnit->IsEnemyToUnit(unit);
}

void UnitStayTriggerBase::OnTriggerAction(Ref<UnitBase> unit) {
    if (TriggerAction) TriggerAction(unit);
}

void UnitStayTriggerBase::OnStay(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other);
    if (!unit || !UnitTriggerCondition(unit)) return;
    std::erase_if(InRangeUnitList, [](const UnitStayInfo& info) { return !info.TriggerUnit; });
    auto known = std::ranges::find(InRangeUnitList, unit, &UnitStayInfo::TriggerUnit);
    if (known == InRangeUnitList.end()) {
        InRangeUnitList.push_back({unit, 0});
        return;
    }
    known->StayTime += Time::StepLength;
    if (Time::HasCome(known->StayTime, TriggerEventOnTime)) OnTriggerAction(unit);
}

void UnitStayTriggerBase::OnLeave(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other);
    if (!unit || !UnitTriggerCondition(unit)) return;
    auto known = std::ranges::find(InRangeUnitList, unit, &UnitStayInfo::TriggerUnit);
    if (known == InRangeUnitList.end()) return;
    InRangeUnitList.erase(known);
    OnExit(unit);
}

// --- Kinds that tell of the player

static void Tell(const Ref<UnitBase>& unit, PlayerEventType event) {
    if (unit->IsPlayerUnit()) PlayerManager::TriggerPlayerEvent(event);
}

bool UnitStayEasterEggFishTrigger::UnitTriggerCondition(Ref<UnitBase> unit) { return unit->IsAlive(); }
void UnitStayEasterEggFishTrigger::OnExit(Ref<UnitBase> unit) {
    Tell(unit, PlayerEventType::OutsideEasterEggFishPool);
}
void UnitStayEasterEggFishTrigger::OnTriggerAction(Ref<UnitBase> unit) {
    UnitStayTriggerBase::OnTriggerAction(unit);
    Tell(unit, PlayerEventType::InsideEasterEggFishPool);
}
void UnitStayTriggerHugAudienceUnit::OnTriggerAction(Ref<UnitBase> unit) {
    UnitStayTriggerBase::OnTriggerAction(unit);
    Tell(unit, PlayerEventType::HugWithAudience);
}
void UnitStayTriggerPlayerStandOnBossHead::OnTriggerAction(Ref<UnitBase> unit) {
    UnitStayTriggerBase::OnTriggerAction(unit);
    Tell(unit, PlayerEventType::StandOnBossHeadArea);
}
