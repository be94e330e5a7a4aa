#pragma once

#include "skills/chips/ChipSkillBase.h"
#include "swordcasting/items/ItemTypes.h"

#include <memory>

class UnitAttributeNode;

// Base of the chips that change their unit from their installation to their removal.
class PassiveChipSkillBase : public ChipSkillBase {
public:
    ItemQuality quality = ItemQuality::N;

    // {0} and {1} of the description.
    float baseValue() const { return ByQuality(value, valuePerQuality); }
    virtual float SecondValue() const { return 0; }
    std::string GetDescription() const override;

protected:
    PassiveChipSkillBase(int value, int valuePerQuality);

    float ByQuality(int lowest, int step) const {
        return static_cast<float>(lowest + step * static_cast<int>(quality));
    }
    static float Rate(float percentMore) { return 1 + 0.01f * percentMore; }

private:
    int value, valuePerQuality;
};

// Adds to the unit's numbers.
class AttributeChipSkill : public PassiveChipSkillBase {
public:
    void OnInit() override;
    void OnRemove() override;

protected:
    using PassiveChipSkillBase::PassiveChipSkillBase;
    virtual void Fill(UnitAttributeNode& node) = 0;

    std::shared_ptr<UnitAttributeNode> ownNode;
};
