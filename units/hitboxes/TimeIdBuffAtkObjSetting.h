#pragma once

#include <string_view>

// Keeps a hit box from striking a target again too soon: each target struck carries a number for a while, and
// who carries it is spared. Hit boxes with one number share it.
struct TimeIdBuffAtkObjSetting {
    float LastTime = 0.1f;      // seconds; 0 leaves no number
    bool AutoSetId = false;     // a number of the hit box's own
    int ConfirmIdBuff = -1;     // the number that it leaves
    int ConditionIdBuff = -1;   // the number that spares a target; -1: none does

    bool IsVaild() const { return LastTime > 0 && (AutoSetId || ConfirmIdBuff > 0); }
    bool IsVaildCondition() const { return ConditionIdBuff != -1; }
    // Finds the numbers that the settings leave open. The name is that of the unit and the hit box.
    void Complete(std::string_view name);
};

// A number for a text, the same in each run of the game and never negative.
int StableId(std::string_view text);
