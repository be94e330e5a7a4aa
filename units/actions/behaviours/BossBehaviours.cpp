#include "units/actions/behaviours/BossBehaviours.h"

#include "units/UnitBase.h"

REGISTER_RECORD(BossHitState) {}
REGISTER_RECORD(A1BossProvocationState) {}
REGISTER_RECORD(A1BossRebootState) {}
REGISTER_RECORD(A1BossStartJumpToTargetState) {}
REGISTER_RECORD(A1BossStartLocalJumpState) {}

// Whatever controller stands nearest above the animator and knows the operation.
static void CallAbove(SceneObject* at, std::string_view operation) {
    for (bool found = false; at && !found; at = at->Parent()) at->Call(operation, {}, &found);
}

void BossHitState::OnEnter(const StateInfo&) {
    if (Ref<UnitBase> unit = Master()) unit->object->Call("OnAnimationInToHit");
}

void A1BossProvocationState::OnEnter(const StateInfo&) { CallAbove(animator->object, "OnProvocationEnter"); }
void A1BossProvocationState::OnExit(const StateInfo&) { CallAbove(animator->object, "OnProvocationExit"); }
void A1BossRebootState::OnExit(const StateInfo&) { CallAbove(animator->object, "ReBootEnd"); }

void A1BossStartJumpToTargetState::OnExit(const StateInfo&) {
    animator->object->Root()->Call("JumpToTargetAnimatorCallback");
}

void A1BossStartLocalJumpState::OnExit(const StateInfo&) { animator->object->Root()->Call("LocalSmallJump"); }
