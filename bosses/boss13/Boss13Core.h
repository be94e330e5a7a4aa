#pragma once

#include "bosses/BossCoreBase.h"

class Boss13Controller;

// General Flotilla's mech. Its fall is not the end of the battle: the cab fights on.
class Boss13Core : public BossCoreBase {
public:
    Ref<UnitPart> sword, gun;
    Ref<Boss13Controller> m_Boss13Controller;

    bool IsSwordAlive() const;
    bool IsGunAlive() const;
    int GetFloatingCannonAliveCount() const;

    // The audience never asks for the sword.
    bool AllowsTask(PartTask, const UnitPart& part) const override { return sword.Get() != &part; }
    void DeadAction() override;
    bool IsDeathReported() const override { return false; }
};
