/*
 * Gives its unit an order at intervals: look for the nearest enemy, face it, then strike or shoot.
 */
#include "yard/YardStriker.h"

#include "bosses/guns/GunBase.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"
#include "units/selectors/UnitSelectTool.h"

REGISTER_COMPONENT(YardStriker) {
    Field("gun", &YardStriker::gun);
    Field("seekers", &YardStriker::seekers);
    Field("reach", &YardStriker::reach);
    Field("pause", &YardStriker::pause);
}

void YardStriker::ActionConfigInit() {
    AddActionConfig("Slash1").RegistEvent(0.35f, [this] { ActiveAttackObj("Slash"); });
}

void YardStriker::OnUpdateOthers(float deltaTime) {
    sinceOrder += deltaTime;
    // A dead unit's time still adds up, so it may attack in its first update after a revival.
    if (sinceOrder < pause || !MasterUnit()->IsAlive()) return;
    // Reset even when Attack finds nobody, so the next search waits a full pause as well.
    sinceOrder = 0;
    Attack();
}

void YardStriker::Attack() {
    constexpr float Sight = 20;
    Ref<UnitBase> unit = MasterUnit();
    LimitUnitForceSet enemies(unit, LimitUnitForce::Enemy, false, false);
    Ref<UnitBase> nearest = UnitSelectTool::GetClosestUnitInSphere(unit->Position(), Sight, &enemies, true);
    if (!nearest) return;
    unit->FacePosition(nearest->Position());
    // With a reach of 2.6, an enemy at 2.5 is struck and one at exactly 2.6 is shot at.
    if (Distance(unit->Position(), nearest->Position()) < reach) {
        UsedAnimator()->SetTrigger("Attack");
    } else {
        gun->StartFire();
        seekers->FireOneRoundBulletNow(true)->SetTarget(nearest);
    }
}
