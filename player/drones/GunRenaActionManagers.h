// The drones that shoot bullets.
#pragma once

#include "player/drones/RenaActionManagerBase.h"

class BulletBase;
class GunBase;

// Fires a burst from each of its guns.
class RedRenaActionManager : public RenaActionManagerBase {
public:
    std::vector<Ref<GunBase>> guns;

    void OnSetIn() override;
    void KeyEvent_DoAttack() override;

protected:
    virtual void OnBulletFired(GunBase& /*gun*/, Ref<BulletBase> /*bullet*/) {}
};

// Lobs what it has swept up.
class CleanRobotRenaActionManager : public RedRenaActionManager {
protected:
    void OnBulletFired(GunBase& gun, Ref<BulletBase> bullet) override;
};

// Shoots to all four sides; the bullets then turn to the target.
class ModianRenaActionManager : public RedRenaActionManager {
protected:
    void OnBulletFired(GunBase& gun, Ref<BulletBase> bullet) override;

private:
    Routine SendToTarget(Ref<BulletBase> bullet);
};
