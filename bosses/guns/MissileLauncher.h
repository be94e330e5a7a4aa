#pragma once

#include "bosses/guns/GunBase.h"

#include <vector>

// Fires from one muzzle after the other, at a target that it chooses.
class LauncherBase : public GunBase {
public:
    std::vector<Ref<SceneObject>> LuncherPositions;   // the muzzles; at least one
    bool LockOneTarget = true;                        // until it is dead

    Ref<SceneObject> GetShootTransofrm() override;

protected:
    void Reset();
    void NextLauncher();
    // A living boss or part near the owner that is hostile to it; maybe none.
    virtual Ref<UnitBase> FindTarget();
    Ref<UnitBase> CurrentTarget();

    static constexpr float SearchRadius = 50;

private:
    int luncherIndex = 0;
    Ref<UnitBase> lockedTarget;
};

// Its missiles turn to the target soon after they have left, and go on at another speed.
class MissileLauncher : public LauncherBase {
public:
    float BulletSecondSpd = 0;
    float FollowRandomSize = 0;   // how far they may miss

    void StartFire() override;
    void FireBullet(int index) override;
};

// Its missiles rise out of sight and rain down around the target, each where a mark on the ground has shown.
class MissileLauncher_RainType : public LauncherBase {
public:
    float RainDelayOnFireEnd = 1;   // scaled seconds from a missile's launch to its fall
    float RainRange = 6;
    float BulletRainSpd = 0;

    void StartFire() override;
    void OnStart() override;

protected:
    Ref<UnitBase> FindTarget() override;   // the player before all others

private:
    void Rise(Ref<BulletBase> missile);
    void Fall(Ref<BulletBase> missile);
};
