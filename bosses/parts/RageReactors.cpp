#include "bosses/parts/RageReactors.h"

#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(ActiveObjSelectorOnBossGetMad) {
    Field("normal", &ActiveObjSelectorOnBossGetMad::NormalList);
    Field("mad", &ActiveObjSelectorOnBossGetMad::MadList);
}

REGISTER_COMPONENT(SwapMatOnBossGetMad) {
    Field("normal", &SwapMatOnBossGetMad::NormalMats);
    Field("mad", &SwapMatOnBossGetMad::MadMats);
}

void RageReactor::OnCreate() {
    Ref<BossControllerBase> boss = object->GetAbove<BossControllerBase>();
    boss->OnBossFightStateChangeEvent.Add(this, &RageReactor::OnBossFightStateChange);
    OnBossFightStateChange(boss->FightState());
}

static void ShowAll(const std::vector<Ref<SceneObject>>& objects, bool show) {
    for (const Ref<SceneObject>& one : objects) one->SetActive(show);
}

void ActiveObjSelectorOnBossGetMad::OnBossFightStateChange(BossFightState state) {
    ShowAll(NormalList, state == BossFightState::Normal);
    ShowAll(MadList, state == BossFightState::Mad);
}

UnitEventReturnInfo ActiveObjSelectorOnBossGetMad::OnUnitDead() {
    ShowAll(NormalList, false);
    ShowAll(MadList, false);
    return {};
}

void SwapMatOnBossGetMad::OnBossFightStateChange(BossFightState state) {
    const std::vector<MaterialPointer>& materials = state == BossFightState::Mad ? MadMats : NormalMats;
    if (!materials.empty()) Get<MeshRenderer>()->SetMaterials(materials);
}
