#include "props/items/melee/Boss1HammerAttackSkill.h"

#include "core/config/BattleFieldSize.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(Boss1HammerAttackSkill) {}

Boss1HammerAttackSkill::Boss1HammerAttackSkill() {
    SetTimes(0, Endless, 0);
    CommentaryPropName = "Hammer";
    ExtraModelName = "SmallHammer";
}

void Boss1HammerAttackSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    RaiseAnimatorBool("IsUsingHammer");
    Hold(&PlayerWeaponHelper::RightHand);
    DashWithoutAnimation();
    ForbidAttacks();
    Ref<AtkHelperObj> blow = HitBox("HammerAttack");
    blow->UpdateAtkDamFactorByStringKey();   // weaker against all but the smith
    blow->OnAtkHelperObjDamageTargetEvent.Add(this, &Boss1HammerAttackSkill::OnStrike);
    AtEnd([this] { m_PlayerAnimator->ResetTrigger("HammerConsistAttack"); });
    StartRoutine(Pound(blow));
}

Routine Boss1HammerAttackSkill::Pound(Ref<AtkHelperObj> blow) {
    constexpr int Blows = 10;
    constexpr float Half = 0.25f;   // of a swing, in scaled seconds
    for (int i = 0; i < Blows; ++i) {
        m_PlayerAnimator->SetTrigger("HammerConsistAttack");
        co_await Seconds(Half);
        blow->DoWork();
        co_await Seconds(Half);
    }
    ForceInterrupt();
}

void Boss1HammerAttackSkill::OnStrike(Ref<UnitBase> target, Vec3 hitPoint) {
    constexpr float Away = 8, Upward = 4;
    Vec3 direction = Flat(Normalized(hitPoint - MasterUnit()->Position()));
    if (target->IsBossUnit) {
        ThrowBack(target->GetOwner()->object, direction);
    } else if (target->IsPerformanceMatchEnemy()) {
        target->HitFly(direction * Away + Up * Upward);
    }
}

void Boss1HammerAttackSkill::ThrowBack(Ref<SceneObject> boss, const Vec3& direction) {
    constexpr float Way = 5, Farthest = 18, Height = 3, FlightTime = 0.5f;
    auto fromCenter = [](const Vec3& place) { return Flat(place - BattleFieldSize::CENTER); };
    auto excess = [&](const Vec3& place) { return std::max(Length(fromCenter(place)) - Farthest, 0.0f); };
    Vec3 start = boss->Position(), end = start + direction * Way;
    end -= direction * excess(end);
    end -=
        Normalized(fromCenter(end)) * excess(end);   // one that was struck along the fence is still outside
    Vec3 top = Flat(start + end) / 2.0f + Up * Height;

    Tween::Kill(boss);
    Ref<Agent> agent = boss->Get<Agent>();
    auto walkOn = [agent] {
        if (agent) agent->SetEnabled(true);
    };
    if (agent) agent->SetEnabled(false);
    Tween::PathTo(boss, {top, end}, FlightTime).OnComplete(walkOn).OnKill(walkOn);
}
