#pragma once

// Things that leave the player's hand and then live by their own rules.
#include "props/items/ItemSkillBase.h"

// He tosses a small cannon into the air. Which one comes of it is said by the kinds below.
class SummonFloatCannonSkill : public ItemSkillBase {
public:
    SummonFloatCannonSkill();
    void OnStarting() override;
    void OnStartEffect() override;
    void OnEndding() override;
};

class SummonBossCFloatCannonSkill : public SummonFloatCannonSkill {
public:
    SummonBossCFloatCannonSkill() { SetTimes(0, 0.59f, 0.75f); }
    void OnEndding() override;
};

// This one fights for ten seconds only.
class SummonBoss13FloatCannonSkill : public SummonFloatCannonSkill {
public:
    SummonBoss13FloatCannonSkill();
    void OnEndding() override;
};

class Boss6FlyDiskSkill : public ItemSkillBase {
public:
    Boss6FlyDiskSkill();
    void OnStartEffect() override;

private:
    Routine Throw();
};

// A surprise: out comes one of the things that spectators throw.
class PropRandomPropSkill : public ItemSkillBase {
public:
    PropRandomPropSkill();
    void OnStartEffect() override;
};
