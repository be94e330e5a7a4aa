#include "bosses/UnitPart.h"

#include "core/config/GameConfig.h"
#include "core/startup/AchievementManager.h"
#include "engine/animation/Animator.h"
#include "player/PlayerManager.h"

REGISTER_COMPONENT(UnitPart) {
    Field("destructible", &UnitPart::Destructible);
    Field("passing", &UnitPart::IsPassing);
    Field("reward", &UnitPart::DeadExciteRewardCount);
    Field("share", &UnitPart::DamageTranslatePercent);
    Field("shareKey", &UnitPart::DamageTranslatePercentKey);
}
REGISTER_COMPONENT(BossUnitPart) {}
REGISTER_COMPONENT(BossBUnitPart) {}

void UnitPart::SetIn(Ref<UnitCore> core) {
    Core = core;
    AttachPoints.DefaultSet(object);
    IsBossUnit = core->IsBossUnit;
}

void UnitPart::OnStart() {
    UnitBase::OnStart();
    if (!DamageTranslatePercentKey.empty()) {
        DamageTranslatePercent = GameConfig::GetNumericalConfigValue(DamageTranslatePercentKey);
    }
}

void UnitPart::Damaged(const UnitDamageInfo& info) {
    UnitDamageInfo own = info;
    own.HideDamInfoFloatText = true;   // the core shows what it feels
    UnitBase::Damaged(own);
    if (Core && DamageTranslatePercent > 0 && !own.isUsedDamage) Core->OnUnitPartDamaged(this, own);
}

void UnitPart::DeadAction() {
    UnitBase::DeadAction();
    if (!Destructible || !Core) return;
    Core->OnUnitPartDead(this);
    if (!Core->IsBossUnit) return;
    PlayerManager::TriggerPlayerEvent(PlayerEventType::BreakBossPart, DeadExciteRewardCount, UnitNameKey);
    AchievementManager::IncreaseIntStatus(AchievementManager::DISMANTLE, 1);
    AchievementManager::CheckAndUnlockAchievement(AchievementManager::DISMANTLE,
                                                  AchievementManager::AchievementType::Int);
}

void BossUnitPart::DeadAction() {
    UnitPart::DeadAction();
    object->SetActive(false);
}

void BossBUnitPart::DeadAction() {
    BossUnitPart::DeadAction();
    if (!Core) return;
    if (Ref<::Animator> animator = Core->Animator()) animator->SetTrigger("Hit");
}
