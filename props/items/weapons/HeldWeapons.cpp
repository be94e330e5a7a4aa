#include "props/items/weapons/HeldWeapons.h"

#include "engine/sound/Sound.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"

REGISTER_COMPONENT(HeldWeaponSkillBase) {}
REGISTER_COMPONENT(SprayWeaponSkillBase) {}
REGISTER_COMPONENT(ThermalHoleSkill) {}
REGISTER_COMPONENT(BossFTailFireSkill) {}
REGISTER_COMPONENT(Prop_AddSubMachineSkill) {}
REGISTER_COMPONENT(J1BossGatlinSkill) {}

void HeldWeaponSkillBase::OnStarting() {
    BossPartNormalItemSkillBase::OnStarting();
    DashWithoutAnimation();
    Raise(MasterUnit()->ForbidTurnToDashDirState);
    Raise(MasterUnit()->ForbidCastSkillWhileSilenceState);
    RaiseAnimatorBool(animationKey);
    forbidsTurning = true;
    MasterUnit()->ForbidTurnOrderState.SetState(true);
    AtEnd([this] { AllowTurning(); });
}

void HeldWeaponSkillBase::AllowTurning() {
    if (std::exchange(forbidsTurning, false)) MasterUnit()->ForbidTurnOrderState.SetState(false);
}

template <class Buff>
void HeldWeaponSkillBase::SlowDown(const std::function<void(Buff&)>& setUp) {
    Ref<Buff> buff = MasterUnit()->BuffManager()->AddBuff<Buff>(false);
    if (!buff) return;
    buff->ChangeLastTime(SkillAffectLastTime, true);
    setUp(*buff);
    buff->ActiveBuff();
    AtEnd([this, buff] { MasterUnit()->BuffManager()->RemoveBuff(buff); });
}

void HeldWeaponSkillBase::OnStartEffect() {
    BossPartNormalItemSkillBase::OnStartEffect();
    SlowDown<Buff_SlowMove>([](Buff_SlowMove& slow) {
        slow.showEffect = false;
        slow.ChangePercent = -0.5f;
    });
}

void HeldWeaponSkillBase::OnAffectingUpdate(float, float) { FaceBoss(); }

void HeldWeaponSkillBase::FaceBoss() {
    if (!m_TargetBoss || m_TargetBoss->IsDead()) m_TargetBoss = RandomBoss();
    if (!m_TargetBoss) return AllowTurning();
    MasterUnit()->FaceEulerAngle({0, YawToward(*m_TargetBoss->object), 0});
}

// --- Flames and rays

void SprayWeaponSkillBase::OnStartEffect() {
    HeldWeaponSkillBase::OnStartEffect();
    SlowDown<Buff_SlowTurn>([](Buff_SlowTurn& slow) { slow.changePercent = -0.9f; });
}

float SprayWeaponSkillBase::YawToward(const SceneObject& boss) const {
    constexpr float Aside = 0.5f;
    return SignedAngle(Forward, Flat(boss.Position() - boss.Right() * Aside - MasterUnit()->Position()));
}

ThermalHoleSkill::ThermalHoleSkill() {
    SetTimes(0.15f, 5, 0.15f);
    ExtraModelName = "ThermalHole";
    anchor = &PlayerWeaponHelper::thermalHole;
    animationKey = UseThermalHoleAnimationKey;
}

BossFTailFireSkill::BossFTailFireSkill() {
    SetTimes(0.5f, 5, 0.15f);
    CommentaryPropName = "Tail";
    ExtraModelName = "BossFTail";
    anchor = &PlayerWeaponHelper::tail;
    animationKey = UseTailFireAnimationKey;
}

void BossFTailFireSkill::OnStarting() {
    SprayWeaponSkillBase::OnStarting();
    Show(anchor);
}

void BossFTailFireSkill::OnStartEffect() {
    int roar = Sound::Post("Play_BOSSF_FireBreath_RE", object);
    AtEnd([roar] { Sound::Stop(roar, 200); });
    SprayWeaponSkillBase::OnStartEffect();
}

// --- Guns

Prop_AddSubMachineSkill::Prop_AddSubMachineSkill() {
    SetTimes(0.15f, 6, 0.15f);
    ExtraModelName = "SubMachineModel";
    anchor = &PlayerWeaponHelper::subMachine;
    animationKey = UseSubMachineAnimationKey;
}

void Prop_AddSubMachineSkill::OnStarting() {
    HeldWeaponSkillBase::OnStarting();
    Show(anchor);
    FaceBoss();
}

float Prop_AddSubMachineSkill::YawToward(const SceneObject& boss) const {
    constexpr Vec3 Hip{-0.35f, 0, 0};
    return SignedAngle(Forward, Flat(boss.Position() - MasterUnit()->object->ToWorld(Hip)));
}

J1BossGatlinSkill::J1BossGatlinSkill() {
    ExtraModelName = CommentaryPropName = "BillGatlin";
    anchor = &PlayerWeaponHelper::billGatlin;
    animationKey = UseGatlinAnimationKey;
}

float J1BossGatlinSkill::YawToward(const SceneObject& boss) const {
    constexpr float BarrelAskew = 4.39f;   // degrees, as it lies in his hands
    return Prop_AddSubMachineSkill::YawToward(boss) + BarrelAskew;
}
