#pragma once

#include "bosses/boss13/Boss13ActionsBase.h"

class GunBase;

// The blows, dashes and shots of General Flotilla's mech.
class Boss13ActionManager : public Boss13ActionsBase {
public:
    Ref<SceneObject> m_IceOnGroundPrefab;
    std::string drawSwordAudio, moveStepAudio, stiffAudio, rushStopAudio, rotateStopAudio, stiffGetUpAudio;
    // --- The series of short dashes
    float m_DashDistance = 9.5f, m_DashTime = 0.25f;
    int m_DashCount = 5;
    Ref<SceneObject> m_DashGroundEffect;
    // --- The charge; seconds
    float accelerateDuration = 0.35f;
    float m_DashAttackDuration = 1.5f;   // from its start until it slows down
    float slowDownDuration = 0.35f;
    float maxSpeed = 35;
    // --- The rifle
    Ref<GunBase> m_LazerGunLauncher;
    int m_LazerGunShootMaxCount = 5;

    Boss13ActionManager() : Boss13ActionsBase(2) {}

    void KeyEvent_MoveStep() { Play(moveStepAudio); }
    void KeyEvent_DrawSword() { Play(drawSwordAudio); }
    void KeyEvent_ContinuousDashAttackStart();
    void KeyEvent_ContinuousDashAttackEnd() { m_DashGroundEffect->SetActive(false); }
    void KeyEvent_TripleAttack() { ActiveAttackObj("TripleAttack"); }
    void KeyEvent_HorizontalCut() { ActiveAttackObj("HengKan"); }
    void KeyEvent_RotatingAttack();
    void KeyEvent_RotatingAttackStop() { Play(rotateStopAudio); }
    void KeyEvent_DashStopSound() { Play(rushStopAudio); }
    void KeyEvent_LazerGunFire();
    void KeyEvent_IceLauncherFire();

    void BreakOff() override;
    void OnSetIn() override;
    void OnStateEnterEvent(const std::string& eventName) override;

private:
    void Play(const std::string& sound);
    Routine DashAtPlayer();
    void EndDashes();
    Routine Charge();
    float ChargeSpeedAt(float clock) const;
    Routine Whirl();
    void EndShots();

    int m_CurrentAttackDone = 0;
    int m_CurrentLazerGunShootCount = 0;
};
