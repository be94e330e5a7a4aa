#include "bosses/lancer/Bullet_BossHurricane_PikeDown.h"

#include "core/config/TagLayerConfig.h"
#include "core/time/TimeManager.h"
#include "engine/Random.h"
#include "engine/UnpausedTime.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "player/PlayerManager.h"
#include "player/camera/CameraController.h"
#include "player/effects/EffectFactory.h"

REGISTER_COMPONENT(Bullet_BossHurricane_PikeDown) {
    Field("models", &Bullet_BossHurricane_PikeDown::m_PikeModelList);
    Field("trails", &Bullet_BossHurricane_PikeDown::m_PikeAttackEffectList);
    Field("miss", &Bullet_BossHurricane_PikeDown::randomRange);
}

static constexpr float PikeMarkHeight = 0.3f;

void Bullet_BossHurricane_PikeDown::OnSetDefaultData() {
    Bullet_SingleTarget::OnSetDefaultData();
    m_StartMove = m_IsDropping = false;
    m_MovingTimer = 0;
    m_PikeModelList.at(m_PikeColor)->SetActive(false);
    m_PikeAttackEffectList.at(m_PikeColor)->SetActive(false);
    SetPikeColor(PikeColor::Normal);
}

// --- Up

void Bullet_BossHurricane_PikeDown::SetBirth() {
    Bullet_SingleTarget::SetBirth();
    canCheckCollider = false;
    StartRoutine(TurnUpward());
}

Routine Bullet_BossHurricane_PikeDown::TurnUpward() {
    constexpr float TurnTime = 0.5f;
    co_await EndOfFrame();   // the gun has told the colour by then
    m_PikeModelList.at(m_PikeColor)->SetActive(true);
    object->SetForward(m_StartRotation);
    Tween::LookAlong(object, Up, TurnTime);
    ChooseLockPoint();
    m_LockEffect = EffectFactory::CreateEffect("PikeDownEffect");
    if (m_LockEffect) m_LockEffect->SetToTargetGroundPos(m_DownPosition, Up * PikeMarkHeight);
    co_await Seconds(TurnTime);
    object->SetForward(Up);
    m_StartMove = true;
}

void Bullet_BossHurricane_PikeDown::ChooseLockPoint() {
    Vec3 offset{Random::Range(-randomRange, randomRange), PikeMarkHeight,
                Random::Range(-randomRange, randomRange)};
    m_DownPosition = PlayerManager::instance->PlayerUnit()->Position() + offset;
}

void Bullet_BossHurricane_PikeDown::Move(float dealtTime) {
    constexpr float TracksUntil = 0.8f, DropsAfter = 1, MarkMoveTime = 0.2f;   // seconds
    constexpr float NearEnough = 2;
    if (!m_StartMove) return;
    Bullet_SingleTarget::Move(dealtTime);
    Vec3 player = PlayerManager::instance->PlayerUnit()->Position();
    if (m_MovingTimer < TracksUntil && Distance(m_DownPosition, player) > NearEnough) {
        ChooseLockPoint();
        if (m_LockEffect) {
            Tween::Kill(m_LockEffect->object);
            Tween::MoveTo(m_LockEffect->object, {m_DownPosition.x, Unmoved, m_DownPosition.z}, MarkMoveTime);
        }
    }
    if (m_MovingTimer > DropsAfter && !m_IsDropping) Drop();
    m_MovingTimer += TimeManager::instance->GlobalTimeGroup().DeltaTime();
}

// --- Down

void Bullet_BossHurricane_PikeDown::Drop() {
    constexpr float Height = 20;
    m_IsDropping = canCheckCollider = true;
    object->SetPosition(m_DownPosition + Up * Height);
    object->SetForward(-Up);
    m_PikeAttackEffectList.at(m_PikeColor)->SetActive(true);
}

void Bullet_BossHurricane_PikeDown::OnHitObstacle(Ref<Collider> wall) {
    constexpr float m_DelayReturnTime = 0.3f;   // real seconds
    Bullet_SingleTarget::OnHitObstacle(wall);
    if (!m_StartMove || !TagLayerConfig::IsLayer(wall->object, TagLayerConfig::GroundLayer)) return;
    if (Ref<EffectBase> impact = EffectFactory::CreateEffect("PikeDownShakeEffect")) {
        impact->SetToTargetGroundPos(m_DownPosition, Up * PikeMarkHeight);
    }
    EndMark();
    if (CameraController::instance) CameraController::instance->DoShake(1, 0.1f);
    Sound::Post("Play_BOSSQ_PikeLand", object);
    m_StartMove = false;
    TargetUnit = nullptr;
    m_PikeAttackEffectList.at(m_PikeColor)->SetActive(false);
    auto leave = [this] {
        SetDead(true);
        StartRoutine(FlyHome());
    };
    Timers::AfterUnpaused(m_DelayReturnTime, leave, Ref<BulletBase>::Leased(this));
}

void Bullet_BossHurricane_PikeDown::EndMark() {
    if (m_LockEffect) m_LockEffect->Death();
    m_LockEffect = nullptr;
}

// --- Home

Ref<BossHurricaneActionManager> Bullet_BossHurricane_PikeDown::Boss() const {
    return MasterUnit ? dynamic_cast<BossHurricaneActionManager*>(MasterUnit->ActionManager().Get())
                      : nullptr;
}

Routine Bullet_BossHurricane_PikeDown::FlyHome() {
    constexpr float m_RotateToLookAtBossDuration = 0.25f, m_RotateToPikeRotationDuration = 0.4f;
    constexpr float m_ReturnMovingSpeed = 20, Beside = 2.5f;
    Ref<SceneObject> pike = Boss() ? Boss()->GetRelativeUsedPike(object) : nullptr;
    if (!pike) co_return;
    Tween::LookAt(object, pike->Position(), m_RotateToLookAtBossDuration);
    co_await Seconds(m_RotateToLookAtBossDuration);
    if (!pike) co_return;

    Vec3 beside = pike->Position() + Normalized(Flat(Position() - pike->Position())) * Beside;
    float flightTime = Distance(Position(), beside) / m_ReturnMovingSpeed;
    Tween::MoveTo(object, beside, flightTime).Ease(Ease::InSine);
    co_await Seconds(flightTime);
    if (!pike) co_return;

    Tween::LookAlong(object, pike->Up(), m_RotateToPikeRotationDuration).Ease(Ease::OutSine);
    Tween::MoveTo(object, pike->Position(), m_RotateToPikeRotationDuration);
    co_await Seconds(m_RotateToPikeRotationDuration);
    GiveBack();
}

void Bullet_BossHurricane_PikeDown::GiveBack() {
    m_PikeModelList.at(m_PikeColor)->SetActive(false);
    if (auto boss = Boss()) boss->UseOrReturnPike(false, boss->GetRelativeUsedPike(object), object);
}

// However its flight has ended, the boss is not left without his pike.
void Bullet_BossHurricane_PikeDown::OnDeadOver() {
    Bullet_SingleTarget::OnDeadOver();
    EndMark();
    GiveBack();
}
