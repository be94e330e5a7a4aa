#include "battle/matches/performance/AutoSpawnUnits.h"

#include "battle/matches/performance/PMC_SpawnEnemy.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "units/enemies/EnemyBase.h"
#include "units/enemies/EnemyFactory.h"

REGISTER_COMPONENT(AutoSpawnUnits) {
    Field("unit", &AutoSpawnUnits::SummonUnitName);
    Field("sound", &AutoSpawnUnits::summonAudio);
    Field("interval", &AutoSpawnUnits::spawnInterval);
}

void AutoSpawnUnits::OnCreate() { unit = Get<UnitBase>(); }

void AutoSpawnUnits::OnEnable() {
    timer = Timers::Every(
        spawnInterval, [this] { Summon(); }, spawnInterval, this);
}

void AutoSpawnUnits::Summon() {
    constexpr int Batch = 7;
    constexpr float Ring = 1.2f, Wall = 19;
    if (SummonUnitName.empty() || unit->IsDead() || !PMC_SpawnEnemy::CheckCanSummon()) return;
    if (Ref<Animator> animator = unit->Animator()) animator->SetTrigger("Summon");
    for (int i = 1; i <= Batch; ++i) {
        Vec3 place =
            unit->Position() + AngleAxis(360.0f * static_cast<float>(i) / Batch, Up) * Forward * Ring;
        if (Distance(place, Zero) > Wall) place -= Normalized(Flat(place)) * (2 * Ring);
        SummonOne(place);
    }
    PMC_SpawnEnemy::ChangeEnemyCount(Batch);
}

void AutoSpawnUnits::SummonOne(const Vec3& place) {
    Ref<SceneObject> made = EnemyFactory::SpawnEnemy(SummonUnitName, place, unit->object->Forward());
    if (!made) return;
    if (!summonAudio.empty()) Sound::Post(summonAudio, object);
    Ref<EnemyBase> enemy = made->Get<EnemyBase>();
    enemy->Revive(1);
    enemy->Spawn();
    if (Ref<EffectBase> glow = EffectFactory::CreateEffect("HpUp"))
        glow->SetToTarget(enemy->AttachPoints.Origin, true);
}
