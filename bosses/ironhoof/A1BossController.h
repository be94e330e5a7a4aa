#pragma once

#include "bosses/BossControllerBase.h"
#include "engine/tween/Curve.h"

class A1BossArmGunControl;
class A1BossMainGunControl;
class A1BossMissileLauncherControl;
class A1BossUpperPart;
class Boss4ActionManager;
class Collider;
class UnitPartLookTargetController;

// Ironhoof, a turret on four legs with two gatlings, a main gun and a rack of missiles, all of which can be
// broken off. It stomps, jumps and blows off steam at whoever comes near. A1BossJumps.cpp has jumps and waves.
class A1BossController : public BossControllerBase {
public:
    std::string JumpDamKey;                         // of a numerical value that replaces the factor
    float JumpDamFacotr = 1;                        // of its attack, for waves that hurt
    Curve JumpCurve = Curve::Linear(0, 1, 1, -1);   // upward speed; it comes down only if its area is 0
    Ref<A1BossUpperPart> UpperPart;
    Ref<Collider> RootCollider;
    Ref<SceneObject> landingMark;   // is kept where the jump will end
    // Left front, right front, left back, right back.
    std::vector<Ref<SceneObject>> LegTransformLists, LegStampFx;
    Ref<SceneObject> PushSmokeLFx, PushSmokeRFx, SmokeFxObj, SmokeFxObjFire, GetMadFxObj, GetMadLightFx;
    std::string breakDownAudio, jumpAudio, jumpEndAudio, smokeBurstAudio, shockWaveAudio;

    // --- Weapons
    bool IsMainGunWork() const;
    bool IsMissileWork() const;
    bool IsAnyArmGunWork() const;
    bool IsleftArmGunWork() const;
    bool IsRightArmGunWork() const;
    void FireGatlin();
    void FireMainGun();
    void FireMainGunFast();
    void FireMissles();
    void FireThreeConsistMissles();

    // --- Other moves
    // Shots and waves come at once, so the tree has the body announce them: a trigger of the animator. Ends when the
    // body has begun, which may still have to come to a halt: { "await": "Announce('Fire')" }
    Routine Announce(std::string move);
    void Trimple();
    void SummonSomeRobots();
    void Provocation();
    void StartShowSmoke();
    void ShutDownFx();

    // --- Jumps and waves
    void JumpToPosition(const Vec3& targetPosition);
    void JumpToTarget(Ref<SceneObject> target);
    void JumpToTargetWithForecast(Ref<SceneObject> target);
    void JumpRandom();
    void LocalJumpOrder();
    void ShockWaveWithWarnning();
    void ShockFireWaveWithWarnning();
    void ShockWave() { PushWave(false, false); }
    void FireShockWave() { PushWave(true, true); }

    // --- Out of order
    void BreakDown();
    void ReBoot();
    bool IsBrokenDown() const { return isBrokenDown; }

    // --- From the states of its animator
    void OnProvocationEnter();
    void OnProvocationExit();
    void ReBootEnd();
    void JumpToTargetAnimatorCallback();
    void LocalSmallJump();

    void StartAI() override;
    void StopAI() override;
    void OnDead() override;
    void OnFreezeStateChange(bool getFreeze) override;
    void OnUpdateMoveAnimationState() override;
    void OnReceivedEvent(const std::string& eventName, Ref<SceneObject> target) override;
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void After(float seconds, std::function<void()> action);   // unless it breaks down before
    bool LaunchMissiles();
    void SetWeaponsActive(bool state);
    void Land();
    void WarnOfWave(Ref<SceneObject> smoke, std::function<void()> wave);
    void PushWave(bool doesDamage, bool isFire);
    void ShowWave(bool doesDamage, bool isFire);

    Ref<UnitPartLookTargetController> _unitLookTargetController;
    Ref<Boss4ActionManager> m_Boss4ActionManager;
    std::vector<Ref<A1BossArmGunControl>> _gatlins;   // from left to right
    Ref<A1BossMainGunControl> _mainGun;
    Ref<A1BossMissileLauncherControl> _missileLauncher;
    Vec3 _jumpTargetPosition{0};
    bool _isProvocation = false;
    bool isBrokenDown = false;
};
