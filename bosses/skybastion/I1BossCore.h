#pragma once

#include "bosses/BossCoreBase.h"

class I1BossLaserEmitterController;

// The core of Skybastion. It tells the tree which weapons are left.
class I1BossCore : public BossCoreBase {
public:
    Ref<UnitPart> plasmaGun, landminePlacer1, landminePlacer2;
    std::vector<Ref<UnitPart>> thermalHoles;
    Ref<I1BossLaserEmitterController> laserEmitterController;

    bool isPlasmaGunAlive() const;
    bool anyThermalHoleAlive() const;   // only while all of them are
    bool anyLandminePlacerAlive() const;
    bool anyLaserEmitterAlive() const;

    void DeadAction() override;
};
