/*
 * Dashes forward and, with power, keeps dashing back at the first unit it hit. The hit box's
 * damage event fills in victim, and OnAffectingUpdate reads it to decide whether the skill goes
 * on. Both depend on ResetFlagAndParameters to forget the last cast.
 */
#include "skills/chips/Skill_JiFengYiShan.h"

#include "player/effects/EffectBase.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(Skill_JiFengYiShan) {}

Skill_JiFengYiShan::Skill_JiFengYiShan() {
    SkillAffectLastTime = 5;
    SkillEndLastTime = 0.2f;
    InterruptType.InterruptBySilence = false;
    ActiveConditionType.PermitActiveInSlience = true;
}

void Skill_JiFengYiShan::OnStart() {
    Ref<ActionManagerBase> actions = MasterUnit() ? MasterUnit()->ActionManager() : nullptr;
    // If the hit box cannot be found, victim is never set, and each cast breaks off after its
    // first dash.
    if (!actions || !actions->GetAtkActionController()) return;
    Ref<AtkHelperObj> first = actions->GetAtkActionController()->FindAtkObjWithName("PerpetualAttack1");
    if (!first) return;
    first->OnAtkHelperObjDamageTargetEvent.Add(this, [this](Ref<UnitBase> target, Vec3) {
        // Later hits of the same dash do not replace the first target.
        if (!victim) victim = target;
    });
}

void Skill_JiFengYiShan::ResetFlagAndParameters() {
    victim = nullptr;
    isChaining = false;
    intervalTimer = 0;
}

void Skill_JiFengYiShan::OnStarting() {
    ActiveChipSkillBase::OnStarting();
    TakeOverUnit();
    Play("YanFanLianShanStart");
}

void Skill_JiFengYiShan::OnStartEffect() {
    ActiveChipSkillBase::OnStartEffect();
    held.Hold(*MasterUnit(), MasterUnit()->GhostState);
    Dash("PerpetualAttack1", 10);
}

void Skill_JiFengYiShan::Dash(const char* hitBox, float distance) {
    Play("YanFanLianShanAttack");
    Strike(hitBox);
    SkillTools::Lunge(*MasterUnit(), distance, 0.3f);
}

void Skill_JiFengYiShan::OnAffectingUpdate(float deltaTime, float timer) {
    constexpr float FirstDashOver = 0.5f, ChainBegins = 0.6f, ChainEnds = 2, Interval = 0.3f;
    if (!isChaining && Time::HasCome(timer, FirstDashOver)) {
        // Also holds without power: a first dash that hit nobody, or killed its target, ends in an
        // interrupt.
        if (!victim || victim->IsDead()) return ForceInterrupt();
        isChaining = true;
        speedEffect = SkillTools::ShowEffect("SpdUpBuff", MasterUnit()->object);
        if (speedEffect) speedEffect->SetLifeTime(-1);
    }
    // Counting starts after 0.6 seconds and a dash needs more than 0.3, so the first follows at
    // about 0.9, with others at similar intervals until 2 seconds.
    if (isChaining && timer > ChainBegins) intervalTimer += deltaTime;
    if (intervalTimer > Interval && victim) {
        intervalTimer = 0;
        MasterUnit()->FacePosition(victim->Position());
        Dash("PerpetualAttack2", 20);
    }
    // This ends the stage long before the 5 seconds of SkillAffectLastTime.
    if (timer > (IsPowered() ? ChainEnds : FirstDashOver)) SkipAffectSkillState();
}

void Skill_JiFengYiShan::OnEndding() {
    EndSpeedEffect();
    Play("YanFanLianShanEnd");
}

void Skill_JiFengYiShan::OnEndSkill() {
    EndSpeedEffect();
    ActiveChipSkillBase::OnEndSkill();
}

void Skill_JiFengYiShan::EndSpeedEffect() {
    if (speedEffect) speedEffect->Remove();
    // Both OnEndding and OnEndSkill come here; once cleared, the effect is not removed twice.
    speedEffect = nullptr;
}
