/*
 * Works out numbers when they are asked for, from the constants table, hit points or the skills of
 * a unit. The two updating methods also write the result into their own field, where it stays
 * until the next update.
 */
#include "core/config/ConfigValues.h"

#include "core/config/GameConfig.h"
#include "core/config/records/BossLevelData.h"
#include "player/PlayerManager.h"
#include "skills/SkillManager.h"

REGISTER_RECORD(FloatSetConfig) {
    Field("Float", &FloatSetConfig::Float);
    Field("UpdateToKeyFactor", &FloatSetConfig::UpdateToKeyFactor);
    Field("StringKey", &FloatSetConfig::StringKey);
}

REGISTER_RECORD(RefBossHpFactorFloat) {
    Field("UseUpdated", &RefBossHpFactorFloat::UseUpdated);
    Field("FloatValue", &RefBossHpFactorFloat::FloatValue);
    Field("Factor", &RefBossHpFactorFloat::Factor);
    Field("isBaseOnPlayer", &RefBossHpFactorFloat::isBaseOnPlayer);
}

REGISTER_RECORD(SkillConditionFloat) {
    Field("DefaultFloat", &SkillConditionFloat::DefaultFloat);
    Field("ConditionableFloat", &SkillConditionFloat::ConditionableFloat);
    Field("ConditionSkillShortTypeName", &SkillConditionFloat::ConditionSkillShortTypeName);
}

REGISTER_RECORD(LevelFloat) {
    Field("DefaultValue", &LevelFloat::DefaultValue);
    Field("level", &LevelFloat::level);
    Field("Values", &LevelFloat::Values);
}

float FloatSetConfig::UpdateFloatValue() {
    // With the switch off or without a key, Float stays as it is. A key that has no row throws.
    if (UpdateToKeyFactor && !StringKey.empty()) Float = GameConfig::GetNumericalConfigValue(StringKey);
    return Float;
}

float RefBossHpFactorFloat::GetUpdatedValue() {
    if (!UseUpdated) return FloatValue;
    // The player's unit must exist by now if the number is based on him.
    float base = isBaseOnPlayer ? PlayerManager::instance->PlayerUnit()->HpMax()
                                : static_cast<float>(GameConfig::CurrentBossLevelData().hp);
    // A factor of 0.1 and 5000 hit points give 500.
    FloatValue = Factor.UpdateFloatValue() * base;
    return FloatValue;
}

float SkillConditionFloat::GetValue(Ref<UnitBase> unit) const {
    // The unit is tested before it is asked for its skills. A unit without a SkillManager gets the
    // default, too.
    if (!unit || ConditionSkillShortTypeName.empty()) return DefaultFloat;
    Ref<SkillManager> skills = unit->Get<SkillManager>();
    return skills && skills->FindSkill(ConditionSkillShortTypeName) ? ConditionableFloat : DefaultFloat;
}
