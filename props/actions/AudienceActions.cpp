#include "props/actions/AudienceActions.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/AchievementManager.h"
#include "engine/Random.h"
#include "player/PlayerManager.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(PropAction_AddAudienceGood) { Field("levels", &PropAction_AddAudienceGood::AddLevel); }
REGISTER_COMPONENT(PropAction_RubbishAction) { Field("effect", &PropAction_RubbishAction::PickFx); }
REGISTER_COMPONENT(AudienceRequestPropSet) {}

void PropAction_AddAudienceGood::DoActionToUnit(Ref<UnitBase> actionUnit) {
    if (!actionUnit->IsPlayerUnit() || !AudienceManager::instance) return;
    AudienceManager::instance->OnPlayerGetAddGoodItem(AddLevel);
}

void PropAction_RubbishAction::DoActionToUnit(Ref<UnitBase> actionUnit) {
    using Achievements = AchievementManager;
    constexpr float Harmful = 0.9f;
    if (!Random::Chance(Harmful)) {
        actionUnit->Heal(1);
    } else if (!actionUnit->InvincibleState.IsActive()) {
        actionUnit->Heal(-1);
        if (actionUnit->IsDead()) {
            Achievements::CheckAndUnlockAchievement(Achievements::DIE_UNEXPECTED,
                                                    Achievements::AchievementType::Instant);
        }
    }
    if (Ref<EffectBase> effect = PickFx.empty() ? nullptr : EffectFactory::CreateEffect(PickFx)) {
        effect->SetToTarget(actionUnit->object, true);
    }
    PlayerManager::TriggerPlayerEvent(PlayerEventType::PickedRubbish);
    Achievements::IncreaseIntStatus(Achievements::RUBBISH_CLASSIFY, 1);
    Achievements::CheckAndUnlockAchievement(Achievements::RUBBISH_CLASSIFY,
                                            Achievements::AchievementType::Int);
    ++BattleManager::TempResourceManager().tempPickedRubbish;
}
