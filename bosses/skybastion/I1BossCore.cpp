/*
 * Answers by name which weapons still work, and halts them when the boss dies. Nothing is cached:
 * an answer is read from the parts at the moment of the question.
 */
#include "bosses/skybastion/I1BossCore.h"

#include "bosses/UnitPart.h"
#include "bosses/skybastion/I1BossController.h"
#include "bosses/skybastion/I1BossLaserEmitterController.h"

#include <algorithm>

REGISTER_COMPONENT(I1BossCore) {
    Field("plasmaGun", &I1BossCore::plasmaGun);
    Field("holes", &I1BossCore::thermalHoles);
    Field("placer1", &I1BossCore::landminePlacer1);
    Field("placer2", &I1BossCore::landminePlacer2);
    Field("ring", &I1BossCore::laserEmitterController);
    Operation("isPlasmaGunAlive", &I1BossCore::isPlasmaGunAlive);
    Operation("anyThermalHoleAlive", &I1BossCore::anyThermalHoleAlive);
    Operation("anyLandminePlacerAlive", &I1BossCore::anyLandminePlacerAlive);
    Operation("anyLaserEmitterAlive", &I1BossCore::anyLaserEmitterAlive);
}

bool I1BossCore::isPlasmaGunAlive() const { return plasmaGun->IsAlive(); }

// One broken hole turns this false, even with the others intact; an empty list gives true.
bool I1BossCore::anyThermalHoleAlive() const {
    return std::ranges::all_of(thermalHoles, [](const Ref<UnitPart>& hole) { return hole->IsAlive(); });
}

bool I1BossCore::anyLandminePlacerAlive() const {
    return landminePlacer1->IsAlive() || landminePlacer2->IsAlive();
}

bool I1BossCore::anyLaserEmitterAlive() const { return laserEmitterController->aliveCount() > 0; }

// The usual death runs first, then the controller, if there is one, ends its attacks.
void I1BossCore::DeadAction() {
    BossCoreBase::DeadAction();
    if (Ref<I1BossController> controller = Get<I1BossController>()) controller->ShutDown();
}
