#include "units/hitboxes/HitBoxAddOns.h"

#include "arena/audience/AudienceManager.h"
#include "bosses/guns/GunBase.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(ExtraShootBullet) { Field("gun", &ExtraShootBullet::GunWithAtk); }
REGISTER_COMPONENT(ExtraDamToTargetPart) { Field("factor", &ExtraDamToTargetPart::ExtraDamFactor); }
REGISTER_COMPONENT(RenaForceCriticalDamageToTarget) {}
REGISTER_COMPONENT(DestroyTargetPart) {}
REGISTER_COMPONENT(FlashAttackHitBossReward) {}
REGISTER_COMPONENT(TriggerPlayerAttackEvent) {}
REGISTER_COMPONENT(AirAttack) {}

void ExtraShootBullet::ExtraProgressOnStart() {
    if (GunWithAtk) GunWithAtk->StartFire();
}

UnitDamageInfo ExtraDamToTargetPart::ExtraProgressDamageInfo(UnitDamageInfo info) {
    if (info.DamagedUnit->IsUnitPart()) {
        info.Damage = Truncate(static_cast<float>(info.Damage) * (1 + ExtraDamFactor));
    }
    return info;
}

UnitDamageInfo RenaForceCriticalDamageToTarget::ExtraProgressDamageInfo(UnitDamageInfo info) {
    Ref<UnitBase> attacker = info.DamageSource ? info.DamageSource->Get<UnitBase>() : nullptr;
    bool isPlayer = attacker && attacker->IsPlayerUnit();
    Ref<PlayerUnit> player = isPlayer ? PlayerUnit::Current() : nullptr;
    if (player && !player->renaList.empty()) info.IsCriDamage = Rena::IsForcedCritical();
    return info;
}

void HitBoxEndListener::OnStart() {
    hitBox = Get<AtkHelperObj>();
    if (hitBox) hitBox->OnAtkHelperObjSelectedEndEvent.Add(this, &HitBoxEndListener::OnAtkEnd);
}

void DestroyTargetPart::OnAtkEnd() {
    for (const Ref<UnitBase>& unit : hitBox->GetSelectorSelectedUnitList()) {
        if (!unit || !unit->IsUnitPart() || !unit->IsDestructible() || !unit->IsAlive()) continue;
        unit->SetDead();
        return;
    }
}

void FlashAttackHitBossReward::OnAtkEnd() {
    for (const Ref<UnitBase>& unit : hitBox->GetSelectorSelectedUnitList()) {
        if (!unit || !unit->IsBossUnit) continue;
        if (AudienceManager::instance) AudienceManager::instance->OnPlayerFlashAttackHitBoss();
        return;
    }
}

void TriggerPlayerAttackEvent::OnStart() {
    HitBoxEndListener::OnStart();
    if (hitBox) hitBox->OnAtkHelperObjDamageTargetEvent.Add(this, &TriggerPlayerAttackEvent::OnAtkDamaged);
}

void TriggerPlayerAttackEvent::OnAtkDamaged(Ref<UnitBase> target, Vec3) {
    PlayerManager::TriggerPlayerEvent(PlayerEventType::AttackDamage, target);
}

void TriggerPlayerAttackEvent::OnAtkEnd() { PlayerManager::TriggerPlayerEvent(PlayerEventType::AttackEnd); }
