// Numbers in the data of objects that may depend on the constants table, the strength of the boss or the
// skills of a unit.
#pragma once

#include "engine/Ref.h"

#include <string>
#include <vector>

class UnitBase;

// Whose strength a number depends on.
enum class RefTargetType { Boss = 0, Self = 1 };

// A plain number, or a row of the constants table.
struct FloatSetConfig {
    float Float = 0;
    bool UpdateToKeyFactor = true;
    std::string StringKey;

    float UpdateFloatValue();
};

// A part of the boss's or the player's hit points.
struct RefBossHpFactorFloat {
    bool UseUpdated = true;   // else it is FloatValue as it stands
    float FloatValue = 0;
    FloatSetConfig Factor;
    bool isBaseOnPlayer = false;

    float GetUpdatedValue();
};

// Another number for units with a certain skill.
struct SkillConditionFloat {
    float DefaultFloat = 0;
    float ConditionableFloat = 0;
    std::string ConditionSkillShortTypeName;   // its class

    float GetValue(Ref<UnitBase> unit = nullptr) const;
};

// Another number for each level. Levels count from 0; below that it is the default.
struct LevelFloat {
    float DefaultValue = 0;
    int level = -1;
    std::vector<float> Values;

    float GetValue() const { return level < 0 ? DefaultValue : Values.at(static_cast<size_t>(level)); }
};
