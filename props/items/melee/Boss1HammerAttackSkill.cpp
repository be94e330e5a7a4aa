#include "props/items/melee/Boss1HammerAttackSkill.h"

#include "engine/animation/Animator.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(Boss1HammerAttackSkill) {}

Boss1HammerAttackSkill::Boss1HammerAttackSkill() {
    SetTimes(0, Endless, 0);
    CommentaryPropName = "Hammer";
    ExtraModelName = "SmallHammer";
}

void Boss1HammerAttackSkill::OnStartEffect() {
    ItemSkillBase::OnStartEffect();
    RaiseAnimatorBool(UsingHammerAnimationKey);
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
    if (target->IsBossUnit || target->IsPerformanceMatchEnemy())
        target->GetOwner()->HitFly(direction * Away + Up * Upward);
}
