#include "bosses/lancer/BossHurricaneActionManager.h"

#include "arena/audience/AudienceManager.h"
#include "bosses/lancer/BossHurricaneNormalGun.h"
#include "bosses/lancer/BossHurricanePikeGun.h"
#include "bosses/lancer/HurricaneField.h"
#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectFactory.h"

#include <cmath>
#include <numbers>

REGISTER_COMPONENT(BossHurricaneActionManager) {
    using Self = BossHurricaneActionManager;
    Field("pikes", &Self::m_PikesList);
    Field("rampagePikes", &Self::m_RampagePikesList);
    Field("hand", &Self::pikeGunBulletShootPosition);
    Field("pikeGun", &Self::m_BossHurricanePikeGun);
    Field("whiteGun", &Self::m_HurricaneNormalWhiteGun);
    Field("blueGun", &Self::m_HurricaneNormalBlueGun);
    Field("teleportGun", &Self::m_WindTeleportGun);
    Field("pikeDownGun", &Self::m_PikeDownGun);
    Field("storm", &Self::m_HurricaneFieldPrefab);
    Field("sweepDistance", &Self::m_TargetDistance);
    Operation("KeyEvent_SmallHurricane", &Self::KeyEvent_SmallHurricane);
    Operation("KeyEvent_ChargeHurricane", &Self::KeyEvent_ChargeHurricane);
    Operation("KeyEvent_HurricanePool", &Self::KeyEvent_HurricanePool);
    Operation("KeyEvent_HurricaneRotateStart", &Self::KeyEvent_HurricaneRotateStart);
    Operation("KeyEvent_HurricaneRotateEnd", &Self::KeyEvent_HurricaneRotateEnd);
    Operation("KeyEvent_HurricaneField", &Self::KeyEvent_HurricaneField);
    Operation("KeyEvent_SummonHurricane", &Self::KeyEvent_SummonHurricane);
    Operation("KeyEvent_Teleport", &Self::KeyEvent_Teleport);
    Operation("KeyEvent_ShowedAfterTeleport", &Self::KeyEvent_ShowedAfterTeleport);
    Operation("KeyEvent_PikeRotate", &Self::KeyEvent_PikeRotate);
    Operation("KeyEvent_PikeThrowPrepare", &Self::KeyEvent_PikeThrowPrepare);
    Operation("KeyEvent_PikeThrowRampageFirstPike", &Self::KeyEvent_PikeThrowRampageFirstPike);
    Operation("KeyEvent_PikeThrowRanpage", &Self::KeyEvent_PikeThrowRanpage);
    Operation("KeyEvent_PikeDown", &Self::KeyEvent_PikeDown);
}

static Vec3 PlaceInArena(float distanceToEdge) {
    return AudienceManager::instance ? AudienceManager::instance->GetArenaRandomPos(distanceToEdge) : Zero;
}

void BossHurricaneActionManager::OnSetIn() {
    ActionManagerBase::OnSetIn();
    m_AvailablePikesList = m_PikesList;
    for (const Ref<GunBase>& gun : MasterUnit()->object->GetAllBelow<GunBase>(Which::All))
        gun->SetMasterUnit(MasterUnit());
}

// --- Hurricanes

void BossHurricaneActionManager::KeyEvent_SmallHurricane() {
    constexpr float WhiteShare = 0.3f;
    const bool isWhite = Random::Range(0.0f, 1.0f) < WhiteShare;
    (isWhite ? m_HurricaneNormalWhiteGun : m_HurricaneNormalBlueGun)
        ->SetBulletDelayMoveTime(0.85f)
        .StartFire();
}

// To the left, ahead and to the right; one of them is white.
void BossHurricaneActionManager::KeyEvent_ChargeHurricane() {
    const int white = Random::Range(-1, 2);
    for (int side : {-1, 0, 1}) {
        (side == white ? m_HurricaneNormalWhiteGun : m_HurricaneNormalBlueGun)
            ->SetBulletDelayMoveTime(1.85f)
            .SetForwardOffset(AngleAxis(45.0f * static_cast<float>(side), Up))
            .StartFire();
    }
}

void BossHurricaneActionManager::KeyEvent_HurricanePool() {
    constexpr int Pools = 5;
    for (int i = 0; i < Pools; ++i) {
        Ref<EffectBase> pool = EffectFactory::CreateEffect("WindPool");
        pool->object->SetPosition(PlaceInArena(8) + Up * 0.4f);
        CommonUtil::DelaySecondDoAction(1.5f, [pool, master = MasterUnit()] {
            if (!pool || !master || master->IsDead()) return;
            Ref<BossHurricaneNormalGun> gun = pool->Get<BossHurricaneNormalGun>();
            gun->SetMasterUnit(master);
            gun->SetShouldChangeDirection(true, false)
                .SetPassUnit(false)
                .SetBulletDelayMoveTime(0.5f)
                .SetBulletLifeTime(6)
                .StartFire();
        });
    }
}

void BossHurricaneActionManager::KeyEvent_SummonHurricane() { m_WindTeleportGun->StartFire(); }

// --- The sweep

void BossHurricaneActionManager::KeyEvent_HurricaneRotateStart() {
    m_HurricaneRotateSFXPlayingID = Sound::Post("Play_BOSSQ_Rotate", object);
    StartRoutine(Sweep(), "Sweep");
}

void BossHurricaneActionManager::KeyEvent_HurricaneRotateEnd() { Sound::Stop(m_HurricaneRotateSFXPlayingID); }

// Strikes twice a second on its way.
Routine BossHurricaneActionManager::Sweep() {
    Ref<UnitBase> boss = MasterUnit();
    const Vec3 from = Flat(boss->Position()), forward = boss->object->Forward();
    const Vec3 way = forward * CommonUtil::CheckIfMovementHitWall(from, forward, m_TargetDistance, 1);
    float blows = 0;
    for (float time = 0; time < m_ForwardDuration && !boss->IsDead(); time += Time::Delta()) {
        if (2 * time > blows) {
            ++blows;
            ActiveAttackObj("HurricaneRotate");
        }
        boss->object->SetPosition(
            from + way * (1 - std::cos(std::numbers::pi_v<float> * time / m_ForwardDuration)) / 2.0f);
        co_await NextFrame();
    }
    KeyEvent_HurricaneRotateEnd();
}

// --- The storm

void BossHurricaneActionManager::KeyEvent_HurricaneField() {
    hurricaneField =
        Instantiate(m_HurricaneFieldPrefab, Zero, AngleAxis(-90, Vec3(1, 0, 0)))->Get<HurricaneField>();
    hurricaneField->SetBossUnit(MasterUnit());
}

float BossHurricaneActionManager::GetCurrentSafeZoneRadius() const {
    return hurricaneField ? hurricaneField->GetCurrentSafeZoneRadius() : 0;
}

void BossHurricaneActionManager::KeyEvent_Teleport() {
    MasterUnit()->object->SetPosition(Flat(PlaceInArena(7)));
    if (!MasterUnit()->IsDead()) Show(false, false);
}

// By its size, so that the pikes on it stay what they are.
void BossHurricaneActionManager::Show(bool figure, bool storm) {
    object->Child(0)->SetLocalScale(figure ? 1 : 0.001f);
    if (hurricaneField) hurricaneField->PauseOrResumeControl(!storm);
}
