#pragma once

#include "units/UnitBase.h"

// A chicken that the audience holds dear. Each blow makes it larger and brings down rubbish on the player; the fourth
// is its end.
class EasterEggChickenGodUnit : public UnitBase {
public:
    std::string chickenHit;   // a sound

    EasterEggChickenGodUnit();

    void Hit(const UnitDamageInfo& info) override;
    void Damaged(const UnitDamageInfo& info) override;
    void DeadAction() override;
    void DeadOver() override;
    void UpdateMovement() override {}   // it is thrown like a prop, and then its agent walks it
    void OnStart() override;

private:
    static constexpr int DeadlyHit = 4;

    Routine LearnToWalk();

    int m_HitCount = 0;
};
