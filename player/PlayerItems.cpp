// What items, bosses and swords do to what the player carries.
#include "bosses/cube/CubeModelKeyEventSkills.h"
#include "bosses/lancer/BossHurricaneNormalGun.h"
#include "engine/Shared.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "player/drones/Rena.h"
#include "player/effects/EffectFactory.h"
#include "props/MagicPropConfigData.h"
#include "units/actions/ActionManagerBase.h"
#include "units/models/UnitExtraModelMgrComponent.h"

void PlayerUnit::DropOrPickSword(bool drop) {
    ShowOrHidePlayerSword(!drop);
    ForbidAttackState.SetState(drop, true);
    Animator()->SetBool("CanAttack", !drop);
}

void PlayerUnit::CreateMagicProp() {
    Shared<MagicPropConfigData>("magic/player")->CreateMagicProp(ActionManager());
}

void PlayerUnit::CreateHurricane() {
    constexpr float LifeTime = 3;
    if (!m_HurricaneNormalGun) {
        m_HurricaneNormalGun = Instantiate<BossHurricaneNormalGun>(m_HurricaneNormalGunUnit);
        m_HurricaneNormalGun->SetMasterUnit(this);
    }
    m_HurricaneNormalGun->object->SetLocalPose(Position(), object->Rotation(), One);
    m_HurricaneNormalGun->SetBulletLifeTime(LifeTime)
        .SetShouldChangeDirection(true, true)
        .SetPassUnit(false)
        .FireOneRoundBulletNow(false);
}

// --- The cube that fights for him

Ref<Animator> PlayerUnit::TransferToCubeModel(CubeType type, bool isUponHead) {
    m_InstantiatedCubeModel = UnitExtraModelMgr()->BackItemExtraModel->GetModel("CubeModelWithSkill")->object;
    m_InstantiatedCubeModel->GetBelow<CubeModelKeyEventSkills>()->SetEffectType(type);
    m_InstantiatedCubeModel->SetPosition(Position() + Up);
    if (isUponHead) m_InstantiatedCubeModel->SetParent(object);
    m_InstantiatedCubeModel->SetLocalRotation(NoRotation);
    return m_InstantiatedCubeModel->GetBelow<::Animator>();
}

void PlayerUnit::DestroyInstantiatedCubeModel() {
    if (m_InstantiatedCubeModel) m_InstantiatedCubeModel->Destroy();
}

// --- The cubes that he collects for it

static constexpr Vec3 CubesMeetAt{0, 2, 0};

// Over his first drone, or over himself when he has none.
Ref<SceneObject> PlayerUnit::surroundingCubeTrans() {
    if (!m_SurroundingCubeTrans) {
        m_SurroundingCubeTrans =
            SceneObject::New("SurroundingCubes", renaList.empty() ? object : renaList.front()->object);
    }
    return m_SurroundingCubeTrans;
}

Ref<ModelObject> PlayerUnit::AddBossCubeSurroundings(const std::string& modelObjectName, int count) {
    constexpr float Size = 0.015f, Diagonal = 0.707f;
    constexpr std::array<Vec3, 8> cubeTargetPositionList{{{1, 0, 0},
                                                          {-1, 0, 0},
                                                          {0, 0, 1},
                                                          {0, 0, -1},
                                                          {Diagonal, 0, Diagonal},
                                                          {Diagonal, 0, -Diagonal},
                                                          {-Diagonal, 0, Diagonal},
                                                          {-Diagonal, 0, -Diagonal}}};
    if (count == 1) StartRoutine(Surrounding(), "Surrounding");
    Ref<ModelObject> cube = UnitExtraModelMgr()->BackItemExtraModel->GetModel(modelObjectName);
    if (!cube) return nullptr;
    cube->object->SetParent(surroundingCubeTrans());
    cube->object->SetLocalPose(CubesMeetAt + cubeTargetPositionList.at(static_cast<size_t>(count - 1)),
                               NoRotation, Vec3(Size));
    cube->object->LookAt(Position());
    return cube;
}

Routine PlayerUnit::Surrounding() {
    constexpr float TurnSpeed = 180;
    while (true) {
        surroundingCubeTrans()->Rotate({0, TurnSpeed * Time::Delta(), 0});
        co_await NextFrame();
    }
}

void PlayerUnit::SurroundCubesGathering() {
    constexpr float MergeTime = 0.5f;   // scaled seconds
    StopRoutine("Surrounding");
    for (const Ref<SceneObject>& cube : surroundingCubeTrans()->Children()) {
        if (!cube->Get<ModelObject>()) continue;
        Tween::MoveLocalTo(cube, CubesMeetAt, MergeTime);
        cube->DestroyAfter(MergeTime);
    }
    if (Ref<EffectBase> merge = EffectFactory::CreateEffect("Boss16_CubeMerge")) {
        merge->SetParent(m_SurroundingCubeTrans).SetLifeTime(MergeTime).object->SetLocalPosition(CubesMeetAt);
    }
}
