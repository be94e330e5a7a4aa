#include "units/addons/HitState.h"

#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/StateBuffs.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_RECORD(HitState) {
    Field("stunTime", &HitState::StunTime);
    Field("count", &HitState::HitAnimationNum);
    Field("parameter", &HitState::RandomIntName);
}

void HitState::OnEnter(const StateInfo&) {
    if (HitAnimationNum <= 0 || RandomIntName.empty()) return;
    int choice = RoundHalfToEven(Random::Value() * static_cast<float>(HitAnimationNum - 1));
    animator->SetFloat(RandomIntName, static_cast<float>(choice));
}

void HitState::OnExit(const StateInfo&) {
    if (StunTime <= 0) return;
    animator->SetBool("_stuning", true);
    Ref<ActionManagerBase> actions = animator->Get<ActionManagerBase>();
    Ref<UnitBase> unit = actions ? actions->MasterUnit() : nullptr;
    if (!unit) return;
    Ref<Buff_Stun> stun = unit->BuffManager()->AddBuff<Buff_Stun>(true);
    if (stun) stun->ChangeLastTime(StunTime, true);
}
