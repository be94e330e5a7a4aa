#include "props/items/carried/CubePowers.h"

#include "bosses/cube/CubeModelKeyEventSkills.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "props/actions/PropAction_AddSkill.h"
#include "units/models/UnitExtraModel.h"

REGISTER_COMPONENT(CubePowerSkillBase) {}
REGISTER_COMPONENT(Prop_AddBossCubeSwordSkill) {}
REGISTER_COMPONENT(Prop_AddBossCubeRecoverSkill) {}
REGISTER_COMPONENT(Prop_AddBossCubeLightBallGunSkill) {}
REGISTER_COMPONENT(Prop_AddBossCubeExplodeSkill) {}
REGISTER_COMPONENT(PropBossCubeSkill) {}

static constexpr const char* CubesOnBack = "CubeModelOnBack";

static void LetGlow(Ref<ModelObject> model, CubeType color) {
    if (model) CubeModelKeyEventSkills::InitCubeEffect(model->object->FindChild("Cubes"), color);
}

CubePowerSkillBase::CubePowerSkillBase(const char* name, CubeType color, const char* trigger)
    : color(color), trigger(trigger) {
    SetTexts(name);
    SetTimes(0.25f, 0, 0);
    ExtraModelName = CubesOnBack;
}

void CubePowerSkillBase::OnInit() {
    ItemSkillBase::OnInit();
    LetGlow(ExtraModel, color);
}

void CubePowerSkillBase::OnStarting() {
    ItemSkillBase::OnStarting();
    BackHolder()->SetShowState(true);
    MasterUnit()
        ->Get<PlayerUnit>()
        ->TransferToCubeModel(color, color == CubeType::Green)
        ->SetTrigger(trigger);
    ShineAt(MasterUnit()->AttachPoints.Chest);
}

Prop_AddBossCubeSwordSkill::Prop_AddBossCubeSwordSkill()
    : CubePowerSkillBase("重剑攻击", CubeType::Blue, "HeavySwordAttack") {}

Prop_AddBossCubeRecoverSkill::Prop_AddBossCubeRecoverSkill()
    : CubePowerSkillBase("十字恢复", CubeType::Green, "Recover") {}

Prop_AddBossCubeLightBallGunSkill::Prop_AddBossCubeLightBallGunSkill()
    : CubePowerSkillBase("连发光球炮", CubeType::Yellow, "LightBallCannon") {}

Prop_AddBossCubeExplodeSkill::Prop_AddBossCubeExplodeSkill() {
    SetTexts("散落爆破", "散落爆破");
    ExtraModelName = CubesOnBack;
    anchor = &PlayerWeaponHelper::throwCube;
}

void Prop_AddBossCubeExplodeSkill::OnInit() {
    ThrowTypeBossPartItemSkillBase::OnInit();
    LetGlow(ExtraModel, CubeType::Red);
}

void PropBossCubeSkill::OnCreate() {
    std::vector<const Type*> powers{
        &Type::Of<Prop_AddBossCubeExplodeSkill>(), &Type::Of<Prop_AddBossCubeLightBallGunSkill>(),
        &Type::Of<Prop_AddBossCubeRecoverSkill>(), &Type::Of<Prop_AddBossCubeSwordSkill>()};
    Get<PropAction_AddSkill>()->RewardSkill = Random::Pick(powers)->Name();
}
