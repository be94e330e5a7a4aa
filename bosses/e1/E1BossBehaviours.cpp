/*
 * Ties two animator states to the fencer above the model: leaving the get-up state clears its
 * flying flag, and the reverse dash begins and ends with its state.
 */
#include "bosses/e1/E1BossBehaviours.h"

#include "bosses/e1/E1BossActionMgrComponent.h"
#include "bosses/e1/E1BossController.h"
#include "bosses/e1/E1BossCore.h"

REGISTER_RECORD(BossEGetUpBehaviour) {}
REGISTER_RECORD(BossEReverseDashStabBehaviour) {}

void BossEGetUpBehaviour::OnExit(const StateInfo&) {
    // Looked up on the first exit and kept; while none is found, the next exit tries again.
    if (!m_E1Boss) m_E1Boss = animator->object->GetAbove<E1BossCore>();
    if (m_E1Boss) m_E1Boss->SetIsHitFly(false);
}

void BossEReverseDashStabBehaviour::OnEnter(const StateInfo&) {
    Ref<E1BossController> fencer = animator->object->GetAbove<E1BossController>();
    if (!fencer) return;   // the model alone
    fencer->ReverseDashStabCallback();
    animator->Get<E1BossActionMgrComponent>()->ReverseDashStabAction();
}

void BossEReverseDashStabBehaviour::OnExit(const StateInfo&) {
    // Runs on an early exit too, so the sword effect does not stay on after an interrupted dash.
    if (auto fencer = animator->object->GetAbove<E1BossController>()) fencer->ReverseDashStabEndCallback();
}
