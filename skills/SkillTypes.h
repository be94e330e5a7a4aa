#pragma once

// Which control a skill listens to, and which slot shows it. A skill on none of them is hidden.
enum class SkillHotButton {
    None = -1,
    Attack = 0,
    Charge = 1,   // the active chip skills, cast by a charged attack
    Dodge = 2,
    Jump = 3,
    Perform = 4,
    Prop = 5,
    Rena = 6,
};

// What has to be chosen before a cast.
enum class SkillCastType { None = 0, NoneTarget = 1, PointTarget = 2, UnitTarget = 3 };

// Active skills answer to their button.
enum class SkillType { Active = 0, Passive = 1 };

// In which states of the unit a skill may still be cast.
struct SkillActiveConditionType {
    bool PermitActiveInStun = false;
    bool PermitActiveInSlience = false;
    bool PermitActiveInOtherSkill = true;   // while another one of the unit is being cast
};

// What ends or blocks a skill.
struct SkillInterruptType {
    bool InterruptByDead = true;
    bool InterruptBySilence = true;
    bool InterruptByStun = true;
    // A new skill ends the one being cast when that one allows the former and the new one has the latter.
    bool InterruptByNewSkillOrder = true;
    bool InterruptPerviousSkill = true;

    void SetNoInterrupt() { *this = {false, false, false, false, false}; }
};
