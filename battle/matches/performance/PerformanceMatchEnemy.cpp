#include "battle/matches/performance/PerformanceMatchEnemy.h"

#include "arena/audience/AudienceManager.h"
#include "battle/matches/performance/PMC_SpawnEnemy.h"
#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(PerformanceMatchEnemy) { Field("excitement", &PerformanceMatchEnemy::emotionDelta); }

void PerformanceMatchEnemy::OnCreate() {
    EnemyBase::OnCreate();
    if (Animator()) Animator()->whenUnseen = WhenUnseen::Nothing;
    for (const Ref<MeshRenderer>& mesh : object->GetAllBelow<MeshRenderer>(Which::All))
        mesh->castsShadow = false;
}

void PerformanceMatchEnemy::Spawn() {
    EnemyBase::Spawn();
    PMC_SpawnEnemy::AddEnemy(this);
    if (!Animator()) return;
    // Who comes up behind the viewer grows there, and not only before his eyes.
    Animator()->whenUnseen = WhenUnseen::LogicOnly;
    auto restUnseen = [this] { Animator()->whenUnseen = WhenUnseen::Nothing; };
    StartRoutine(CommonUtil::DelayDoAction(BirthTime, restUnseen), "Birth");
}

void PerformanceMatchEnemy::Hit(const UnitDamageInfo& info) {
    constexpr const char* Variant = "HitAnimationType";
    EnemyBase::Hit(info);
    Ref<::Animator> own = Animator();
    if (!own || IsDead()) return;
    if (own->HasParameter(Variant, ParameterKind::Float))
        own->SetFloat(Variant, static_cast<float>(Random::RangeTo(0, 2)));
    own->Play("Hit", 0, 0.1f);
}

void PerformanceMatchEnemy::DeadOver() {
    EnemyBase::DeadOver();
    if (AudienceManager::instance)
        AudienceManager::instance->ChangeExciteCount(static_cast<float>(emotionDelta));
    PMC_SpawnEnemy::RemoveEnemy(this);
}
