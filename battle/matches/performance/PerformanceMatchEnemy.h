#pragma once

#include "units/enemies/EnemyBase.h"

// One of the many small enemies of a show match. So that a hundred of them cost little, it does nothing by itself in
// frames and steps: only its animator and its AI move it.
class PerformanceMatchEnemy : public EnemyBase {
public:
    int emotionDelta = 1;   // what its end adds to the audience's excitement

    bool IsPerformanceMatchEnemy() const override { return true; }
    void SomeComponentSetIn() override {}
    void Spawn() override;
    void Hit(const UnitDamageInfo& info) override;
    void DeadOver() override;

    void OnCreate() override;
    void OnStep() override {}
    void OnUpdate() override {}
};
