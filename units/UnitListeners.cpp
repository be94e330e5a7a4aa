// How a unit tells its listeners that it is struck, hurt or killed.
#include "units/UnitBase.h"

#include "engine/runtime/Guard.h"

#include <algorithm>

void UnitBase::AddUnitEventListener(Ref<IUnitEventBaseListener> listener) {
    if (!listener || UnitEventListenerDict.empty()) return;
    for (UnitEventKind kind : UnitEventConfig::GetTypeFromListener(listener.Get())) {
        UnitEventListenerDict[static_cast<size_t>(kind)].push_back(listener);
    }
}

void UnitBase::RemoveUnitEventListener(Ref<IUnitEventBaseListener> listener) {
    for (auto& listeners : UnitEventListenerDict) {
        auto first = std::ranges::find(listeners, listener);
        if (first != listeners.end()) listeners.erase(first);
    }
}

template <class Listener, class Question>
void UnitBase::Dispatch(UnitEventKind kind, int Listener::*priority, bool Listener::*forceTrigger,
                        Question call) {
    if (UnitEventListenerDict.empty()) return;
    auto& listeners = UnitEventListenerDict[static_cast<size_t>(kind)];
    std::erase_if(listeners, [](const auto& listener) { return !listener; });
    if (listeners.empty()) return;

    // Both groups stand before anyone is called: who comes or goes meanwhile counts from the next event on.
    std::vector<Ref<Listener>> forced, normal;
    for (const auto& listener : listeners) {
        auto* heard = dynamic_cast<Listener*>(listener.Get());
        (heard->*forceTrigger ? forced : normal).push_back(heard);
    }
    auto byPriority = [&](const Ref<Listener>& a, const Ref<Listener>& b) {
        return (*a).*priority > (*b).*priority;
    };
    auto ask = [&](const Ref<Listener>& listener) {
        UnitEventReturnInfo answer;
        if (listener) Guard::Run("a listener of a unit", [&] { answer = call(*listener); });
        return answer;
    };
    std::ranges::stable_sort(forced, byPriority);
    for (const Ref<Listener>& listener : forced) ask(listener);
    std::erase_if(normal, [](const Ref<Listener>& listener) { return !listener; });
    std::ranges::stable_sort(normal, byPriority);
    for (const Ref<Listener>& listener : normal) {
        if (ask(listener).IsInterruptNext) return;
    }
}

void UnitBase::TriggerOnBeingHit(const UnitDamageInfo& info) {
    Dispatch(UnitEventKind::BeingHit, &IUnitEventOnBeingHit::OnBeingHitPriority,
             &IUnitEventOnBeingHit::OnBeingHitForceTrigger,
             [&](IUnitEventOnBeingHit& listener) { return listener.OnUnitBeingHit(info); });
}
void UnitBase::TriggerOnHit(const UnitDamageInfo& info) {
    Dispatch(UnitEventKind::Hit, &IUnitEventOnHit::OnHitPriority, &IUnitEventOnHit::OnHitForceTrigger,
             [&](IUnitEventOnHit& listener) { return listener.OnUnitHit(info); });
}
void UnitBase::TriggerOnBeingDamage(const UnitDamageInfo& info) {
    Dispatch(UnitEventKind::BeingDamage, &IUnitEventOnBeingDamage::OnBeingDamagePriority,
             &IUnitEventOnBeingDamage::OnBeingDamageForceTrigger,
             [&](IUnitEventOnBeingDamage& listener) { return listener.OnUnitBeingDamage(info); });
}
void UnitBase::TriggerOnDamage(const UnitDamageInfo& info) {
    Dispatch(UnitEventKind::Damage, &IUnitEventOnDamage::OnDamagePriority,
             &IUnitEventOnDamage::OnDamageForceTrigger,
             [&](IUnitEventOnDamage& listener) { return listener.OnUnitDamage(info); });
}
void UnitBase::TriggerOnBeingDeadEvent() {
    Dispatch(UnitEventKind::BeingDead, &IUnitEventOnBeingDead::OnBeingDeadPriority,
             &IUnitEventOnBeingDead::OnBeingDeadForceTrigger,
             [](IUnitEventOnBeingDead& listener) { return listener.OnUnitBeingDead(); });
}
void UnitBase::TriggerOnDeadEvent() {
    Dispatch(UnitEventKind::Dead, &IUnitEventOnDead::OnDeadPriority, &IUnitEventOnDead::OnDeadForceTrigger,
             [](IUnitEventOnDead& listener) { return listener.OnUnitDead(); });
}
void UnitBase::TriggerOnDeadOverEvent() {
    Dispatch(UnitEventKind::DeadOver, &IUnitEventOnDeadOver::OnDeadOverPriority,
             &IUnitEventOnDeadOver::OnDeadOverForceTrigger,
             [](IUnitEventOnDeadOver& listener) { return listener.OnUnitDeadOver(); });
}
