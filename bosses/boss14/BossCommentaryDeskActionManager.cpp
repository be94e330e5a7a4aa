/*
 * Carries out the slime's attacks in steps that are called by name. A spit takes two of them:
 * KeyEvent_SlimeShoot starts the mouth gun, whose OnBulletFired hands the bullet to Lob, and
 * KeyEvent_SlimeShootOnGround later puts the puddle where Lob aimed. Lob leaves that place in
 * m_TargetPos, so the puddle has to come after the shot. The controller puts on the warning
 * colours when an attack is chosen, and they are taken back here, when the dash ends or the puddle
 * forms.
 */
#include "bosses/boss14/BossCommentaryDeskActionManager.h"

#include "bosses/boss14/BossCommentaryDeskController.h"
#include "bosses/guns/GunBase.h"
#include "core/util/CommonUtil.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "player/camera/CameraController.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"
#include "units/movement/ParabolaMovementUtil.h"

REGISTER_COMPONENT(BossCommentaryDeskActionManager) {
    using Self = BossCommentaryDeskActionManager;
    Field("mouth", &Self::m_MouthGun);
    Field("puddle", &Self::m_SlimeOnGround);
    Field("spitMark", &Self::spitMark);
    Field("dashEffect", &Self::m_SlimeDashFx);
    Field("chargeSound", &Self::slimeChargeAudio);
    Field("formSound", &Self::slimeFormAudio);
    Field("stiffSound", &Self::stiffAudio);
    Field("jumpSound", &Self::jumpAudio);
    Field("dashDistance", &Self::m_TargetDashDistance);
    Field("shotSpeed", &Self::m_ShootBulletSpeed);
    Field("shotDistance", &Self::m_ShootBulletDistance);
    Operation("KeyEvent_SFX_SlimeCharge", &Self::KeyEvent_SFX_SlimeCharge);
    Operation("KeyEvent_SFX_SlimeForm", &Self::KeyEvent_SFX_SlimeForm);
    Operation("KeyEvent_SFX_Stiff", &Self::KeyEvent_SFX_Stiff);
    Operation("KeyEvent_SFX_Jump", &Self::KeyEvent_SFX_Jump);
    Operation("KeyEvent_SFX_SlimeJumpDown", &Self::KeyEvent_SFX_SlimeJumpDown);
    Operation("KeyEvent_TransformToStateTwo", &Self::KeyEvent_TransformToStateTwo);
    Operation("KeyEvent_SlimeJumpAttack", &Self::KeyEvent_SlimeJumpAttack);
    Operation("KeyEvent_StartSlimeDashAttack", &Self::KeyEvent_StartSlimeDashAttack);
    Operation("KeyEvent_SlimeShoot", &Self::KeyEvent_SlimeShoot);
    Operation("KeyEvent_SlimeShootOnGround", &Self::KeyEvent_SlimeShootOnGround);
}

static void ShakeBySlime(float size, float seconds, float frequency) {
    constexpr float FadeOutTime = 0.2f;
    if (CameraController::instance)
        CameraController::instance->DoShake(size, seconds, frequency, false, true, FadeOutTime);
}

// Lob is tied to the gun and not to KeyEvent_SlimeShoot, because a bullet can be steered only once
// it exists.
void BossCommentaryDeskActionManager::OnStart() {
    m_MouthGun->OnBulletFired.Add(this, &BossCommentaryDeskActionManager::Lob);
}

void BossCommentaryDeskActionManager::Play(const std::string& sound) { Sound::Post(sound, object); }

void BossCommentaryDeskActionManager::ResetColors() {
    MasterUnit()->Get<BossCommentaryDeskController>()->ResetAdBoardAndScreenColor();
}

void BossCommentaryDeskActionManager::KeyEvent_SFX_SlimeJumpDown() { ShakeBySlime(2, 0.4f, 15); }
void BossCommentaryDeskActionManager::KeyEvent_TransformToStateTwo() { MasterUnit()->ReBirthOnWaitBirth(1); }

// The dash lasts half a second however long its way is, so a short one is slower: 15 units make 30
// a second, 6 units make 12.
void BossCommentaryDeskActionManager::KeyEvent_StartSlimeDashAttack() {
    constexpr float WallDistance = 5, Duration = 0.5f;
    Ref<SceneObject> slime = MasterUnit()->object;
    m_SlimeDashFx->SetActive(true);
    const Vec3 start = MasterUnit()->Get<BossCommentaryDeskController>()->Footing();
    float length =
        CommonUtil::CheckIfMovementHitWall(start, slime->Forward(), m_TargetDashDistance, WallDistance);
    // Runs on completion and on a kill, so that a dash broken off halfway doesn't leave its effect
    // and the warning colours on. A second run would just set the same states again.
    auto end = [this] {
        ResetColors();
        m_SlimeDashFx->SetActive(false);
    };
    Tween::MoveTo(slime, start + slime->Forward() * length, Duration).OnComplete(end).OnKill(end);
    ActiveAttackObj("SlimeDashAttack");
    ShakeBySlime(1, 0.2f, 10);
    Play("Play_BOSS14_SlimeDash");
}

void BossCommentaryDeskActionManager::KeyEvent_SlimeShoot() { m_MouthGun->StartFire(); }

void BossCommentaryDeskActionManager::Lob(Ref<BulletBase> bullet) {
    constexpr float Height = 0.6f;
    // Flattened before it is normalised, so that a tilt of the object doesn't shorten the throw.
    m_TargetPos = MasterUnit()->Position() + Normalized(Flat(object->Forward())) * m_ShootBulletDistance;
    m_TargetPos.y = Height;
    // The mark lives as long as the flight over the ground: 15 units at 15 a second make one
    // second.
    Instantiate(spitMark, Flat(m_TargetPos))->DestroyAfter(m_ShootBulletDistance / m_ShootBulletSpeed);
    ParabolaMovementUtil::MoveBySpeed(bullet->object, bullet->Position(), m_TargetPos, m_ShootBulletSpeed,
                                      true);
}

// Uses the goal of the latest bullet. The plain reset is enough, since the green of this attack
// has no antenna effects.
void BossCommentaryDeskActionManager::KeyEvent_SlimeShootOnGround() {
    Instantiate(m_SlimeOnGround, m_TargetPos);
    ResetColors();
}
