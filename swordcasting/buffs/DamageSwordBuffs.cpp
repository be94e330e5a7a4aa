/*
 * Decides when the attribute nodes of three sets count for the unit. One stays on throughout, one
 * follows the hit points and one is charged between attacks. The base class takes the node back at
 * removal, so End has only the listener and the animation to undo.
 */
#include "swordcasting/buffs/DamageSwordBuffs.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/effects/VisualEffect.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(SwordBuff302) {}
REGISTER_COMPONENT(SwordBuff306) {}
REGISTER_COMPONENT(SwordBuff309) {}

void SwordBuff302::Begin() {
    node->ExtraWeaknessDamageFactor = Share();
    SetNodeActive(true);
}

void SwordBuff302::OnPlayerEvent(PlayerEventType type) {
    constexpr float Flash = 0.2f;   // real seconds
    Ref<VisualEffect> look = visualEffect();
    if (type != PlayerEventType::AttackDamage || !look) return;
    look->SetBool("IsHit", true);
    // A second hit within 0.2 seconds prolongs the flash; the first one's timer would otherwise
    // end it early.
    Timers::Cancel(endOfFlash);
    endOfFlash = Timers::AfterReal(
        Flash, [look] { look->SetBool("IsHit", false); }, look);
}

void SwordBuff306::Begin() {
    node->ExtraDamageFactor = Share();
    Unit().UnitStatus().OnUnitStatusChanged.Add(this, &SwordBuff306::AddOrRemoveBuff);
}

void SwordBuff306::End() {
    Unit().UnitStatus().OnUnitStatusChanged.Remove(this, &SwordBuff306::AddOrRemoveBuff);
    if (visualEffect()) visualEffect()->SetBool("rampage", false);
}

void SwordBuff306::AddOrRemoveBuff(StatusChangeType change) {
    if (!Has(change, StatusChangeType::Hp)) return;
    // SetNodeActive ignores a repeated state, so this may run at each change of hit points.
    SetNodeActive(Unit().HpPercent() <= 0.5f);
    if (visualEffect()) visualEffect()->SetBool("rampage", isNodeActive);
}

void SwordBuff309::OnUpdate() {
    constexpr float ChargeTime = 5;
    if (!IsInForce() || isNodeActive) return;
    rest += GlobalDelta();
    if (Time::HasCome(rest, ChargeTime)) SetNodeActive(true);
}

void SwordBuff309::OnPlayerEvent(PlayerEventType type) {
    if (type != PlayerEventType::AttackEnd) return;
    SetNodeActive(false);
    // The next charge takes five full seconds from here, however long the last rest was.
    rest = 0;
    if (visualEffect()) EngineExtendAPI::ReActive(info.effect);
}
