// What a unit does when it is struck, hurt and killed, and how it comes back.
#include "units/UnitBase.h"

#include "engine/Log.h"
#include "engine/animation/Animator.h"

void UnitBase::ReceiveDamage(const UnitDamageInfo& info, const std::function<void()>& callBack) {
    if (!IsAlive()) return;
    LastReceiveDamageInfo = info;
    TryHit(info);
    TryDamage(info);
    if (callBack) callBack();
}

void UnitBase::TryHit(const UnitDamageInfo& info) {
    if (OnBeingHit(info)) Hit(info);
}

void UnitBase::TryDamage(const UnitDamageInfo& info) {
    if (OnBeingDamaged(info)) Damaged(info);
}

bool UnitBase::OnBeingHit(const UnitDamageInfo& info) {
    TriggerOnBeingHit(info);
    if (InvincibleState.IsActive()) return false;
    if (!BlockNextHitState.IsActive()) return true;
    BlockNextHitState.SetState(false);
    return false;
}

void UnitBase::Hit(const UnitDamageInfo& info) {
    if (!IsAlive()) return;
    TriggerOnHit(info);
}

bool UnitBase::OnBeingDamaged(const UnitDamageInfo& info) {
    TriggerOnBeingDamage(info);
    if (InvincibleState.IsActive()) return false;
    if (!BlockNextDamageState.IsActive()) return true;
    BlockNextDamageState.SetState(false);
    Log::Info(object->Name(), " : Block Damage!");
    return false;
}

void UnitBase::Damaged(const UnitDamageInfo& info) {
    if (!IsAlive()) return;
    SetHpCurrent(HpCurrent() - info.Damage);
    TriggerOnDamage(info);
}

void UnitBase::TriggerDeathCheck() {
    if (!IsAlive()) Dead(LastReceiveDamageInfo.DamageSource);
}

void UnitBase::Dead(Ref<DamagebleGameObj>) {
    if (m_HasDead) return;
    m_HasDead = true;
    TriggerOnBeingDeadEvent();
    DeadAction();
    TriggerOnDeadEvent();
}

void UnitBase::KillSelf() {
    SelfKilled = true;
    Dead(nullptr);
}

void UnitBase::DeadAction() {
    SetHpCurrent(0);
    if (!WaitReBirthState.IsActive()) ContinueDeadAction(IsPlayerUnit());
}

void UnitBase::ContinueDeadAction(bool) { DeadOver(); }

void UnitBase::DeadOver() {
    TriggerOnDeadOverEvent();
    OnDeadOver(this);
}

void UnitBase::UseItemToRevive() {}

void UnitBase::ReBirthOnWaitBirth(float hpPercent) {
    if (!WaitReBirthState.IsActive() || IsAlive()) return;
    WaitReBirthState.SetState(false);
    Revive(hpPercent);
}

void UnitBase::Revive(float hpPercent) {
    if (!m_HasDead) return;
    m_HasDead = false;
    SetHpPercent(hpPercent);
    OnReBirthAction();
}
