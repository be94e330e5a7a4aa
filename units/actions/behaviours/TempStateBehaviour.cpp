#include "units/actions/behaviours/TempStateBehaviour.h"

#include "engine/Log.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"

bool Converter<BehaviourTiming>::Read(const Value& value, BehaviourTiming& out, Reader& reader) {
    return Converter<float>::Read(value, out.Timing, reader);
}
Value Converter<BehaviourTiming>::Write(const BehaviourTiming& from) { return from.Timing; }

REGISTER_RECORD(TempStateBehaviour) {
    Field("from", &TempStateBehaviour::LimitTiming);
    Field("to", &TempStateBehaviour::ReleaseLimitTiming);
    Field("endsWithState", &TempStateBehaviour::TryReleaseActionOnExit);
}

bool BehaviourTiming::CheckTiming(float stateProgress) {
    if (Actived || stateProgress < Timing) return false;
    Actived = true;
    return true;
}

Ref<ActionManagerBase> UnitStateBehaviour::ActionManager() const {
    Ref<ActionManagerBase> manager = animator->Get<ActionManagerBase>();
    if (!manager) Log::ErrorOnce("no action manager stands beside " + animator->Describe());
    return manager;
}

Ref<UnitBase> UnitStateBehaviour::Master() const {
    Ref<ActionManagerBase> manager = ActionManager();
    return manager ? manager->MasterUnit() : nullptr;
}

void TempStateBehaviour::Follow(const StateInfo& state) {
    if (LimitTiming.CheckTiming(state.time)) OnAffect(state);
    if (ReleaseLimitTiming.CheckTiming(state.time)) TryRelease(state);
}

void TempStateBehaviour::TryRelease(const StateInfo& state) {
    if (!LimitTiming.Actived || isReleased) return;
    isReleased = true;
    OnRelease(state);
}

void TempStateBehaviour::OnExit(const StateInfo& state) {
    if (TryReleaseActionOnExit) TryRelease(state);
    ResetBehaviour();
}

void TempStateBehaviour::ResetBehaviour() {
    LimitTiming.ResetTiming();
    ReleaseLimitTiming.ResetTiming();
    isReleased = false;
}

void UnitSwitchBehaviour::OnAffect(const StateInfo&) {
    switched = Master();
    if (switched) Switch(*switched, true);
}

void UnitSwitchBehaviour::OnRelease(const StateInfo&) {
    if (switched) Switch(*switched, false);
}
