#include "props/actions/RewardActions.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/SceneStartSetting.h"
#include "player/drones/Action_Rena.h"
#include "player/effects/EffectFactory.h"
#include "skills/SkillManager.h"
#include "skills/buffs/AttributeBuffs.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_BlockHit.h"
#include "skills/buffs/Buff_FlashAttackTiming.h"
#include "skills/buffs/Buff_SkillPower.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/entities/EntityBase.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "units/UnitBase.h"

#include <stdexcept>

REGISTER_ENUM(PropRewardAttributeType) {
    Member("Atk", PropRewardAttributeType::Atk);
    Member("Spd", PropRewardAttributeType::Spd);
    Member("Def", PropRewardAttributeType::Def);
    Member("Crit", PropRewardAttributeType::Crit);
}
REGISTER_ENUM(SAPropType) {
    Member("HitBlock", SAPropType::HitBlock);
    Member("SkillPower", SAPropType::SkillPower);
}
REGISTER_COMPONENT(PropAction_AddHp) {
    Field("value", &PropAction_AddHp::AddValue);
    Field("isShare", &PropAction_AddHp::IsPercentReward);
    Field("ofWhatIsLeft", &PropAction_AddHp::IsBasedOnCurrentHp);
}
REGISTER_COMPONENT(PropAction_AddSimpleBuff) {
    Field("kind", &PropAction_AddSimpleBuff::RewardAttributeType);
    Field("value", &PropAction_AddSimpleBuff::AddValue);
    Field("isShare", &PropAction_AddSimpleBuff::IsPercentReward);
    Field("time", &PropAction_AddSimpleBuff::LastTime);
}
REGISTER_COMPONENT(PropAction_SAItem) { Field("kind", &PropAction_SAItem::RewardAttributeType); }
REGISTER_COMPONENT(PropAction_AddItemToBackpack) {}
REGISTER_COMPONENT(PropRenaRechargerSkill) {}

static void StartFor(BuffBase& buff, float seconds) {
    buff.ChangeLastTime(seconds, true);
    buff.ActiveBuff();
}

void PropAction_AddHp::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (actionUnit->IsDead()) return;
    if (!IsPercentReward) {
        actionUnit->Heal(Truncate(AddValue));
    } else if (IsBasedOnCurrentHp) {
        actionUnit->Heal(Truncate(std::floor(AddValue * static_cast<float>(actionUnit->HpCurrent()))));
    } else {
        actionUnit->Heal(AddValue, true);
    }
    if (Ref<EffectBase> effect = EffectFactory::CreateEffect(AddValue > 0 ? "HpUp" : "HpDown")) {
        effect->SetToTarget(actionUnit->object, true);
    }
}

void PropAction_AddSimpleBuff::AddAttack() const {
    if (!PlayerStatusPanel::instance) return;
    PlayerStatusPanel::instance->ChangeAttackPercent(Truncate(IsPercentReward ? AddValue * 100 : AddValue),
                                                     IsPercentReward);
}

template <class Buff>
void PropAction_AddSimpleBuff::AddTimed(UnitBase& unit) const {
    Ref<Buff> buff = unit.BuffManager()->AddBuff<Buff>(false);
    buff->ChangeValue = AddValue;
    buff->IsPercent = IsPercentReward;
    StartFor(*buff, LastTime);
}

void PropAction_AddSimpleBuff::DoActionToUnit(Ref<UnitBase> actionUnit) {
    switch (RewardAttributeType) {
        case PropRewardAttributeType::Atk: return AddAttack();
        case PropRewardAttributeType::Spd: return AddTimed<Buff_PropSpd>(*actionUnit);
        case PropRewardAttributeType::Def: return AddTimed<Buff_PropDef>(*actionUnit);
        case PropRewardAttributeType::Crit:
            if (AddValue != 1) return AddTimed<Buff_PropCrit>(*actionUnit);
            return StartFor(*actionUnit->BuffManager()->AddBuff<Buff_FlashAttackTiming>(false), LastTime);
    }
    throw std::out_of_range("RewardAttributeType");
}

void PropAction_SAItem::DoActionToUnit(Ref<UnitBase> actionUnit) {
    constexpr float UntilSpent = 999999;
    constexpr int Blocks = 2;
    Ref<BuffMgrComponent> buffs = actionUnit->BuffManager();
    switch (RewardAttributeType) {
        case SAPropType::HitBlock: {
            Ref<Buff_BlockHit> shield = buffs->AddBuff<Buff_BlockHit>(false);
            shield->SetBlockTimes(Blocks);
            return StartFor(*shield, UntilSpent);
        }
        case SAPropType::SkillPower: return StartFor(*buffs->AddBuff<Buff_SkillPower>(false), UntilSpent);
    }
    throw std::out_of_range("RewardAttributeType");
}

void PropAction_AddItemToBackpack::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (!actionUnit->IsPlayerUnit()) return;
    Ref<EntityBase> entity = object->GetBelow<EntityBase>();
    if (!entity) return;   // the empty one of the skill yard
    BackpackItemInfo item = entity->GetBackpackItemInfo();
    if (SceneStartSetting::IsInBattle()) {
        BattleManager::TempResourceManager().AddTempItem(item);
    } else {
        BackpackData::Instance().Add(item, 1);
    }
}

void PropRenaRechargerSkill::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (Ref<Action_Rena> command = actionUnit->SkillManager()->FindSkill<Action_Rena>()) {
        command->RechargeStartSkill();
    }
}
