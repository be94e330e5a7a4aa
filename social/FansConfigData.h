#pragma once

#include "engine/Ref.h"
#include "engine/ui/sprites/Sprite.h"
#include "social/fans/FansPassiveSkill.h"
#include "social/fans/FansUnlockCondition.h"

#include <string>

class PickableProp;
class SceneObject;

// Where the things land that a fan throws.
enum class AudienceDropItemMethod { Normal = 0, RandomPositionAndOneByOne = 1, RandomPosition = 2 };

// Who a fan is; stands on the template of the spectator.
struct FansConfigData {
    static constexpr int INVALID_ID = -2;
    static constexpr int EMPTY_ID = -1;   // of a seat
    static constexpr int RANDOM_ID = 0;   // of a seat: anybody who is unlocked
    // These fill the seats that were left empty, and are in no list.
    static constexpr int DEFAULT_FAN_ID_MIN = 38, DEFAULT_FAN_ID_MAX = 40;

    int id = EMPTY_ID;
    std::string name;                      // key of the text; "Fans.<id>.Name" unless given
    std::string modianOwner;               // the supporter who thought this fan up
    Ref<SceneObject> carriedProp;          // brought to the arena for the player; may be missing
    Ref<SceneObject> defaultCarriedProp;   // when those have run out
    int carriedCount = 0;
    int throwPropPerTimeCountMin = 1, throwPropPerTimeCountMax = 1;
    AudienceDropItemMethod audienceDropItemMethod = AudienceDropItemMethod::Normal;
    FansPassiveSkill fansPassiveSkill;
    FansUnlockCondition fansUnlockCondition;
    Sprite icon;   // "AudienceStaticImage/<id>" unless given

    int ThrowPropPerTime() const;   // drawn anew each time
    void ResetThrowPropPerTime() { throwPropPerTimeCountMin = throwPropPerTimeCountMax = 1; }

    std::string GetName() const;
    std::string GetSelfDescription() const;   // may be empty
    Sprite Icon() const;
    Ref<PickableProp> CarriedProp() const;   // may be absent
    std::string CarriedPropText() const;     // its name and what it does
    std::string CarriedCountText() const { return "×" + std::to_string(carriedCount); }

    bool IsDefaultFan() const { return id >= DEFAULT_FAN_ID_MIN && id <= DEFAULT_FAN_ID_MAX; }
    bool IsAdLockedAudience() const { return fansUnlockCondition.kind == FUC::Advertisement; }
    bool CanDisplayAdLockedAudienceDetails() const;   // its chapter has been passed
};
