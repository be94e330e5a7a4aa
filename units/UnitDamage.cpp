// What a unit does when it is struck, hurt and killed.
#include "units/UnitBase.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/QualityManager.h"
#include "core/config/SettingManager.h"
#include "core/util/EngineExtensions.h"
#include "core/util/MessageBus.h"
#include "engine/Log.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"
#include "units/actions/ActionManagerBase.h"
#include "units/damage/DamageManager.h"
#include "units/damage/HitConfigData.h"

void UnitBase::ReceiveDamage(const UnitDamageInfo& info, const std::function<void()>& callBack) {
    if (!IsAlive()) return;
    // Stored before the blow is dealt, because TriggerDeathCheck takes the killer from it.
    LastReceiveDamageInfo = info;
    TryHit(info);
    // Hit and damage have separate gates: a refused hit can still hurt. The callback runs even if
    // both were refused, but not if the unit was dead beforehand.
    TryDamage(info);
    if (callBack) callBack();
}

void UnitBase::TryHit(const UnitDamageInfo& info) {
    if (OnBeingHit(info)) Hit(info);
}

void UnitBase::TryDamage(const UnitDamageInfo& info) {
    if (OnBeingDamaged(info)) Damaged(info);
}

// --- The hit

bool UnitBase::OnBeingHit(const UnitDamageInfo& info) {
    // Listeners are told before the gates, so they also hear of hits that are then refused.
    TriggerOnBeingHit(info);
    if (InvincibleState.IsActive()) return false;
    if (!BlockNextHitState.IsActive()) return true;
    // Uses up one count: with two, the next two hits are refused and the third is felt. An
    // invincible unit has returned above, so it spends none.
    BlockNextHitState.SetState(false);
    return false;
}

void UnitBase::Hit(const UnitDamageInfo& info) {
    // A listener told in OnBeingHit may have killed the unit by now.
    if (!IsAlive()) return;
    ShowHit(info);
    TellAttacker(info);
    if (!info.isUsedDamage) StartRoutine(HitMoveAction(info));
    TriggerOnHit(info);
}

void UnitBase::ShowHit(const UnitDamageInfo& info) {
    const HitConfigData* look = GameConfig::FindHitBehaviour(info.AtkMaterial, UnitMaterial);
    if (!look) return;
    const std::string& effectName = look->GetEffectName(info.IsCriDamage);
    // Crowds of enemies would cover a weak machine with sparks.
    bool isSpared = IsPerformanceMatchEnemy() && QualityManager::CurrentQualityLevel() == QualityLevel::Low;
    bool isWanted = SettingManager::GetSettings().effectDisplay && !isSpared;
    // Used damage shows no effect here and starts no push in Hit, but its sound is still played
    // and the listeners still hear of it.
    if (!info.isUsedDamage && !effectName.empty() && isWanted) {
        if (Ref<EffectBase> effect = EffectFactory::CreateEffect(effectName)) {
            effect->SetToTarget(AttachPoints.Chest, false);
            // Zero counts as no position given; the effect then stays at the chest.
            if (info.HitPosition != Zero) effect->object->SetPosition(info.HitPosition);
            effect->object->SetForward(object->Forward());
        } else {
            Log::Info("没有找到对应的特效");
        }
    }
    const std::string& sound = look->GetAudioName(info.IsCriDamage);
    if (!sound.empty()) Sound::Post(sound, object);
}

// The blow is felt in the attacker's hands, too, if the player sees both.
void UnitBase::TellAttacker(const UnitDamageInfo& info) {
    if (!info.DamageSource || !EngineExtensions::IsVisibleOn3DCamera(info.DamageSource->object) ||
        !EngineExtensions::IsVisibleOn3DCamera(object)) {
        return;
    }
    Ref<UnitBase> attacker = info.DamageSource->GetOwner();
    if (!attacker) return;
    if (Ref<ActionManagerBase> actions = attacker->ActionManager()) actions->OnAttackOther(info);
}

// --- The damage

bool UnitBase::OnBeingDamaged(const UnitDamageInfo& info) {
    TriggerOnBeingDamage(info);
    if (InvincibleState.IsActive()) return false;
    if (!BlockNextDamageState.IsActive()) return true;
    BlockNextDamageState.SetState(false);
    Log::Info(object->Name(), " : Block Damage!");
    return false;
}

void UnitBase::Damaged(const UnitDamageInfo& info) {
    if (!IsAlive()) return;
    int left = HpCurrent() - info.Damage;
    // An indestructible unit is held at 1 or more, so damage can't kill it: 30 less 50 is -20,
    // raised to 1 and refilled below.
    SetHpCurrent(IsDestructible() ? left
                                  : std::max(left, 1));   // a killing blow runs the whole death in here
    // On low quality a killing blow shows no number.
    if (IsAlive() || QualityManager::CurrentQualityLevel() != QualityLevel::Low) {
        DamageManager::ShowDamageFloatTextInfo(info, DamageShare());
    }
    if (!IsDestructible()) SetHpPercent(1);   // it only passes damage on
    // After a killing blow this comes last, when the death listeners have already been called.
    TriggerOnDamage(info);
}

// --- The death

void UnitBase::TriggerDeathCheck() {
    if (!IsAlive()) Dead(LastReceiveDamageInfo.DamageSource);
}

void UnitBase::Dead(Ref<DamagebleGameObj> killer) {
    if (m_HasDead) return;
    // Set before anything else, because DeadAction sets the health to 0, which can lead back here;
    // the second call then returns at once.
    m_HasDead = true;
    TriggerOnBeingDeadEvent();
    // If DeathTime is 0, DeadOver can run inside this call, so listeners may hear that the death
    // is over before TriggerOnDeadEvent.
    DeadAction();
    MessageBus::Broadcast("UnitEvent_AnyUnitBeKilled", Ref<UnitBase>(this), killer);
    TriggerOnDeadEvent();
    if (IsBossRootUnit() && BattleManager::instance) BattleManager::instance->OnBossDead(this);
}

void UnitBase::KillSelf() {
    // Set before Dead so that its listeners can already tell a suicide from a kill.
    SelfKilled = true;
    Dead(nullptr);
}

void UnitBase::DeadAction() {
    SetHpCurrent(0);
    // A unit waiting for rebirth gets no effect, sound or DeadOver, yet Dead still tells its
    // listeners and broadcasts the kill.
    if (WaitReBirthState.IsActive()) return;
    // For the player the rest of the death is held back while first aid is offered.
    if (IsPlayerUnit() && MayBeRevivedByKit()) {
        OfferFirstAid();
    } else {
        ContinueDeadAction(IsPlayerUnit());
    }
}

void UnitBase::ContinueDeadAction(bool isPlayer) {
    if (isPlayer && BattleManager::instance) BattleManager::instance->OnPlayerDead();
    if (!DeathEffectType.empty()) {
        Ref<EffectBase> effect = EffectFactory::CreateEffect(DeathEffectType);
        if (effect) effect->object->SetPosition(AttachPoints.Chest->Position());
    }
    if (!deathAudio.empty()) {
        Sound::Post(deathAudio, object);
    } else if (IsUnitPart() && IsDestructible()) {
        // A breakable part without a sound of its own falls back to this one; other units stay
        // silent.
        Sound::Post("Play_BOSS_PartBreak", object);
    }
    // With 0 the death ends within this call; with 2 the animation gets two seconds before
    // DeadOver.
    if (DeathTime <= 0) {
        DeadOver();
    } else {
        SetAnimatorBool(Ani_DeadBoolConditionString, true);
        CallLater("DeadOver", DeathTime);
    }
}

void UnitBase::DeadOver() {
    TriggerOnDeadOverEvent();
    OnDeadOver(this);
}
