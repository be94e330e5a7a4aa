#include "bosses/boss6/Boss6ActionManager.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/UnitPart.h"
#include "bosses/boss6/Boss6FlyDisk.h"
#include "bosses/boss6/Bullet_Boss6Marble.h"
#include "bosses/guns/GunBase.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "player/camera/CameraController.h"

REGISTER_COMPONENT(Boss6ActionManager) {
    using Self = Boss6ActionManager;
    Field("eyeEffect", &Self::fireEyeEffect);
    Field("jetEffect", &Self::backJetEffect);
    Field("floatingEffect", &Self::floatingEffect);
    Field("leftCalmEffect", &Self::leftDiskNormalEffect);
    Field("leftAngryEffect", &Self::leftDiskAngryEffect);
    Field("rightCalmEffect", &Self::rightDiskNormalEffect);
    Field("rightAngryEffect", &Self::rightDiskAngryEffect);
    Field("leftStepEffect", &Self::leftStepEffect);
    Field("rightStepEffect", &Self::rightStepEffect);
    Field("rampageSound", &Self::rampageAudio);
    Field("stiffSound", &Self::stiffAudio);
    Field("chargeSound", &Self::shootMarbleChargeAudio);
    Field("leftHand", &Self::leftHand);
    Field("rightHand", &Self::rightHand);
    Field("leftGun", &Self::leftGunBase);
    Field("rightGun", &Self::rightGunBase);
    Field("marbleGun", &Self::marbleGunBase);

    Operation("KeyEvent_LeftStep", &Self::KeyEvent_LeftStep);
    Operation("KeyEvent_rightStep", &Self::KeyEvent_rightStep);
    Operation("KeyEvent_TransferFireEye", &Self::KeyEvent_TransferFireEye);
    Operation("KeyEvent_StampMoveForward", &Self::KeyEvent_StampMoveForward);
    Operation("KeyEvent_StampAttack", &Self::KeyEvent_StampAttack);
    Operation("KeyEvent_KickAttack", &Self::KeyEvent_KickAttack);
    Operation("KeyEvent_DiskAttackSound", &Self::KeyEvent_DiskAttackSound);
    Operation("KeyEvent_DiskAttack", &Self::KeyEvent_DiskAttack);
    Operation("KeyEvent_FlyDisk", &Self::KeyEvent_FlyDisk);
    Operation("KeyEvent_LeftHandDiskFire", &Self::KeyEvent_LeftHandDiskFire);
    Operation("KeyEvent_RightHandDiskFire", &Self::KeyEvent_RightHandDiskFire);
    Operation("KeyEvent_LaunchMarbleCharge", &Self::KeyEvent_LaunchMarbleCharge);
    Operation("KeyEvent_LaunchMarble", &Self::KeyEvent_LaunchMarble);
}

void Boss6ActionManager::OnSetIn() {
    ActionManagerBase::OnSetIn();
    m_Boss6Controller = MasterUnit()->Get<Boss6Controller>();
    MasterUnit()->Get<UnitCore>()->OnUnitPartDeadEvent.Add(this, &Boss6ActionManager::OnPartBroken);
    marbleGunBase->OnBulletFired.Add(this, &Boss6ActionManager::OnMarbleFired);
}

void Boss6ActionManager::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "Rampage") Sound::Post(rampageAudio, object);
    if (eventName == "Stiff") Sound::Post(stiffAudio, object);
    if (eventName == "PickupDisk") TakeDisk();
    if (eventName == "Walk") m_Boss6Controller->walkingSmokeEffect->SetActive(true);
}

// --- The second form

void Boss6ActionManager::LightFires() {
    for (Ref<SceneObject> effect : {fireEyeEffect, floatingEffect, backJetEffect}) effect->SetActive(true);
    for (Side side : {Side::Left, Side::Right}) SetHolding(side, !IsEmpty(side));
}

void Boss6ActionManager::KeyEvent_TransferFireEye() {
    LightFires();
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Rampage");
}

void Boss6ActionManager::PutOutFires() {
    for (Ref<SceneObject> effect : {fireEyeEffect, floatingEffect, backJetEffect}) effect->SetActive(false);
}

// --- Feet

void Boss6ActionManager::Step(Ref<SceneObject> effect) {
    Sound::Post("Play_BOSS6_FootStep", object);
    if (CameraController::instance) CameraController::instance->DoShake(0.5f, 0.1f, 5, false, true, 0.1f);
    EngineExtendAPI::ReActive(effect);
}

void Boss6ActionManager::KeyEvent_StampMoveForward() {
    constexpr float Stride = 2.9f, Duration = 0.85f, Hesitation = 0.15f * Duration;
    Ref<SceneObject> boss = m_Boss6Controller->object;
    Tween::MoveTo(boss, m_Boss6Controller->Footing() + boss->Forward() * Stride, Duration - Hesitation)
        .Id(m_Boss6Controller)
        .Delay(Hesitation)
        .Ease(Ease::InOutSine);
}

void Boss6ActionManager::KeyEvent_StampAttack() {
    Sound::Post("Play_BOSS6_Stamp", object);
    ActiveAttackObj(m_Boss6Controller->ChosenSide() == Side::Left ? "LeftSmash" : "RightSmash");
}

void Boss6ActionManager::KeyEvent_KickAttack() {
    Sound::Post("Play_BOSS6_Kick", object);
    ActiveAttackObj(m_Boss6Controller->ChosenSide() == Side::Left ? "LeftKick" : "RightKick");
}

// --- Disks

// A disk that comes into a hand, or is held when he changes, burns.
void Boss6ActionManager::SetHolding(Side side, bool isHolding) {
    bool isLeft = side == Side::Left;
    (isLeft ? isLeftDiskEmpty : isRightDiskEmpty) = !isHolding;
    (isLeft ? leftDiskNormalEffect : rightDiskNormalEffect)->SetActive(false);
    (isLeft ? leftDiskAngryEffect : rightDiskAngryEffect)->SetActive(isHolding);
    Ref<SceneObject> disk = Hand(side)->Child(0);
    for (const auto& renderer : disk->GetAllBelow<MeshRenderer>(Which::All)) renderer->SetEnabled(isHolding);
    for (const auto& collider : disk->GetAllBelow<Collider>()) collider->SetEnabled(isHolding);
}

void Boss6ActionManager::OnPartBroken(Ref<UnitPart> part) {
    for (Side side : {Side::Left, Side::Right}) {
        if (part->object->IsBelow(Hand(side).Get())) SetHolding(side, false);
    }
}

void Boss6ActionManager::KeyEvent_DiskAttackSound() { Sound::Post("Play_BOSS6_DiskSwing", object); }

void Boss6ActionManager::KeyEvent_FlyDisk() {
    Side side = m_Boss6Controller->ChosenSide();
    if (IsEmpty(side)) return;   // struck out of his hand while he wound up
    SetHolding(side, false);
    Ref<Boss6FlyDisk> disk = Instantiate<Boss6FlyDisk>("Models/FlyDisk", Hand(side)->Position());
    disk->throwByBoss = true;
    disk->StartFlyAttack();
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("FlyDisk");
}

void Boss6ActionManager::TakeDisk() {
    Ref<SceneObject> disk = m_Boss6Controller->diskToBePicked();
    if (!disk) return;
    Side side = m_Boss6Controller->ChosenSide();
    SetHolding(side, true);
    disk->SetPosition(Hand(side)->Position());
    disk->Destroy();
}

// --- Guns

void Boss6ActionManager::Shoot(Ref<GunBase> gun) {
    Sound::Post("Play_BOSS6_ShootDiskBullet", object);
    gun->StartFire();
}

void Boss6ActionManager::KeyEvent_LaunchMarbleCharge() { Sound::Post(shootMarbleChargeAudio, object); }

void Boss6ActionManager::KeyEvent_LaunchMarble() {
    Sound::Post("Play_BOSS6_ShootMarbles", object);
    marbleGunBase->BulletLifeTime = marbleLauncherBulletLifeTime;
    marbleGunBase->StartFire();
}

// Each by itself: one that comes out of the pool would keep the count of an earlier volley.
void Boss6ActionManager::OnMarbleFired(Ref<BulletBase> bullet) {
    bullet->Get<Bullet_Boss6Marble>()->max_HitWallCount = marbleCollisionDeathCount;
}
