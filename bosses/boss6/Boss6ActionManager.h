#pragma once

#include "bosses/boss6/Boss6Controller.h"
#include "units/actions/ActionManagerBase.h"

class BulletBase;
class GunBase;
class UnitPart;

// Turns what the moves of Discus Rex call into blows, shots and thrown disks, and knows what his hands hold.
class Boss6ActionManager : public ActionManagerBase {
public:
    using Side = Boss6Controller::Side;

    // --- Effects
    Ref<SceneObject> fireEyeEffect, backJetEffect, floatingEffect;   // of the second form
    Ref<SceneObject> leftDiskNormalEffect, leftDiskAngryEffect, rightDiskNormalEffect, rightDiskAngryEffect;
    Ref<SceneObject> leftStepEffect, rightStepEffect;
    std::string rampageAudio, stiffAudio, shootMarbleChargeAudio;

    // --- Weapons
    Ref<SceneObject> leftHand, rightHand;   // the first child of each is the disk that it holds
    Ref<GunBase> leftGunBase, rightGunBase, marbleGunBase;
    bool isLeftDiskEmpty = false, isRightDiskEmpty = false;   // the hand has thrown or lost its disk
    float marbleLauncherBulletLifeTime = 0;
    int marbleCollisionDeathCount = 0;

    bool IsEmpty(Side side) const { return side == Side::Left ? isLeftDiskEmpty : isRightDiskEmpty; }
    void LightFires();
    void PutOutFires();

    void KeyEvent_LeftStep() { Step(leftStepEffect); }
    void KeyEvent_rightStep() { Step(rightStepEffect); }
    void KeyEvent_TransferFireEye();
    void KeyEvent_StampMoveForward();
    void KeyEvent_StampAttack();
    void KeyEvent_KickAttack();
    void KeyEvent_DiskAttackSound();
    void KeyEvent_DiskAttack() { ActiveAttackObj("DiskAttack"); }
    void KeyEvent_FlyDisk();
    void KeyEvent_LeftHandDiskFire() { Shoot(leftGunBase); }
    void KeyEvent_RightHandDiskFire() { Shoot(rightGunBase); }
    void KeyEvent_LaunchMarbleCharge();
    void KeyEvent_LaunchMarble();

    void OnSetIn() override;
    void OnStateEnterEvent(const std::string& eventName) override;

private:
    Ref<SceneObject> Hand(Side side) const { return side == Side::Left ? leftHand : rightHand; }
    void SetHolding(Side side, bool isHolding);
    void TakeDisk();
    void Step(Ref<SceneObject> effect);
    void Shoot(Ref<GunBase> gun);
    void OnPartBroken(Ref<UnitPart> part);
    void OnMarbleFired(Ref<BulletBase> bullet);

    Ref<Boss6Controller> m_Boss6Controller;
};
