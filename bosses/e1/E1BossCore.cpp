#include "bosses/e1/E1BossCore.h"

#include "bosses/e1/E1BossShieldPart.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "units/movement/ExtraMovementData.h"

#include <utility>

REGISTER_COMPONENT(E1BossCore) {
    Field("shield", &E1BossCore::shield);
    Field("hitSound", &E1BossCore::normalHitAudio);
}

void E1BossCore::SetFlag(bool& flag, const char* variable, bool value) {
    if (std::exchange(flag, value) != value && AIScript()) AIScript()->SetVariable(variable, value);
}

bool E1BossCore::OnBeingHit(const UnitDamageInfo& info) {
    if (!shield->isDefending()) {
        if (Parries()) {
            shield->SetIsDefending(true);
        } else {
            Suffer(info);
        }
    }
    return BossCoreBase::OnBeingHit(info);
}

bool E1BossCore::Parries() {
    constexpr float Chance = 0.6f;
    return shield->IsAlive() && Random::Range(0.0f, 1.0f) <= Chance && shield->canDefence() &&
           !InvincibleState.IsActive() && !Animator()->Current().Is("Stiff");
}

void E1BossCore::Suffer(const UnitDamageInfo& info) {
    constexpr int StrongestToStand = 10;   // hit power
    if (!normalHitAudio.empty()) Sound::Post(normalHitAudio, object);
    if (!shield->canDefence()) return;
    if (info.HitPower <= StrongestToStand) {
        Stiff();
    } else {
        HitFly(info);
    }
}

void E1BossCore::Stiff() {
    constexpr int Kinds = 4;
    if (!CanBeShaken()) return;
    Animator()->SetFloat("StiffIndex", static_cast<float>(Random::Range(0, Kinds)));
    Animator()->SetTrigger("Stiff");
    // The tree clears only its own variable, and has to hear of it again.
    SetIsStiff(false);
    SetIsStiff(true);
}

void E1BossCore::HitFly(const UnitDamageInfo& info) {
    if (!CanBeShaken()) return;
    if (Ref<::Agent> own = Agent(); own && own->IsRunning()) {
        own->ClearPath();
        own->SetStopped(true);
    }
    // A blow that launches nobody else has no flight of its own.
    HitFlyData flight = info.HitFlyData ? *info.HitFlyData : HitFlyData();
    flight.CalculateHitFlyVector(info);
    UnitBase::HitFly(flight.HitFlyVector);
}

// Who lies already is not thrown once more.
void E1BossCore::HitFly(const Vec3& hitFlyPower) {
    if (!m_IsHitFly) BossCoreBase::HitFly(hitFlyPower);
}

// Whatever has thrown it down, only its tree lets it get up.
void E1BossCore::NoticeHitFly() {
    SetIsStiff(false);
    Animator()->ResetTrigger("Stiff");
    SetIsHitFly(true);
    BossCoreBase::NoticeHitFly();
}
