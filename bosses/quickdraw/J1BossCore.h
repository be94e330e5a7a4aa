// What can be struck of Quickdraw Dan.
#pragma once

#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"

// Can be seen and struck only while he holds it. Losing it stuns him.
class J1GatlinGunPart : public UnitPart {
public:
    Ref<SceneObject> look;

    void SetInHand(bool isInHand);

    void DeadAction() override;
};

class J1BossCore : public BossCoreBase {
public:
    Ref<J1GatlinGunPart> gatlinGunPart;
    Ref<UnitPart> hatPart;

    bool isGatlinAlive() const { return gatlinGunPart->IsAlive(); }
    bool isHatAlive() const { return hatPart->IsAlive(); }
    void Stiff();      // staggers, and tells the tree each time
    void HoldFire();   // breaks off the bursts of all guns

    void Damaged(const UnitDamageInfo& info) override;
    void DeadAction() override;
    bool IsDeathReported() const override { return false; }
    void OnCreate() override;

private:
    UnitDamageInfo m_LastDamageInfo;
};
