#pragma once

#include "units/actions/ActionManagerBase.h"

#include <functional>
#include <optional>

class BulletBase;
class GunBase;

// Quickdraw Dan's shots, punches and lasso, and what his fans throw to him.
class J1BossActionManager : public ActionManagerBase {
public:
    Ref<GunBase> leftRevolver, rightRevolver, rightRevolverDuel, kataGun, gatlin;
    Ref<SceneObject> hatNormal, hatBrown, hatGreen;   // the brown one is for challenges
    Ref<SceneObject> brownHatProp;
    // What is thrown, and the places on his body that it flies from or to
    Ref<SceneObject> gatlinPrefab, hatGreenPrefab, hpPrefab, ropePrefab;
    Ref<SceneObject> gatlinFallPos, hatFallPos, ropeThrowPos;
    Ref<SceneObject> ropeHandFx, ropeGroundFx, gatlinAttackFx, gatlinAttackGroundFx, battleGunShootFx;
    std::string performAudio, rollAudio, performGatlinAudio, punchChargeAudio, gatlinAttackAudio,
        ropeRollAudio, ropeThrowAudio;

    // --- Shots
    void KeyEvent_UseTwoGuns();
    void KeyEvent_RollThenShoot();
    void KeyEvent_ContinuousFire();
    void KeyEvent_RandomFire();
    void KeyEvent_GunKata();
    void KeyEvent_TransferIntoTwoGun() {}
    void KeyEvent_GatlinStandFire();
    void KeyEvent_GatlinMoveFire();

    // --- Blows
    void KeyEvent_UseGatlinAttack();
    void KeyEvent_UseGatlinAttackOpenFx();
    void KeyEvent_UseGatlinAttackOpenFxGround();
    void KeyEvent_OnePunch() { Punch("OnePunch", 3, 0.25f); }
    void KeyEvent_RightPunch() { Punch("RightPunch", 1.5f, 0.1f); }
    void KeyEvent_LeftPunch() { Punch("LeftPunch", 1.5f, 0.1f); }
    void KeyEvent_UseRopePreyOpenFx();
    void KeyEvent_UseRopePrey();

    // --- Gifts from the stands; empty ones throw nothing.
    void KeyEvent_PlayPerformanceSound();
    void KeyEvent_PerformGatlinSound();
    void KeyEvent_OnPerformanceThrowItem();
    void KeyEvent_ThrowGatlin();
    void AudienceDropHpToBoss();

    // --- The duel
    void KeyEvent_ThrowGun();
    void KeyEvent_UseGunInDuel();

    void ActionConfigInit() override;
    void OnStateEnterEvent(const std::string& eventName) override;
    void OnStateExitEvent(const std::string& eventName) override;
    void OnStart() override;

private:
    void KataGun_OnFireBulletEvent(Ref<BulletBase> bullet);
    void Lunge(const Vec3& direction, float distance, float seconds);
    void Punch(const std::string& blow, float distance, float seconds);
    void RollAway();
    void ThrowFromStands(Ref<SceneObject> gift, Ref<SceneObject> target, float seconds,
                         std::function<void()> onCatch);
    void WearGreenHat();
};
