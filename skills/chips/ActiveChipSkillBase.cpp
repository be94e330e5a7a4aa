/*
 * Gives active chip skills their shared frame: what they borrow while running and how it is
 * returned. OnStarting may zoom the camera in and TakeOverUnit may hold the unit's actions; a flag
 * remembers each, and OnEndSkill undoes just what was done. Play, Strike and IsWaveDue are helpers
 * for the skills built on it.
 */
#include "skills/chips/ActiveChipSkillBase.h"

#include "engine/animation/Animator.h"
#include "player/PlayerManager.h"
#include "player/camera/CameraController.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_SkillPower.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_COMPONENT(ActiveChipSkillBase) {}
REGISTER_COMPONENT(Skill_XuanFengHuiXuan) {}
REGISTER_COMPONENT(Skill_CiTieXiYin) {}
REGISTER_COMPONENT(Skill_NengLiangLiRen) {}

ActiveChipSkillBase::ActiveChipSkillBase() {
    skillHotButton = SkillHotButton::Charge;
    CastType = SkillCastType::NoneTarget;
    SkillCd = 1;
}

int ActiveChipSkillBase::SkillPowerLevel() const {
    // Looks the buff up at each call, so the level falls back to 1 as soon as Buff_SkillPower is
    // gone.
    return MasterUnit()->BuffManager()->ContainsBuff<Buff_SkillPower>() ? 2 : 1;
}

void ActiveChipSkillBase::OnStarting() {
    ChipSkillBase::OnStarting();
    ResetFlagAndParameters();
    if (!MasterUnit()->IsPlayerUnit() || !IsPowered() || useCustomVirtualCamera) return;
    if (!CameraController::instance) return;
    // The zoom has no end of its own, so isZoomedIn must be set for OnEndSkill to reset it.
    CameraController::instance->ZoomInCameraShortTime(0, MasterUnit()->object, Endless);
    isZoomedIn = true;
}

void ActiveChipSkillBase::OnStartEffect() {
    ChipSkillBase::OnStartEffect();
    if (MasterUnit()->IsPlayerUnit()) PlayerManager::TriggerPlayerEvent(PlayerEventType::UseChargeSkill);
}

void ActiveChipSkillBase::OnEndSkill() {
    Ref<UnitBase> unit = MasterUnit();
    // The exchange clears the flag as it reads it, so a second call doesn't force the unit to idle
    // again. A skill that never took the unit over leaves its action alone.
    if (std::exchange(hasTakenOver, false) && unit->ActionManager()) unit->ActionManager()->SwithToIdle();
    held.Release();
    ChipSkillBase::OnEndSkill();
    if (std::exchange(isZoomedIn, false) && CameraController::instance) {
        CameraController::instance->ResetZoomCamera();
    }
    // Spent at the end and not at the start, so that the skill stays powered for its whole run.
    if (unit->IsPlayerUnit()) unit->BuffManager()->RemoveBuff<Buff_SkillPower>();
}

void ActiveChipSkillBase::OnRemove() {
    // In the Ready state nothing is running that would need an interruption.
    if (State != SkillRunningState::Ready) ForceInterrupt();
}

void ActiveChipSkillBase::Play(const char* state) {
    if (Ref<Animator> animator = MasterUnit()->Animator()) animator->Play(state);
}

void ActiveChipSkillBase::Strike(const char* hitBox) {
    if (Ref<ActionManagerBase> actions = MasterUnit()->ActionManager()) actions->ActiveAttackObj(hitBox);
}

void ActiveChipSkillBase::TakeOverUnit() {
    held.HoldAllActions(*MasterUnit());
    hasTakenOver = true;
}

bool ActiveChipSkillBase::IsWaveDue(float timer, std::span<const float> moments) {
    // Unpowered, a skill gets the first moment alone, so the span must hold at least one. With
    // three moments, a powered skill gets true three times and an unpowered one once.
    size_t count = IsPowered() ? moments.size() : 1;
    if (waveIndex >= count || !Time::HasCome(timer, moments[waveIndex])) return false;
    // Moves on by one moment a call, so each is reported once and in the order of the span.
    ++waveIndex;
    return true;
}
