#include "props/items/weapons/UnaimedWeapons.h"

#include "core/scene/ShortCutCamManager.h"
#include "units/models/RefBoneComponent.h"

REGISTER_COMPONENT(MissileSkill) {}
REGISTER_COMPONENT(Prop_AddBossHurricanePikeSkill) {}
REGISTER_COMPONENT(LandminePlacerSkill) {}
REGISTER_COMPONENT(I1BossThrowPlasmaSkill) {}

MissileSkill::MissileSkill() {
    SetTexts("天降正义", "多重火箭弹", "A0");
    SetTimes(0.1f, 1.4f, 0.3f);
    FireWithoutAiming();
    HelperUnitSelfControlBeforeStart = true;
    ExtraModelName = "MissileLauncherModel";
    anchor = &PlayerWeaponHelper::MissileLauncher;
}

void MissileSkill::OnStarting() {
    BossPartShootItemSkillBase::OnStarting();
    Ref<ShortCutCamManager> camera = ShortCutCamManager::instance;
    if (!camera) return;
    camera->SetToTransform(MasterUnit()->Get<RefBoneComponent>()->MissileItemCamRef, false);
    camera->ActiveShortCutCam();
    AtEnd([camera] { camera->StopShortCutCam(); });
}

void MissileSkill::OnEndding() {
    BossPartShootItemSkillBase::OnEndding();
    HelperUnit->object->SetParent(nullptr);
}

Prop_AddBossHurricanePikeSkill::Prop_AddBossHurricanePikeSkill() {
    SetTimes(0.5f, 0, 0);
    FireWithoutAiming();
    ExtraModelName = "BossHurricanePikeModel";
}

LandminePlacerSkill::LandminePlacerSkill() {
    SetTimes(0, 1, 0);
    FireWithoutAiming();
    ExtraModelName = "LandminePlacer";
    anchor = &PlayerWeaponHelper::landminePlacer;
}

I1BossThrowPlasmaSkill::I1BossThrowPlasmaSkill() {
    SetTimes(0.2f, 1, 0);
    FireWithoutAiming();
    HelperUnitSelfControlBeforeStart = true;
    ExtraModelName = "Plasma";
    anchor = &PlayerWeaponHelper::plasma;
}

void I1BossThrowPlasmaSkill::OnStartEffect() {
    BossPartShootItemSkillBase::OnStartEffect();
    HelperUnit->StartWork();
}
