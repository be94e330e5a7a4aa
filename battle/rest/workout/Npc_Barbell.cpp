#include "battle/rest/workout/Npc_Barbell.h"

#include "battle/rest/workout/WorkoutQtePanel.h"
#include "core/templates/ModelManager.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "player/camera/InteractiveCameraManager.h"
#include "player/input/PlayerInputManager.h"
#include "props/PlayerWeaponHelper.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HudHintManager.h"
#include "units/actions/PlayerActionManager.h"

REGISTER_COMPONENT(Npc_Barbell) { Field("weights", &Npc_Barbell::m_ItemsToBeHide); }

static void ShowWorkoutView(bool show) {
    if (InteractiveCameraManager::instance) InteractiveCameraManager::instance->SetActive(show);
    if (HudHintManager::instance) HudHintManager::instance->SetVisible(!show);
}

void Npc_Barbell::Interact() {
    Npc_PlayerOperateItemBase::Interact();
    WorkoutGame::OnCheckResult.Add(this, &Npc_Barbell::OnCheckResult);
    PlayerActions()->OnBarbellLiftUpStart.Add(this, &Npc_Barbell::OnLiftUp);
    PlayerActions()->OnBarbellLiftUpEnd.Add(this, &Npc_Barbell::OnRest);
    m_CanStartGame = false;
    StartRoutine(NormalJ3Movement());
    if (InteractiveCameraManager::instance) {
        // Each of the machines says from where it is seen.
        Ref<SceneObject> camera = InteractiveCameraManager::instance->virtualCameraTransform();
        Ref<SceneObject> view = object->FindChild("View");
        camera->SetPosition(view->Position());
        camera->SetRotation(view->Rotation());
    }
    ShowWorkoutView(true);
}

void Npc_Barbell::SetHeld(bool isHeld) {
    hands = PlayerUnit::Current()->object->GetBelow<PlayerWeaponHelper>();
    std::vector grips =
        IsBarbell() ? std::vector{hands->fitness1} : std::vector{hands->fitness2Left, hands->fitness2Right};
    for (const Ref<SceneObject>& grip : grips) {
        Ref<SceneObject> weight = grip->FindChild(m_PlayerAnimationKey);
        if (!weight) weight = Instantiate(ModelManager::DefaultModelPath + m_PlayerAnimationKey, grip);
        weight->SetName(m_PlayerAnimationKey);
        weight->SetActive(isHeld);
    }
    for (const Ref<SceneObject>& item : m_ItemsToBeHide) item->FindChild("Model")->SetActive(!isHeld);
    if (!isHeld) hands = nullptr;
}

// The bar lies in both hands, so it can be the child of neither.
void Npc_Barbell::OnLateUpdate() {
    Npc_PlayerOperateItemBase::OnLateUpdate();
    if (!hands || !IsBarbell()) return;
    Vec3 left = hands->fitness2Left->Position(), right = hands->fitness2Right->Position();
    Ref<SceneObject> bar = hands->fitness1->FindChild(m_PlayerAnimationKey);
    bar->SetPosition((left + right) / 2.0f);
    bar->SetRight(right - left);
}

void Npc_Barbell::Npc_PlayerOperateItem_OnOperationStart() {
    m_CanStartGame = true;
    SetHeld(true);
}

Routine Npc_Barbell::Operating() {
    co_await Until([this] { return m_CanStartGame; });
    m_WorkoutQtePanel = UIManager::Instance()->ShowUIForm<WorkoutQtePanel>();
    m_WorkoutQtePanel->SetGameType(IsBarbell() ? GameType::Barbell : GameType::Dumbbell);
    m_WorkoutQtePanel->workoutGame.duringWeightLifting = false;
}

void Npc_Barbell::OnCheckResult(bool isHit) {
    PlayerAnimator()->SetTrigger(isHit ? "Exercise" : "OperateEnd");
}

// Chooses what he shows off with at the top.
void Npc_Barbell::OnLiftUp() {
    int last = IsBarbell() ? MAX_EXERCISE_01_INDEX_RANGE : MAX_EXERCISE_02_INDEX_RANGE;
    PlayerAnimator()->SetFloat(m_PlayerAnimationKey + "Index", static_cast<float>(Random::RangeTo(0, last)));
}

void Npc_Barbell::OnRest() {
    m_WorkoutQtePanel->workoutGame.duringWeightLifting = false;
    m_WorkoutQtePanel->PauseOrResume(false);
}

void Npc_Barbell::Npc_PlayerOperateItem_OnOperationEnd() {
    SetHeld(false);
    ShowWorkoutView(false);
    PlayerInputManager::SetPlayerActionEnabled(true);
    WorkoutGame::OnCheckResult.Remove(this, &Npc_Barbell::OnCheckResult);
    PlayerActions()->OnBarbellLiftUpStart.Remove(this, &Npc_Barbell::OnLiftUp);
    PlayerActions()->OnBarbellLiftUpEnd.Remove(this, &Npc_Barbell::OnRest);
    StopListening();
}
