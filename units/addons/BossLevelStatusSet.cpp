#include "units/addons/BossLevelStatusSet.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/records/BossLevelData.h"
#include "units/addons/ResetUnitDefaultData.h"

#include <utility>

REGISTER_COMPONENT(BossLevelStatusSet) {
    Field("hpRate", &BossLevelStatusSet::actualHPRate);
    Field("isOneOfSeveral", &BossLevelStatusSet::UseMultiBossHpFixedFactor);
    Field("appliesCheat", &BossLevelStatusSet::IsApplyCheatReduce);
    Operation("UnitPartsUpdate", &BossLevelStatusSet::UnitPartsUpdate);
}

void BossLevelStatusSet::OnCreate() {
    self = Get<UnitBase>();
    if (self) self->OnSimpleUnitEvent.Add(this, &BossLevelStatusSet::OnSimpleUnitEvent);
}

void BossLevelStatusSet::OnSimpleUnitEvent(UnitBase::SimpleUnitEventType type) {
    if (type == UnitBase::SimpleUnitEventType::UnitStart) UnitPartsUpdate();
}

void BossLevelStatusSet::UnitPartsUpdate() {
    const BossLevelData& level = GameConfig::CurrentBossLevelData();
    float reduction = IsApplyCheatReduce ? std::exchange(BattleManager::nextBossHpReduceCheat, 0.0f) : 0;
    float share = (1 - reduction) * actualHPRate * (UseMultiBossHpFixedFactor ? MultiBossHpFixedFactor : 1);
    self->ResetDefaultStatus(Truncate(share * static_cast<float>(level.hp)), level.attack);
    for (const Ref<ResetUnitDefaultData>& part : object->GetAllBelow<ResetUnitDefaultData>(Which::All)) {
        part->LoadNewData();
    }
}
