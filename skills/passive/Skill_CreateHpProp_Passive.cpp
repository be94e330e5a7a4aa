#include "skills/passive/Skill_CreateHpProp_Passive.h"

#include "core/util/MessageBus.h"
#include "props/PickablePropManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Skill_CreateHpProp_Passive) {}

Skill_CreateHpProp_Passive::Skill_CreateHpProp_Passive()
    : PassiveSkill("生命凝聚", "击杀50个怪物会掉落一个恢复生命的奖励物品") {
    InRandomPool = true;
}

void Skill_CreateHpProp_Passive::OnInit() {
    PassiveSkill::OnInit();
    MessageBus::Of<Ref<UnitBase>, Ref<DamagebleGameObj>>("UnitEvent_AnyUnitBeKilled")
        .Add(this, &Skill_CreateHpProp_Passive::OnAnyUnitKilled);
}

void Skill_CreateHpProp_Passive::OnAnyUnitKilled(Ref<UnitBase> dead, Ref<DamagebleGameObj> killer) {
    constexpr int KillsWithoutReward = 50;
    if (!killer || killer->GetOwner() != MasterUnit() || !dead->IsEnemyToUnit(MasterUnit())) return;
    if (++count <= KillsWithoutReward) return;
    count = 0;
    if (PickablePropManager::instance) {
        PickablePropManager::instance->CreatePickableProp("Prop_AddHp", dead->Position() + Up);
    }
}
