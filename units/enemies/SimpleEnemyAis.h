#pragma once

#include "engine/tween/Tween.h"
#include "units/enemies/SimpleEnemyAiBase.h"

class GunBase;
class SkillBase;

// Turns to its target and fires at even intervals, the first time after a whole one. Stopped, it only ceases to turn.
class CannonTurretAi : public SimpleEnemyAiBase {
public:
    Ref<GunBase> Cannon;
    float FireInterval = 8;   // scaled seconds
    float RoteDegPerSecond = 360;

    void StartAi() override;
    void OnRunning() override;

private:
    Routine KeepFiring();
};

// Spins, with its hit box "Laser" on.
class RoteLaserAi : public SimpleEnemyAiBase {
public:
    void StartAi() override;
    void StopAi() override;

private:
    Tween _roteTweener;
};

// Blows itself up beside its target, whether it was switched on or not.
class SpiderRobotBoomAi : public SimpleEnemyAiBase {
public:
    Ref<SkillBase> BoomSkill;

    void OnUpdate() override;
};
