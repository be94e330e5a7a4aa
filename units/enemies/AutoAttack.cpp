#include "units/enemies/AutoAttack.h"

#include "core/time/TimeManager.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"
#include "units/selectors/UnitSelectTool.h"

REGISTER_COMPONENT(AutoAttack) {
    Field("damage", &AutoAttack::DamageDataSet);
    Field("rest", &AutoAttack::attackCheckDuration);
    Field("windUp", &AutoAttack::attackStartDuration);
    Field("range", &AutoAttack::attackDistanceRange);
    Field("angle", &AutoAttack::attackAngleRangle);
    Field("sound", &AutoAttack::attackAudio);
    Field("mark", &AutoAttack::mark);
}

void AutoAttack::OnCreate() { unit = Get<UnitBase>(); }

Ref<UnitBase> AutoAttack::CheckPlayerInAttackRange() const {
    Ref<UnitBase> player = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    return player && Distance(player->Position(), Position()) < attackDistanceRange ? player : nullptr;
}

void AutoAttack::OnUpdate() {
    bool mayAct = unit->IsAlive() && !unit->ForbidCastSkillState.IsActive();
    if (!mayAct) EndWindUp();
    if (isWindingUp) GoOnWindingUp();
    if (!Time::HasCome(rested, attackCheckDuration)) {
        rested += TimeManager::instance->GlobalTimeGroup().DeltaTime();
    } else if (mayAct && !isWindingUp && CheckPlayerInAttackRange()) {
        BeginWindUp();
    }
}

void AutoAttack::BeginWindUp() {
    if (Ref<Animator> animator = unit->Animator()) {
        animator->SetTrigger("Attack");
        animator->SetFloat(ATTACK_ANIMAITON_TYPE_KEY, static_cast<float>(Random::RangeTo(0, 2)));
    }
    unit->ForbidMoveOrderState.SetState(true);
    Sound::Post(attackAudio, object);
    if (mark) mark->SetActive(true);
    isWindingUp = true;
    rested = woundUp = 0;
}

void AutoAttack::GoOnWindingUp() {
    if (TimeManager::instance->GlobalTimeGroup().RealTimeScale() == 0) return;
    woundUp += Time::UnscaledDelta();
    if (!Time::HasCome(woundUp, attackStartDuration)) return;
    DoDamage();
    EndWindUp();
}

void AutoAttack::EndWindUp() {
    if (!std::exchange(isWindingUp, false)) return;
    if (unit) unit->ForbidMoveOrderState.SetState(false);
    if (mark) mark->SetActive(false);
}

void AutoAttack::DoDamage() {
    LimitUnitForceSet enemies(unit, LimitUnitForce::Enemy, true, false);
    Vec3 facing = object->LocalRotation() * Forward;
    for (const Ref<UnitBase>& target :
         UnitSelectTool::SelectAliveUnitInSphere(unit->Position(), attackDistanceRange, &enemies)) {
        if (Angle(facing, target->Position() - Position()) > attackAngleRangle / 2) continue;
        UnitDamageInfo info(unit->GetCriChance());
        DamageManager::DoDamage(info.SetBaseData(DamageDataSet).SetUnits(target, unit));
    }
}
