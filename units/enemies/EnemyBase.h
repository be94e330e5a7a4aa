#pragma once

#include "units/UnitBase.h"

class SimpleMovementAIBase;

// A small enemy that comes from a pool and goes back there when it has died:
//
//     Ref<EnemyBase> enemy = EnemyFactory::SpawnEnemy("YardRobot", place, toPlayer)->Get<EnemyBase>();
//     enemy->Revive(1);
//     enemy->Spawn();
class EnemyBase : public UnitBase {
public:
    // As new: to be called after Revive.
    virtual void Spawn();
    void Init();
    void DeSpawn();

    void DeadAction() override;
    void DeadOver() override;
    void ResetToDefault() override;
    void OnCreate() override;
    void OnStart() override;
    void OnMoveSpdChanged() override;

private:
    int originalLayer = 0;
    Ref<SimpleMovementAIBase> aiAgent;
    Ref<Collider> ownCollider;
};
