#pragma once

#include "units/actions/ActionManagerBase.h"

class Boss1Controller;
class Boss1Core;
class UnitPart;
class UpdateFlyCollider;

// Turns what the giant's moves call into blows, thrown hammers, leaps, effects and sounds.
class Boss1ActionManager : public ActionManagerBase {
public:
    // --- Effects; each begins anew when it is shown
    Ref<SceneObject> idleFx, moveFx;   // while it stands, while it walks
    Ref<SceneObject> transferFX;       // while it takes the huge hammer
    Ref<SceneObject> leftSmokeFx, rightSmokeFx;
    Ref<SceneObject> leftHammerSFx, rightHammerSFx;
    Ref<SceneObject> HugeHammerRotateFx, HugeHammerAttackFx, HugeHammerGroundFx;
    Ref<SceneObject> ShakeGroundFx, BigsmashWarning, JumpEndFx;

    // --- Hammers
    Ref<SceneObject> hammerHandle;   // shown in the first challenge
    Ref<SceneObject> leftHand, rightHand;
    Ref<SceneObject> bigHammerDropPoint;
    Ref<SceneObject> smallHammerPrefab, bigHammerPrefab;   // templates of those that fly
    Ref<UpdateFlyCollider> boxCollider_L, boxCollider_R;   // the hit boxes of thrown ones
    Ref<UpdateFlyCollider> flyHammerLFx, flyHammerRFx;
    Ref<UpdateFlyCollider> landingBlow;   // the hit box of a leap, which waits where it ends

    float cameraShakeSizeSmall = 0.5f, cameraShakeSizeHuge = 1;
    std::string bigRotateAttackAudio, getBigHammerAudio;

    // --- Blows
    void KeyEvent_LeftPound() { ActiveAttackObj("LeftPound"); }
    void KeyEvent_RightPound() { ActiveAttackObj("RightPound"); }
    void KeyEvent_LeftBrandish() { Strike("LeftBrandish", 1); }
    void KeyEvent_RightBrandish() { Strike("RightBrandish", 1); }
    void KeyEvent_Slap() { Strike("Slap", 1); }
    void KeyEvent_RotateAttack() { Strike("RotateAttack", 6); }
    void KeyEvent_Transfer() { ActiveAttackObj("TransferPush"); }
    void KeyEvent_HeavyPound();
    void KeyEvent_HeavyPoundQuake() { Strike("HeavyPoundQuake", 1); }
    void KeyEvent_StartJump() { Strike("JumpAttack", 4); }
    void KeyEvent_HeavyConsistantAttack();
    void KeyEvent_HugeHammerRotateAttack();
    void KeyEvent_RunHugeHammerRotateAttack() { ActiveAttackObj("HugeHammerRotateAttack"); }

    // --- Hammers and leaps
    void KeyEvent_ThrowSmallHammers_L();
    void KeyEvent_ThrowSmallHammers_R();
    void KeyEvent_ThrowSmallHammers();   // both away, out of the arena
    void KeyEvent_GetBigHammers();
    void KeyEvent_UseJumpAttack();

    // --- Effects
    void KeyEvent_ShakeCameraSmall();
    void KeyEvent_ShakeCameraHuge();
    void KeyEvent_ShakeCameraQuake();
    void KeyEvent_HugeHammerRotatePlaySound();
    void KeyEvent_HugeHammerOpenFx();
    void HammerSOpenFxL();
    void HammerSOpenFxR();
    void HammerSOpenFxLR();
    void HeavyPoundQuakeWarning();
    void ShutDownFx();

    void OnSetIn() override;
    void OnAnimationEventAffect(uint32_t stateHash) override;
    void OnAnimationEventRelease(uint32_t stateHash) override;
    void OnStateEnterEvent(const std::string& eventName) override;
    void OnStateExitEvent(const std::string& eventName) override;

private:
    void Strike(const std::string& blow, float effectSeconds);
    void Throw(const std::string& blow, Ref<UnitPart> hammer, Ref<SceneObject> hand,
               Ref<UpdateFlyCollider> hitBox, Ref<UpdateFlyCollider> effect);
    void TossAway(Ref<UnitPart> hammer, Ref<SceneObject> hand, const Vec3& target);
    void ShortenJump(const Vec3& from);
    void ShutDownFxAfter(float seconds);
    Routine HugeHammerRotatePlaySound();

    Ref<Boss1Controller> m_H1BossController;
    Ref<Boss1Core> core;
    RoutineHandle spinSounds;
};
