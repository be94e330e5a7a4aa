// Skills that make their master faster, or its enemies slower.
#pragma once

#include "skills/PlainSkill.h"

class Skill_Rush : public PlainSkill {
public:
    Skill_Rush() : PlainSkill("冲刺", "快速向前冲刺5米", 3) { InRandomPool = true; }
    void OnStartEffect() override;
};

class Skill_SpeedUp : public PlainSkill {
public:
    Skill_SpeedUp() : PlainSkill("加速", "速度加快...在这光滑的地面...摩擦摩擦", 10, 10) {}
    void OnStartEffect() override;
};

// Roots all enemies.
class Skill_EnemyTie : public PlainSkill {
public:
    Skill_EnemyTie() : PlainSkill("光缚", "剥夺所有敌人的移动能力", 30, 35) {}
    void OnStartEffect() override;
};
