#include "units/enemies/SimpleEnemyAis.h"

#include "bosses/guns/GunBase.h"
#include "engine/Timers.h"
#include "engine/animation/Animator.h"
#include "engine/tween/Ease.h"
#include "skills/SkillManager.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(CannonTurretAi) {
    Field("cannon", &CannonTurretAi::Cannon);
    Field("interval", &CannonTurretAi::FireInterval);
    Field("turnSpeed", &CannonTurretAi::RoteDegPerSecond);
}

void CannonTurretAi::StartAi() {
    SimpleEnemyAiBase::StartAi();
    StopRoutine("KeepFiring");
    StartRoutine(KeepFiring(), "KeepFiring");
}

Routine CannonTurretAi::KeepFiring() {
    constexpr float Recoil = 1;   // seconds
    Ref<UnitBase> unit = SelfUnit();
    while (true) {
        co_await Seconds(FireInterval);
        if (!Target || unit->IsDead()) continue;
        unit->Animator()->Play("Attack");
        Cannon->StartFire();
        auto rest = [unit] {
            if (unit->IsAlive()) unit->ActionManager()->SwithToIdle();
        };
        Timers::After(Recoil, rest, this);
    }
}

void CannonTurretAi::OnRunning() {
    if (!Target) return;
    float wanted = ToEuler(LookRotation(Flat(Target->Position() - Position()))).y;
    SelfUnit()->FaceEulerAngle(
        {0, TurnToward(object->Euler().y, wanted, RoteDegPerSecond * Time::Delta()), 0});
}

REGISTER_COMPONENT(RoteLaserAi) {}

void RoteLaserAi::StartAi() {
    constexpr float OneTurn = 3;   // seconds
    SimpleEnemyAiBase::StartAi();
    object->SetUp(Up);
    _roteTweener.Kill();
    _roteTweener =
        Tween::RotateBy(object, {0, 360, 0}, OneTurn).Ease(Ease::Linear).Loops(Endless, Loop::GoOn);
    object->GetBelow<AtkActionController>()->DoAtk("Laser");
}

void RoteLaserAi::StopAi() {
    SimpleEnemyAiBase::StopAi();
    _roteTweener.Kill();
    object->GetBelow<AtkActionController>(Which::All)->StopAtk("Laser");
}

REGISTER_COMPONENT(SpiderRobotBoomAi) { Field("skill", &SpiderRobotBoomAi::BoomSkill); }

void SpiderRobotBoomAi::OnUpdate() {
    constexpr float Reach = 2;
    if (Target && Distance(Position(), Target->Position()) < Reach)
        SelfUnit()->SkillManager()->StartCastSkill(BoomSkill);
}
