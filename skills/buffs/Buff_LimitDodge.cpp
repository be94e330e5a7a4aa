/*
 * Holds the unit invincible for a moment and turns the first avoidable hit in that time into a
 * reward. The hit is reported to OnUnitBeingHit, which pays once through Reward: a
 * Buff_FlashAttackTiming, sound, vibration and, for the player, the event, achievement and count.
 */
#include "skills/buffs/Buff_LimitDodge.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/AchievementManager.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/input/PlayerInputManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_FlashAttackTiming.h"
#include "units/UnitBase.h"
#include "units/damage/UnitDamageInfo.h"

REGISTER_COMPONENT(Buff_LimitDodge) {}

Buff_LimitDodge::Buff_LimitDodge() {
    Set("极限闪避Buff", BuffFactor::None, BuffReAttachType::ReAttach, 0.2f);
    OnBeingHitPriority = 100;
    OnBeingHitForceTrigger = true;
}

std::vector<BaseCountState*> Buff_LimitDodge::States() const { return {&Unit().InvincibleState}; }

UnitEventReturnInfo Buff_LimitDodge::OnUnitBeingHit(const UnitDamageInfo& info) {
    // An unavoidable attack returns before hasFired is set, so a later avoidable one can still
    // earn the reward.
    if (hasFired || info.AtkType == AtkType::UnavoidableAtk) return {};
    // Set before Reward, so that a hit set off by it can't pay again. The buff itself stays until
    // its time is up.
    hasFired = true;
    Reward();
    return {.IsInterruptNext = true};
}

void Buff_LimitDodge::Reward() {
    UnitBase& unit = Unit();
    Ref<BuffMgrComponent> buffs = MasterMgr();
    // Added inactive, so that the time is set before the effect starts.
    Ref<Buff_FlashAttackTiming> timing = buffs->AddBuff<Buff_FlashAttackTiming>(false);
    timing->ChangeLastTime(flashAtkTimingLast, true);
    timing->ActiveBuff();

    Sound::Post("Play_Player_PerfectEvasion", unit.object);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnPlayerLimitedDodgeComment();
    PlayerInputManager::SetVibration(0.3f, 0.12f, 0, 1);

    // This check must stay: a buff with a LastTime of 0 lasts for ever, so the default of 0 would
    // make the unit invincible without end.
    if (extraInvincibleTime > 0) {
        Ref<Buff_Invincible> invincible = buffs->AddBuff<Buff_Invincible>(false);
        invincible->ChangeLastTime(extraInvincibleTime, true);
        invincible->ActiveBuff();
    }
    if (!unit.IsPlayerUnit()) return;
    PlayerManager::TriggerPlayerEvent(PlayerEventType::UltimateDodge);
    AchievementManager::CheckAndUnlockAchievement(AchievementManager::ULTIMATE_DODGE,
                                                  AchievementManager::AchievementType::Instant);
    ++BattleManager::TempResourceManager().tempLimitedDodgeCount;
}
