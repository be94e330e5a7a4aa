/*
 * Puts a passive chip's two numbers into its description and, for attribute chips, gives the unit
 * a node of bonuses for as long as they are installed.
 */
#include "skills/chips/PassiveChipSkillBase.h"

#include "engine/data/Format.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(PassiveChipSkillBase) { Field("quality", &PassiveChipSkillBase::quality); }

PassiveChipSkillBase::PassiveChipSkillBase(int value, int valuePerQuality)
    : value(value), valuePerQuality(valuePerQuality) {
    CastType = SkillCastType::NoneTarget;
    SkillType = SkillType::Passive;
    SkillCd = -1;
}

std::string PassiveChipSkillBase::GetDescription() const {
    std::string pattern = ChipSkillBase::GetDescription();
    try {
        return Format(pattern, baseValue(), SecondValue());
    } catch (const FormatError&) {
        // A pattern that cannot be formatted is shown as it is written.
        return pattern;
    }
}

void AttributeChipSkill::OnInit() {
    PassiveChipSkillBase::OnInit();
    // Kept in ownNode, because OnRemove must hand back this very node.
    ownNode = std::make_shared<UnitAttributeNode>();
    Fill(*ownNode);
    MasterUnit()->AddBuffNode(ownNode);
}

void AttributeChipSkill::OnRemove() { MasterUnit()->RemoveBuffNode(ownNode); }
