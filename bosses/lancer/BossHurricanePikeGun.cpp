#include "bosses/lancer/BossHurricanePikeGun.h"

#include "engine/UnpausedTime.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"

REGISTER_COMPONENT(BossHurricanePikeGun) {}
REGISTER_COMPONENT(Bullet_BossHurricane_Pike) {
    Field("models", &Bullet_BossHurricane_Pike::m_PikeModelList);
    Field("trails", &Bullet_BossHurricane_Pike::m_PikeAttackEffectList);
    Field("swordProp", &Bullet_BossHurricane_Pike::m_PlayerSwordPropPrefab);
}

void BossHurricanePikeGun::OnCreate() {
    OnBulletFired.Add(
        this, [this](Ref<BulletBase> bullet) { bullet->Get<Bullet_BossHurricane_Pike>()->how = next; });
}

void Bullet_BossHurricane_Pike::Init() {
    Bullet_FollowTarget::Init();
    if (!PlayerManager::instance) return;
    PlayerManager::instance->PlayerEvent.Add(this,
                                             [this](PlayerEventType event, const std::any&, const std::any&) {
                                                 m_IsDodged |= event == PlayerEventType::UltimateDodge;
                                             });
}

void Bullet_BossHurricane_Pike::OnSetDefaultData() {
    Bullet_FollowTarget::OnSetDefaultData();
    TargetUnit = nullptr;
    for (const Ref<SceneObject>& model : m_PikeModelList) model->SetActive(false);
    for (const Ref<SceneObject>& trail : m_PikeAttackEffectList) trail->SetActive(false);
}

void Bullet_BossHurricane_Pike::SetBirth() {
    Bullet_FollowTarget::SetBirth();
    m_StartMove = m_IsReturning = m_IsDodged = canCheckCollider = false;
    StartRoutine(Fly());
}

void Bullet_BossHurricane_Pike::Move(float dealtTime) {
    if (m_StartMove) Bullet_FollowTarget::Move(dealtTime);
}

// The place may move meanwhile.
Routine Bullet_BossHurricane_Pike::GlideTo(Ref<SceneObject> place, float seconds) {
    for (float left = seconds; left > 0 && place; left -= Time::Delta()) {
        const float share = std::min(Time::Delta() / left, 1.0f);
        object->SetPosition(Position() + (place->Position() - Position()) * share);
        object->SetForward(object->Forward() + (place->Up() - object->Forward()) * share);
        co_await NextFrame();
    }
}

Routine Bullet_BossHurricane_Pike::Fly() {
    co_await EndOfFrame();   // the gun and the boss have had their say by then
    Ref<BossHurricaneActionManager> boss = MasterUnit->object->GetBelow<BossHurricaneActionManager>();
    Ref<SceneObject> pike = boss->GetRelativeUsedPike(object);
    m_PikeModelList.at(static_cast<size_t>(how.m_PikeColor))->SetActive(true);
    co_await WaitInHand(boss->pikeGunBulletShootPosition);
    co_await Chase();
    co_await ReturnTo(pike);
    if (boss && State == BulletState::Stand) boss->UseOrReturnPike(false, pike, object);
    SetDead(false);
}

Routine Bullet_BossHurricane_Pike::WaitInHand(Ref<SceneObject> hand) {
    co_await GlideTo(hand, how.m_MoveToHandTime);
    for (const double end = Time::Unpaused() + how.m_DelayStartMove; Time::Unpaused() < end && hand;) {
        object->SetPosition(hand->Position());
        co_await NextFrame();
    }
}

Routine Bullet_BossHurricane_Pike::Chase() {
    Ref<SceneObject> trail = m_PikeAttackEffectList.at(static_cast<size_t>(how.m_PikeColor));
    TargetUnit = PlayerUnit::Current();
    if (TargetUnit) SetForward(TargetUnit->AttachPoints.Chest->Position() - Position());
    trail->SetActive(true);
    Sound::Post("Play_BOSSQ_Pike", object);
    m_StartMove = canCheckCollider = true;
    while (!m_IsReturning && timer <= m_ChasingTime) co_await NextFrame();
    TargetUnit = nullptr;
    canCheckCollider = false;
    trail->SetActive(false);
}

Routine Bullet_BossHurricane_Pike::ReturnTo(Ref<SceneObject> pike) {
    while (pike && Distance(Position(), pike->Position()) > 1) {
        SetForward(pike->Position() - Position());
        co_await NextFrame();
    }
    m_StartMove = false;
    co_await GlideTo(pike, how.m_MoveToHandTime);
}

void Bullet_BossHurricane_Pike::OnHitUnit(Ref<UnitBase> hitUnit) {
    Bullet_FollowTarget::OnHitUnit(hitUnit);
    Ref<PlayerUnit> player = hitUnit->Get<PlayerUnit>();
    if (!player) return;
    m_IsReturning = true;
    if (m_IsDodged || !player->HasPlayerSword() || !PickablePropManager::instance) return;
    player->DropOrPickSword(true);
    PickablePropManager::instance->CreatePickableProp(m_PlayerSwordPropPrefab,
                                                      player->GetPlayerSwordPosition());
}
