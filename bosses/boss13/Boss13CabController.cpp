#include "bosses/boss13/Boss13CabController.h"

#include "bosses/BossCoreBase.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"

REGISTER_COMPONENT(Boss13CabController) {
    using Self = Boss13CabController;
    Field("fireEffect", &Self::m_FireEffect);
    Field("iceEffect", &Self::m_IceEffect);
    Field("lookTime", &Self::m_TotalTime);
    Field("spinTime", &Self::m_TotalRotatingTime);
    Operation("LaserShoot", &Self::LaserShoot);
    Operation("DashAttack", &Self::DashAttack);
    Operation("FireAttack", &Self::FireAttack);
    Operation("IceAttack", &Self::IceAttack);
    Operation("StopFX", &Self::StopFX);
    Operation("Dead", &Self::Dead);
    Operation("KeepLookAtPlayer", &Self::KeepLookAtPlayer);
    Operation("ClockWiseRotating", &Self::ClockWiseRotating);
}

void Boss13CabController::OnCreate() {
    BossControllerBase::OnCreate();
    m_Boss13CabActionManager = object->GetBelow<Boss13CabActionManager>(Which::All);
}

void Boss13CabController::Spray(Boss13CabActionManager::FireOrIce kind, Ref<SceneObject> effect) {
    m_Boss13CabActionManager->fireOrIce = kind;
    Sound::Post("Play_BOSS13_Cab_SprayCharge", object);
    SetAnimatorTrigger("IceOrFireAttack");
    EngineExtendAPI::ReActive(effect);
}

void Boss13CabController::StopFX() {
    m_FireEffect->SetActive(false);
    m_IceEffect->SetActive(false);
}

void Boss13CabController::Dead() { bossUnit->SetDead(); }

void Boss13CabController::BreakOff() {
    BossControllerBase::BreakOff();
    StopAllRoutines();
    StopFX();
    m_Boss13CabActionManager->BreakOff();
}

// The farther away he is, the faster it turns.
Routine Boss13CabController::KeepLookAtPlayer() {
    for (float clock = 0; clock < m_TotalTime && TargetEnemy; clock += Time::Delta()) {
        Vec3 forward = object->Forward();
        object->SetForward(forward + (Flat(TargetEnemy->Position() - Position()) - forward) * Time::Delta());
        co_await NextFrame();
    }
}

Routine Boss13CabController::ClockWiseRotating() {
    constexpr float Speed = 60;   // degrees a second
    co_await Seconds(1);
    for (float clock = 0; clock <= m_TotalRotatingTime; clock += Time::Delta()) {
        object->Rotate({0, Speed * Time::Delta(), 0});
        co_await NextFrame();
    }
}
