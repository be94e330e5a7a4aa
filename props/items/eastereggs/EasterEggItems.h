#pragma once

// What the audience throws for a joke. Its green hat, bubble gun and capture ball stand with their kind.
#include "props/items/ItemSkillBase.h"

// A rubber chicken, held up for a photo.
class EasterEggScreamChickenSkill : public ItemSkillBase {
public:
    EasterEggScreamChickenSkill();
    void OnStarting() override;
    void OnStartEffect() override;

private:
    Routine TakePhoto();
};

// Its spell flies to the boss, comes back, and turns the player himself into a sheep.
class EasterEggSheepStaffSkill : public ItemSkillBase {
public:
    float m_LaserSpeed = 1;   // units a second; but no way takes longer than half a second

    EasterEggSheepStaffSkill();
    void OnStarting() override;
    void OnStartEffect() override;

private:
    Routine CastAt(Vec3 target);
    void ChangeToSheep();
    Routine Hop(Ref<Animator> sheep);
    void LetWalk();

    bool standsStill = false;
};
