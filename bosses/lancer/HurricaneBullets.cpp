#include "bosses/lancer/HurricaneBullets.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Pool.h"
#include "engine/Random.h"
#include "engine/UnpausedTime.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"

REGISTER_COMPONENT(Bullet_BossHurricane_NormalHurricane) {}
REGISTER_COMPONENT(Bullet_BossHurricane_TeleportHurricane) {}

static constexpr const char* WindLoop = "Play_BOSSQ_Wind_Loop";

void Bullet_BossHurricane_NormalHurricane::OnSetDefaultData() {
    Bullet_PathTarget::OnSetDefaultData();
    object->SetLocalScale(1);
}

void Bullet_BossHurricane_NormalHurricane::SetBirth() {
    constexpr float Small = 0.2f;
    Bullet_PathTarget::SetBirth();
    m_StartMove = false;
    object->SetLocalScale(Small);
    StartRoutine(Blow());
}

Routine Bullet_BossHurricane_NormalHurricane::Blow() {
    constexpr float GrowTime = 3, TurnsEvery = 1;   // scaled seconds
    co_await EndOfFrame();                          // the gun has told its settings by then
    co_await UnpausedSeconds(settings.delayStartMove);
    object->SetParent(Pool::Find("Bullet")->object);
    m_WindLoopSFXPlayingID = Sound::Post(WindLoop, object);
    m_StartMove = true;
    Tween::ScaleTo(object, 1, GrowTime);
    object->SetForward(settings.forwardOffset * object->Forward());
    if (!settings.shouldChangeDirection) co_return;
    if (settings.forceSetForwardOffset) co_await Seconds(TurnsEvery);
    while (true) {
        object->SetForward(Flat(Random::InSphere()));
        co_await Seconds(TurnsEvery);
    }
}

void Bullet_BossHurricane_NormalHurricane::Move(float dealtTime) {
    if (m_StartMove) Bullet_PathTarget::Move(dealtTime);
}

void Bullet_BossHurricane_NormalHurricane::OnHitObstacle(Ref<Collider> wall) {
    if (!TagLayerConfig::IsLayer(wall->object, TagLayerConfig::GroundLayer)) SetDead(false);
}

void Bullet_BossHurricane_NormalHurricane::DeadAction() {
    constexpr float ShrinkTime = 0.6f;
    State = BulletState::Pause;   // or old age would begin its death again in every frame
    Sound::Stop(m_WindLoopSFXPlayingID);
    Tween::Kill(object);
    Tween::ScaleTo(object, 0, ShrinkTime).OnComplete([this] { Bullet_PathTarget::DeadAction(); });
}

void Bullet_BossHurricane_TeleportHurricane::SetBirth() {
    Bullet_SingleTarget::SetBirth();
    m_WindLoopSFXPlayingID = Sound::Post(WindLoop, object);
}

void Bullet_BossHurricane_TeleportHurricane::DeadAction() {
    Bullet_SingleTarget::DeadAction();
    Sound::Stop(m_WindLoopSFXPlayingID);
}

// Sounds outlive their objects, and the wind has no end of its own.
void Bullet_BossHurricane_NormalHurricane::OnDestroy() { Sound::Stop(m_WindLoopSFXPlayingID); }
void Bullet_BossHurricane_TeleportHurricane::OnDestroy() { Sound::Stop(m_WindLoopSFXPlayingID); }
