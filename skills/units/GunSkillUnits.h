// The guns that the player takes from bosses, by what they do beside firing.
#pragma once

#include "skills/units/GunItemSkillUnitBase.h"

class GrenadeSkillUnit : public GunItemSkillUnitBase {};
class SinperSkillUnit : public GunItemSkillUnitBase {};

// Recoils with each shot: the trigger "fire" of its animator.
class CannonSkillUnit : public GunItemSkillUnitBase {
public:
    void OnAwake() override;
};
class MissileSkillUnit : public CannonSkillUnit {};

// Spins up with the trigger "prepare", and on for as long as "firing" holds.
class GatlinSkillUnit : public GunItemSkillUnitBase {
public:
    void OnAwake() override;
    void StartWork() override;

private:
    void SetFiring(bool isFiring);
};

// Its homing missiles go for the boss.
class BossCMissileSkillUnit : public GunItemSkillUnitBase {
public:
    void OnAwake() override;
};

// Whatever it shoots goes for the boss.
class BossHurricanePikeSkillUnit : public GunItemSkillUnitBase {
public:
    void OnAwake() override;
};
