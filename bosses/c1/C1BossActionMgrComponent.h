#pragma once

#include "units/actions/ActionManagerBase.h"
#include "units/movement/ExtraMovementHandler.h"

class BulletBase;
class GunBase;

// Turns what the piloted robot's moves call into blows, dashes, missiles and sounds.
class C1BossActionMgrComponent : public ActionManagerBase {
public:
    static constexpr const char* AniBossCDashString = "_dashing";   // holds while the short dash moves

    std::string dashAttackAudio, useCannonAudio, provokeAudio, dashChargeAudio, punchAudio, slashAttackAudio;
    ExtraMovementData ComboAtkMovement1, ComboAtkMovement2, ComboAtkMovement3;
    float DashDistance = 0;                            // of the short dash
    float DashAtkDistance = 10, DashAtkDuration = 1;   // of the charge
    Ref<GunBase> LeftWeaponLauncher, RightWeaponLauncher;

    // --- Blows
    void OnKeyEventClapAffect() { ActiveAttackObj("Clap"); }
    void OnKeyEventComboAtk1() { StrikeForward("A1", ComboAtkMovement1); }
    void OnKeyEventComboAtk2() { StrikeForward("A2", ComboAtkMovement2); }
    void OnKeyEventComboAtk3() { StrikeForward("A3", ComboAtkMovement3); }
    void KeyEvent_FistAttack1() { ActiveAttackObj("FA1"); }
    void KeyEvent_FistAttack2() { ActiveAttackObj("FA2"); }
    void KeyEvent_FistAttack3() { ActiveAttackObj("FA3"); }
    void KeyEvent_SlashAttack() { ActiveAttackObj("SlashAttack"); }
    void OnKeyEventCannonFire();

    // --- The short dash, and the charge that ends in a blow
    void StartDash();
    void StopDash();
    void OnKeyEventDashStart();
    void OnKeyEventDashAtk();
    void StopCharge() { StopRoutine(charge); }

    // --- Sounds
    void OnKeyEventFootStepSFX() { Post("Play_C1BOSS_MoveStep"); }
    void OnKeyEventClapSoundEffect() { Post(punchAudio); }
    void KeyEvent_SlashAttackChargeSound() { Post(slashAttackAudio); }
    void KeyEvent_ProvocationSFX() { Post(provokeAudio); }

    void OnSetIn() override;
    void OnAnimationEventAffect(uint32_t stateHash) override;
    void OnAnimationEventRelease(uint32_t stateHash) override;
    void OnStateEnterEvent(const std::string& eventName) override;
    void OnStart() override;

private:
    void Post(const std::string& sound);
    void StrikeForward(const std::string& blow, const ExtraMovementData& step);
    void AimAtPlayer(Ref<BulletBase> missile);
    Routine Dashing();

    std::shared_ptr<ExtraMovementHandler> _dashHandler;
    RoutineHandle charge;
};
