/*
 * Sends out blade waves while the unit is held invincible and can do nothing else. OnStarting
 * prepares the unit and, with power, the camera; OnStartEffect picks the animation,
 * OnAffectingUpdate times the waves and OnEndSkill gives up the camera.
 */
#include "skills/chips/Skill_CiYuanJianQi.h"

#include "core/scene/ShortCutCamManager.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"
#include "units/models/RefBoneComponent.h"

REGISTER_COMPONENT(Skill_CiYuanJianQi) {}

Skill_CiYuanJianQi::Skill_CiYuanJianQi() {
    SkillAffectLastTime = 0.85f;
    SkillEndLastTime = 0.1f;
    InterruptType.InterruptBySilence = false;
    useCustomVirtualCamera = true;
}

void Skill_CiYuanJianQi::OnStarting() {
    ActiveChipSkillBase::OnStarting();
    TakeOverUnit();
    held.Hold(*MasterUnit(), MasterUnit()->InvincibleState);
    if (IsPowered()) StartCloseUp();
}

void Skill_CiYuanJianQi::StartCloseUp() {
    Ref<RefBoneComponent> bones = MasterUnit()->Get<RefBoneComponent>();
    // Without a camera or a place for it the cast goes on, and hasCamera stays false, so
    // OnEndSkill has nothing to stop.
    if (!ShortCutCamManager::instance || !bones || !bones->CiYuanJianQiCamRef) return;
    ShortCutCamManager::instance->SetToTransform(bones->CiYuanJianQiCamRef, false);
    ShortCutCamManager::instance->ActiveShortCutCam();
    hasCamera = true;
}

void Skill_CiYuanJianQi::OnStartEffect() {
    ActiveChipSkillBase::OnStartEffect();
    Play(IsPowered() ? "CiYuanJianQiLv2" : "CiYuanJianQiLv1");
}

void Skill_CiYuanJianQi::OnAffectingUpdate(float, float timer) {
    // All three must lie within the 0.85 seconds of SkillAffectLastTime.
    constexpr float Waves[] = {0.14f, 0.34f, 0.6f};
    if (IsWaveDue(timer, Waves)) CreateBladeWave();
}

void Skill_CiYuanJianQi::CreateBladeWave() {
    constexpr float Apart = 30;   // degrees
    const SkillTools::Shot blade{"Bullet_JIANQI", 0.6f, 40};
    UnitBase& unit = *MasterUnit();
    // With power, i runs from -1 to 1: a unit turned to 90 degrees shoots at 60, 90 and 120.
    // Otherwise only 0 is left, straight ahead.
    int toEachSide = IsPowered() ? 1 : 0;
    for (int i = -toEachSide; i <= toEachSide; ++i) {
        Vec3 direction = AngleAxis(unit.object->Euler().y + Apart * static_cast<float>(i), Up) * Forward;
        Vec3 from = unit.Position() + direction + Up * blade.height;
        SkillTools::Shoot(*this, blade, direction, from)->DamageDataSet.Damage =
            2 * unit.UnitStatus().AttackMax;
    }
}

void Skill_CiYuanJianQi::OnEndSkill() {
    // The flag is cleared as it is read, so the camera is stopped only once for each start.
    if (std::exchange(hasCamera, false) && ShortCutCamManager::instance) {
        ShortCutCamManager::instance->StopShortCutCam();
    }
    ActiveChipSkillBase::OnEndSkill();
}
