#include "battle/rest/characters/NpcBase.h"

#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/services/Service.h"
#include "player/input/InputConsts.h"
#include "player/input/TouchControllerManager.h"
#include "swordcasting/BackpackData.h"
#include "ui/hud/HudHintManager.h"

REGISTER_COMPONENT(NpcBase) {
    Field("hint", &NpcBase::HintTran);
    Field("flowchart", &NpcBase::NpcFlowchart);
}
REGISTER_COMPONENT(Npc_Normal) {}
REGISTER_COMPONENT(Npc_Tavrek) {
    Field("hintObject", &Npc_Tavrek::HintObj);
    Operation("GetRandomHelloWord", &Npc_Tavrek::GetRandomHelloWord);
}
REGISTER_COMPONENT(Npc_3DPrinter) { Field("newObject", &Npc_3DPrinter::newObject); }

static void ShowInteractButton(bool show) {
    using Controls = TouchControllerManager;
    if (!Controls::instance) return;
    Controls::instance->ShowButton(Controls::ButtonType::InteractButton, show,
                                   Controls::ButtonSpriteType::None, false);
}

void NpcBase::OnCreate() {
    if (!HintTran) HintTran = object->FindChild("Hint");
    if (!NpcFlowchart) NpcFlowchart = Get<Flowchart>();
}

void NpcBase::GetReady() {
    if (Ref<HudHintManager> markers = HudHintManager::instance) {
        markers->ShowNpcHudHintItem(HintTran ? HintTran : Ref<SceneObject>(object), InputConsts::Prop);
    }
    ShowInteractButton(true);
}

void NpcBase::GetRest() {
    if (Ref<HudHintManager> markers = HudHintManager::instance) {
        markers->ShowNpcHudHintItem(nullptr, -1);
        markers->ShowPlotHudHint();
    }
    ShowInteractButton(false);
}

void NpcBase::Interact() {
    if (NpcFlowchart && !NpcFlowchart->IsBusy() && !Service<Dialogs>().Choice().IsShown())
        NpcFlowchart->Send("Start");
}

// --- Npc_Normal

void Npc_Normal::GetReady() {
    NpcBase::GetReady();
    ShowReady(true);
}

void Npc_Normal::GetRest() {
    NpcBase::GetRest();
    ShowReady(false);
}

void Npc_Normal::ShowReady(bool isReady) {
    if (HintTran) HintTran->SetActive(isReady);
    if (Ref<Animator> animator = Get<Animator>()) animator->SetBool("Ready", isReady);
}

void Npc_Normal::Interact() {
    NpcBase::Interact();
    if (Ref<Animator> animator = Get<Animator>()) animator->SetTrigger("Interact");
}

// --- Npc_Tavrek

std::string Npc_Tavrek::GetRandomHelloWord() const {
    constexpr int TellsHisName = 105, WithName = 3;
    const int line = Random::RangeTo(1, 3);
    const bool isSecret = line == WithName && CurrentPlot().StoryPlotIndex() < TellsHisName;
    return L10NManager::GetCurrentL10NContentByKey("Tavrek.Hello." + std::to_string(line) +
                                                   (isSecret ? ".Early" : ""));
}

void Npc_Tavrek::GetReady() {
    NpcBase::GetReady();
    if (HintObj) HintObj->SetActive(true);
}

void Npc_Tavrek::GetRest() {
    NpcBase::GetRest();
    if (HintObj) HintObj->SetActive(false);
}

// --- Npc_3DPrinter

void Npc_3DPrinter::OnStart() {
    BackpackData::OnNewItemDicChanged.Add(this, &Npc_3DPrinter::ShowMark);
    ShowMark();
}

void Npc_3DPrinter::ShowMark() {
    newObject->SetActive(!isReady &&
                         BackpackData::Instance().CheckParticularCatagoryNewItem(ItemType::SwordPart));
}

void Npc_3DPrinter::GetReady() {
    NpcBase::GetReady();
    isReady = true;
    ShowMark();
}

void Npc_3DPrinter::GetRest() {
    NpcBase::GetRest();
    isReady = false;
    ShowMark();
}
