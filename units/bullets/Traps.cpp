/*
 * Keeps traps in place and lets units and obstacles pass without ending them; the net ends itself
 * once it has slowed a unit.
 */
#include "units/bullets/Traps.h"

#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(TrapBase) {}
REGISTER_COMPONENT(BulletTrap_SpiderNet) {}

void TrapBase::Init() {
    // Set before the base Init, so that it already finds both flags on.
    PassObstacle = PassUnit = true;
    BulletBase::Init();
}

void BulletTrap_SpiderNet::OnHitUnit(Ref<UnitBase> hitUnit) {
    TrapBase::OnHitUnit(hitUnit);
    DoBuffToTarget(hitUnit);
}

void BulletTrap_SpiderNet::DoBuffToTarget(Ref<UnitBase> target) {
    constexpr float SlowFor = 5;
    target->BuffManager()->AddBuff<Buff_SlowMove>(true)->ChangeLastTime(SlowFor, true);
    SetDead(false);
}
