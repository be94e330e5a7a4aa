#include "units/actions/behaviours/UnitBehaviours.h"

#include "engine/Log.h"
#include "engine/physics/Body.h"
#include "skills/buffs/AttributeBuffs.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_FlashAttackTiming.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_RECORD(InvincibleBehaviour) {}
REGISTER_RECORD(GhostBehaviour) {}
REGISTER_RECORD(LimitMoveBehaviour) { Field("turn", &LimitMoveBehaviour::LimitTurn); }
REGISTER_RECORD(ForbidAllActionBehaviour) {}
REGISTER_RECORD(ForceStayAir) {}
REGISTER_RECORD(ExtraHitDefendBehaviour) { Field("count", &ExtraHitDefendBehaviour::ExtraHitDefendCount); }
REGISTER_RECORD(TempBuffBehaviour) {
    Field("buff", &TempBuffBehaviour::BuffTypeName);
    Field("time", &TempBuffBehaviour::TempBuffLastTime);
}
REGISTER_RECORD(SetBoolBehaviour) {
    Field("name", &SetBoolBehaviour::BoolName);
    Field("value", &SetBoolBehaviour::SetTrueOnAffect);
}
REGISTER_RECORD(AirActionState) {}
REGISTER_RECORD(SimpleStateEventToActionMgr) {}
REGISTER_RECORD(FlashAttackState) {}

void InvincibleBehaviour::Switch(UnitBase& unit, bool on) { unit.InvincibleState.SetState(on); }
void GhostBehaviour::Switch(UnitBase& unit, bool on) { unit.GhostState.SetState(on); }
void ForbidAllActionBehaviour::Switch(UnitBase& unit, bool on) { unit.ForbidUnitAllActionState(on); }

void LimitMoveBehaviour::Switch(UnitBase& unit, bool on) {
    unit.ForbidMoveOrderState.SetState(on);
    if (!LimitTurn) return;
    unit.ForbidTurnOrderState.SetState(on);
    if (unit.IsPlayerUnit()) unit.ForbidPlayerTurnOrder.SetState(on);
}

void ForceStayAir::Switch(UnitBase& unit, bool on) {
    if (Ref<Body> body = unit.Rigidbody()) body->useGravity = !on;
}

void ExtraHitDefendBehaviour::OnAffect(const StateInfo&) {
    Ref<UnitBase> unit = Master();
    if (!unit) return;
    Ref<Buff_AddHitDefend> added = unit->BuffManager()->AddBuff<Buff_AddHitDefend>(false);
    buff = added;
    if (!added) return;   // refused
    added->ChangeCount = ExtraHitDefendCount;
    added->ActiveBuff();
}

void ExtraHitDefendBehaviour::OnRelease(const StateInfo&) {
    if (buff) buff->Remove();
}

void TempBuffBehaviour::OnAffect(const StateInfo&) {
    Ref<UnitBase> unit = Master();
    if (!unit) return;
    const Type* type = Type::Find(BuffTypeName);
    if (!type || !type->Is<BuffBase>()) {
        Log::ErrorOnce("there is no buff '" + BuffTypeName + "'");
        return;
    }
    float seconds = TempBuffLastTime.GetValue(unit);
    if (!TempBuffLastTime.ConditionSkillShortTypeName.empty()) {
        Ref<BuffBase> held = unit->BuffManager()->FindBuff(*type);
        if (seconds <= 0 || (held && (held->LastTime <= 0 || held->GetRemainTime() > seconds))) return;
    }
    Ref<BuffBase> buff = unit->BuffManager()->AddBuff(type, false);
    if (!buff) return;   // refused
    buff->ChangeLastTime(seconds, true);
    buff->ActiveBuff();
}

void SimpleStateEventToActionMgr::OnAffect(const StateInfo& state) {
    if (auto manager = ActionManager()) manager->OnAnimationEventAffect(state.hash);
}

void SimpleStateEventToActionMgr::OnRelease(const StateInfo& state) {
    if (auto manager = ActionManager()) manager->OnAnimationEventRelease(state.hash);
}

void FlashAttackState::OnEnter(const StateInfo&) {
    if (Ref<UnitBase> unit = Master()) unit->BuffManager()->RemoveBuff<Buff_FlashAttackTiming>();
}
