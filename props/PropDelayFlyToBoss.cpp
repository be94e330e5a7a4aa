#include "props/PropDelayFlyToBoss.h"

#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "engine/Random.h"
#include "engine/physics/Body.h"
#include "props/PickableProp.h"

REGISTER_COMPONENT(PropDelayFlyToBoss) {
    Field("power", &PropDelayFlyToBoss::Power);
    Field("pushRadius", &PropDelayFlyToBoss::RandomPowerPositionRadius);
    Field("delay", &PropDelayFlyToBoss::DelayTime);
}

void PropDelayFlyToBoss::OnStart() {
    Vec3 point = Position() + Random::InSphere() * RandomPowerPositionRadius;
    Get<Body>()->AddForceAt(Up * Power, point, Push::VelocityChange);
    StartRoutine(FlyToBoss());
}

Routine PropDelayFlyToBoss::FlyToBoss() {
    co_await Seconds(DelayTime);
    Ref<BossControllerBase> boss =
        BattleManager::instance ? BattleManager::instance->GetRandomBoss() : nullptr;
    if (boss) Get<PickableProp>()->SetMoveToTarget(boss->object);
}
