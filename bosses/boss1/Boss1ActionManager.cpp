#include "bosses/boss1/Boss1ActionManager.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "bosses/boss1/Boss1Controller.h"
#include "bosses/boss1/Boss1Core.h"
#include "bosses/moves/UpdateFlyCollider.h"
#include "core/time/TimeComponent.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/UnpausedTime.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "player/camera/CameraController.h"
#include "player/camera/TargetGroupSet.h"
#include "props/PropAddRigPower.h"
#include "units/hitboxes/HitBoxMark.h"
#include "units/movement/ParabolaMovementUtil.h"

#include <algorithm>

REGISTER_COMPONENT(Boss1ActionManager) {
    using Self = Boss1ActionManager;
    Field("idleEffect", &Self::idleFx);
    Field("walkEffect", &Self::moveFx);
    Field("transferEffect", &Self::transferFX);
    Field("leftSmoke", &Self::leftSmokeFx);
    Field("rightSmoke", &Self::rightSmokeFx);
    Field("leftHammerEffect", &Self::leftHammerSFx);
    Field("rightHammerEffect", &Self::rightHammerSFx);
    Field("hugeSpinEffect", &Self::HugeHammerRotateFx);
    Field("hugeStrikeEffect", &Self::HugeHammerAttackFx);
    Field("hugeGroundEffect", &Self::HugeHammerGroundFx);
    Field("shakeGroundEffect", &Self::ShakeGroundFx);
    Field("quakeWarning", &Self::BigsmashWarning);
    Field("landingEffect", &Self::JumpEndFx);
    Field("handle", &Self::hammerHandle);
    Field("leftHand", &Self::leftHand);
    Field("rightHand", &Self::rightHand);
    Field("hugeHammerPlace", &Self::bigHammerDropPoint);
    Field("smallHammer", &Self::smallHammerPrefab);
    Field("hugeHammer", &Self::bigHammerPrefab);
    Field("smallShake", &Self::cameraShakeSizeSmall);
    Field("hugeShake", &Self::cameraShakeSizeHuge);
    Field("leftFlyingBlow", &Self::boxCollider_L);
    Field("rightFlyingBlow", &Self::boxCollider_R);
    Field("leftFlyingEffect", &Self::flyHammerLFx);
    Field("rightFlyingEffect", &Self::flyHammerRFx);
    Field("landingBlow", &Self::landingBlow);
    Field("spinSound", &Self::bigRotateAttackAudio);
    Field("hugeHammerSound", &Self::getBigHammerAudio);

    Operation("KeyEvent_LeftPound", &Self::KeyEvent_LeftPound);
    Operation("KeyEvent_RightPound", &Self::KeyEvent_RightPound);
    Operation("KeyEvent_ShakeCameraSmall", &Self::KeyEvent_ShakeCameraSmall);
    Operation("KeyEvent_ShakeCameraHuge", &Self::KeyEvent_ShakeCameraHuge);
    Operation("KeyEvent_ShakeCameraQuake", &Self::KeyEvent_ShakeCameraQuake);
    Operation("KeyEvent_LeftBrandish", &Self::KeyEvent_LeftBrandish);
    Operation("KeyEvent_RightBrandish", &Self::KeyEvent_RightBrandish);
    Operation("KeyEvent_Slap", &Self::KeyEvent_Slap);
    Operation("KeyEvent_Transfer", &Self::KeyEvent_Transfer);
    Operation("KeyEvent_RotateAttack", &Self::KeyEvent_RotateAttack);
    Operation("KeyEvent_HeavyPound", &Self::KeyEvent_HeavyPound);
    Operation("KeyEvent_HeavyPoundQuake", &Self::KeyEvent_HeavyPoundQuake);
    Operation("KeyEvent_StartJump", &Self::KeyEvent_StartJump);
    Operation("KeyEvent_HeavyConsistantAttack", &Self::KeyEvent_HeavyConsistantAttack);
    Operation("KeyEvent_HugeHammerRotateAttack", &Self::KeyEvent_HugeHammerRotateAttack);
    Operation("KeyEvent_RunHugeHammerRotateAttack", &Self::KeyEvent_RunHugeHammerRotateAttack);
    Operation("KeyEvent_HugeHammerRotatePlaySound", &Self::KeyEvent_HugeHammerRotatePlaySound);
    Operation("KeyEvent_HugeHammerOpenFx", &Self::KeyEvent_HugeHammerOpenFx);
    Operation("KeyEvent_ThrowSmallHammers_L", &Self::KeyEvent_ThrowSmallHammers_L);
    Operation("KeyEvent_ThrowSmallHammers_R", &Self::KeyEvent_ThrowSmallHammers_R);
    Operation("KeyEvent_ThrowSmallHammers", &Self::KeyEvent_ThrowSmallHammers);
    Operation("KeyEvent_GetBigHammers", &Self::KeyEvent_GetBigHammers);
    Operation("KeyEvent_UseJumpAttack", &Self::KeyEvent_UseJumpAttack);
}

namespace {

void Begin(Ref<SceneObject> effect) {
    if (effect) EngineExtendAPI::ReActive(effect);
}
void Show(Ref<SceneObject> effect, bool isShown) {
    if (effect) effect->SetActive(isShown);
}
// What it has thrown up still settles.
void Finish(Ref<SceneObject> effect) {
    if (effect) effect->Get<ParticleSystem>()->Stop();
}

void ShakeCamera(float size, float seconds, float frequency, float fadeOutTime) {
    if (!CameraController::instance) return;
    CameraController::instance->DoShake(size, seconds, frequency, false, true, fadeOutTime);
}

void HideInHand(UnitPart& hammer) {
    for (const Ref<Drawable>& renderer : hammer.object->GetAllBelow<Drawable>(Which::All)) {
        renderer->SetEnabled(false);
    }
}

}   // namespace

void Boss1ActionManager::OnSetIn() {
    ActionManagerBase::OnSetIn();
    m_H1BossController = MasterUnit()->Get<Boss1Controller>();
    core = MasterUnit()->Get<Boss1Core>();
}

// --- Blows

void Boss1ActionManager::Strike(const std::string& blow, float effectSeconds) {
    ActiveAttackObj(blow);
    ShutDownFxAfter(effectSeconds);
}

void Boss1ActionManager::KeyEvent_HeavyPound() {
    ActiveAttackObj("HeavyPound");
    Begin(HugeHammerGroundFx);
}

void Boss1ActionManager::KeyEvent_HeavyConsistantAttack() {
    bool isChallenge = BattleManager::challengeBattleIndex == 1;
    ActiveAttackObj(isChallenge ? "HeavyConsistAttack(Challenge1)" : "HeavyConsistAttack");
}

void Boss1ActionManager::KeyEvent_HugeHammerRotateAttack() {
    Strike("HugeHammerRotateAttack", 5.5f);
    Begin(HugeHammerRotateFx);
}

// --- Thrown hammers

void Boss1ActionManager::KeyEvent_ThrowSmallHammers_L() {
    Throw("FlyHammer_L", core->leftHammer, leftHand, boxCollider_L, flyHammerLFx);
}
void Boss1ActionManager::KeyEvent_ThrowSmallHammers_R() {
    Throw("FlyHammer_R", core->rightHammer, rightHand, boxCollider_R, flyHammerRFx);
}

void Boss1ActionManager::Throw(const std::string& blow, Ref<UnitPart> hammer, Ref<SceneObject> hand,
                               Ref<UpdateFlyCollider> hitBox, Ref<UpdateFlyCollider> effect) {
    constexpr float Speed = 20, InFrontOfHand = 2;
    if (!Boss1Core::IsInHand(hammer)) return;
    HideInHand(*hammer);
    if (Ref<BoxCollider> collider = hammer->Get<BoxCollider>()) collider->SetEnabled(false);

    // Down the very lane that its hit box has shown.
    const Vec3 lane = hitBox->Position(), forward = hitBox->object->Forward();
    float end = hitBox->Get<HitBoxMark>()->Way();
    float start = std::min(Dot(hand->Position() - lane, forward) + InFrontOfHand, end);
    Vec3 height = Up * (hand->Position().y - lane.y);
    Ref<SceneObject> thrown =
        Instantiate(smallHammerPrefab, lane + forward * start + height, hitBox->object->Rotation());
    if (!thrown) return;
    if (Ref<PropAddRigPower> push = thrown->Get<PropAddRigPower>()) push->SetEnabled(false);
    Ref<Body> body = thrown->GetOrAdd<Body>();
    body->isKinematic = true;
    Tween::MoveTo(thrown, lane + forward * end + height, PerSecond(Speed))
        .Ease(Ease::Linear)
        .OnComplete([self = Ref(this), body, blow] {
            body->isKinematic = false;   // it drops
            if (self) self->DeactiveAttackObj(blow);
        });

    ActiveAttackObj(blow);
    hitBox->StartUpdate(thrown);
    if (effect) {
        Begin(effect->object);
        effect->StartUpdate(thrown);
    }
    ShutDownFxAfter(1);
}

// Behind the giant, over the stands.
void Boss1ActionManager::KeyEvent_ThrowSmallHammers() {
    constexpr Bounds Arena{Zero, Vec3(30)};
    constexpr float Height = 8;
    Vec3 target = Physics::CrossBox(Position(), -object->Forward(), Arena).exitPoint;
    target.y = Height;
    TossAway(core->leftHammer, leftHand, target);
    TossAway(core->rightHammer, rightHand, target);
}

void Boss1ActionManager::TossAway(Ref<UnitPart> hammer, Ref<SceneObject> hand, const Vec3& target) {
    if (!Boss1Core::IsInHand(hammer)) return;
    HideInHand(*hammer);
    Ref<SceneObject> tossed = Instantiate(smallHammerPrefab, Zero, hand->Rotation());
    if (!tossed) return;
    if (Ref<PropAddRigPower> push = tossed->Get<PropAddRigPower>()) push->SetEnabled(false);
    ParabolaMovementUtil::MoveByTime(tossed, hand->Position(), target, 1, false);
    tossed->DestroyAfter(1);
}

// It falls out of the sky into the giant's hand.
void Boss1ActionManager::KeyEvent_GetBigHammers() {
    constexpr float Distance = 30, Height = 8, Time = 1, CameraRadius = 6;
    Vec3 from = Random::OnSphere() * Distance;
    // From behind the picture: before the lens it would hide the whole fight.
    Ref<Camera> camera = Camera::Main();
    if (camera && Dot(Flat(from), camera->object->Forward()) < 0) from = -from;
    from.y = Height;
    Ref<SceneObject> hammer = Instantiate(bigHammerPrefab, Zero, bigHammerDropPoint->Rotation());
    if (!hammer) return;
    if (BattleManager::challengeBattleIndex == 1) {
        Show(hammer->FindPath("Handle02/HammerHandle"), true);
        Show(hammerHandle, true);
        UsedAnimator()->SetBool("HasLongHandle", true);
    }
    ParabolaMovementUtil::MoveByTime(hammer, from, bigHammerDropPoint->Position(), Time, false);
    auto arrive = [self = Ref(this), hammer]() mutable {
        hammer->Destroy();
        if (!self) return;
        Sound::Post(self->getBigHammerAudio, self->object);
        if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Rampage");
    };
    Timers::AfterUnpaused(Time, arrive, hammer);
    if (Ref<TargetGroupSet> cameras = Scenes::Find<TargetGroupSet>()) {
        cameras->SetTransformRadius(object->Root(), CameraRadius);
    }
}

// --- The leap

// Neither side of the giant comes too near to the wall ahead.
void Boss1ActionManager::ShortenJump(const Vec3& from) {
    constexpr float Farthest = 100, ToWall = 3.2f;
    RayHit wall =
        Physics::Raycast(from, m_H1BossController->object->Forward(), Farthest, Layers::Mask({"AirWall"}));
    float& distance = m_H1BossController->m_JumpDistance;
    if (wall) distance = std::min(distance, wall.distance - ToWall);
}

void Boss1ActionManager::KeyEvent_UseJumpAttack() {
    constexpr float HalfWidth = 2, Time = 1, Landing = 0.2f;   // seconds
    Ref<SceneObject> boss = m_H1BossController->object;
    const Vec3 start = m_H1BossController->Footing();
    ShortenJump(start + boss->Right() * HalfWidth);
    ShortenJump(start - boss->Right() * HalfWidth);
    float& distance = m_H1BossController->m_JumpDistance;
    distance = std::max(distance, 0.0f);

    Vec3 way = Flat(boss->Forward()) * distance;
    Vec3 end = start + way;
    Vec3 middle = start + way / 2.0f + Up * m_H1BossController->m_JumpHeight;
    if (landingBlow) {
        Ref<SceneObject> place = SceneObject::New("Landing");
        place->SetPosition(end);
        place->Add<TimeComponent>()->groupName = "Boss";
        place->DestroyAfter(Time + Landing);
        landingBlow->StartUpdate(place);
    }
    Tween::PathTo(boss, {middle, end}, Time).Ease(Ease::Linear).OnComplete([self = Ref(this)] {
        if (!self) return;
        Sound::Post("Play_BOSSH_FallGround", self->object);
        Begin(self->JumpEndFx);
        ShakeCamera(1, 0.2f, 6, 0.2f);
    });
}

// --- Shakes and sounds

void Boss1ActionManager::KeyEvent_ShakeCameraSmall() { ShakeCamera(cameraShakeSizeSmall, 0.1f, 5, 0.2f); }
void Boss1ActionManager::KeyEvent_ShakeCameraHuge() { ShakeCamera(cameraShakeSizeHuge, 0.1f, 5, 0.2f); }
void Boss1ActionManager::KeyEvent_ShakeCameraQuake() { ShakeCamera(2.4f, 0.5f, 6, 0.5f); }

void Boss1ActionManager::KeyEvent_HugeHammerRotatePlaySound() {
    StopRoutine(spinSounds);
    spinSounds = StartRoutine(HugeHammerRotatePlaySound());
}

Routine Boss1ActionManager::HugeHammerRotatePlaySound() {
    constexpr int Sounds = 9;
    constexpr float Interval = 0.3f;
    for (int played = 0; played < Sounds; ++played) {
        co_await Seconds(Interval);
        Sound::Post(bigRotateAttackAudio, object);
    }
}

// --- Effects

void Boss1ActionManager::KeyEvent_HugeHammerOpenFx() { Begin(HugeHammerAttackFx); }
void Boss1ActionManager::HammerSOpenFxL() { Begin(leftHammerSFx); }
void Boss1ActionManager::HammerSOpenFxR() { Begin(rightHammerSFx); }

void Boss1ActionManager::HammerSOpenFxLR() {
    HammerSOpenFxL();
    HammerSOpenFxR();
}

void Boss1ActionManager::HeavyPoundQuakeWarning() {
    Begin(BigsmashWarning);
    ShutDownFxAfter(2);
}

void Boss1ActionManager::ShutDownFxAfter(float seconds) {
    Timers::After(
        seconds, [this] { ShutDownFx(); }, this);
}

// Some may have begun only just now, with a later blow.
void Boss1ActionManager::ShutDownFx() {
    for (const Ref<SceneObject>& effect :
         {ShakeGroundFx, HugeHammerGroundFx, HugeHammerRotateFx, HugeHammerAttackFx, leftHammerSFx,
          rightHammerSFx, JumpEndFx, BigsmashWarning}) {
        Finish(effect);
    }
    if (flyHammerLFx) Finish(flyHammerLFx->object);
    if (flyHammerRFx) Finish(flyHammerRFx->object);
}

void Boss1ActionManager::OnAnimationEventAffect(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventAffect(stateHash);
    if (stateHash == HashOf("Move")) {
        Show(idleFx, false);
        Show(moveFx, true);
    }
    if (stateHash == HashOf("LeftBrandish")) Begin(leftSmokeFx);
    if (stateHash == HashOf("RightBrandish")) Begin(rightSmokeFx);
}

void Boss1ActionManager::OnAnimationEventRelease(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventRelease(stateHash);
    if (stateHash != HashOf("Move")) return;
    Show(moveFx, false);
    Show(idleFx, true);
}

void Boss1ActionManager::OnStateEnterEvent(const std::string& eventName) {
    ActionManagerBase::OnStateEnterEvent(eventName);
    if (eventName == "JumpStart" || eventName == "Smash" || eventName == "Slap") HammerSOpenFxLR();
    if (eventName == "AttackLeft") HammerSOpenFxL();
    if (eventName == "AttackRight") HammerSOpenFxR();
    if (eventName == "Rotate") {
        HammerSOpenFxLR();
        Begin(HugeHammerAttackFx);
    }
    if (eventName == "HugeSmash") HeavyPoundQuakeWarning();
    if (eventName == "Rampage") Begin(transferFX);
}

void Boss1ActionManager::OnStateExitEvent(const std::string& eventName) {
    if (eventName == "Rampage") Show(transferFX, false);
    if (eventName == "HugeRotateEnd") Show(HugeHammerRotateFx, false);
    if (eventName == "HugeAttackEnd") Show(HugeHammerAttackFx, false);
}
