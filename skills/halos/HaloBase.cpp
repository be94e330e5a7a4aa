#include "skills/halos/HaloBase.h"

#include "core/util/EngineExtensions.h"
#include "engine/Log.h"
#include "engine/physics/SphereCollider.h"
#include "skills/SkillBase.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "units/UnitBase.h"
#include "units/damage/CollisionCheckHelper.h"

#include <algorithm>

REGISTER_COMPONENT(HaloBase) {
    Field("look", &HaloBase::look);
    Operation("UpdateBuffToUnit", &HaloBase::UpdateBuffToUnit);
}

void HaloBase::OnCreate() {
    selector = object->GetBelow<CollisionCheckHelper>(Which::All);
    selector->OnTriggerEnterEvent.Add(this, &HaloBase::OnEnter);
    selector->OnTriggerExitEvent.Add(this, &HaloBase::OnExit);
}

HaloBase& HaloBase::SetRange(float radius) {
    selector->Get<SphereCollider>()->SetRadius(radius);
    if (look) look->SetLocalScale({2 * radius, 1, 2 * radius});
    return *this;
}

HaloBase& HaloBase::SetBuffType(std::string buffTypeName) {
    buffName = std::move(buffTypeName);
    return *this;
}

HaloBase& HaloBase::SetLimitCondition(const LimitUnitForceSet& limit) {
    HaloLimits = limit;
    return *this;
}

void HaloBase::SetIn(Ref<SkillBase> skill) {
    buffType = Type::Find(buffName);
    if (!buffType || !buffType->Is<BuffBase>()) {
        Log::Error("没有找到# ", buffName, " #对应的Buff类型...");
        return;
    }
    object->SetLocalPosition(Zero);
    masterSkill = skill;
    EffectUnit(skill->MasterUnit());
    CancelCalls("UpdateBuffToUnit");
    CallLater("UpdateBuffToUnit", UpdateInterval, UpdateInterval);
}

// --- Who is inside

void HaloBase::OnEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other);
    if (HasSet() && unit) EffectUnit(unit);
}

void HaloBase::OnExit(Ref<Collider>, Ref<Collider> other) {
    if (Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other)) DeEffectUnit(unit);
}

bool HaloBase::UnitTriggerCondition(Ref<UnitBase> unit) {
    if (unit->IsDead() || std::ranges::find(effectedUnits, unit) != effectedUnits.end()) return false;
    return HaloLimits.CheckUnit(unit, masterSkill->MasterUnit());
}

void HaloBase::EffectUnit(Ref<UnitBase> unit) {
    if (!UnitTriggerCondition(unit)) return;
    effectedUnits.push_back(unit);
    unit->BuffManager()->AddBuff(buffType, true);
}

// --- The refresh

void HaloBase::UpdateBuffToUnit() {
    if (!HasSet()) return;
    bool isOwnerDead = masterSkill->MasterUnit()->IsDead();
    if (isOwnerDead && State == HaloState::Running) return Pause();
    if (!isOwnerDead && State == HaloState::Pause) Resume();
    // One that has gone back to its pool has left without a word.
    std::erase_if(effectedUnits, [](const Ref<UnitBase>& unit) {
        return !unit || unit->IsDead() || !unit->object->IsActiveInHierarchy();
    });
    for (const Ref<UnitBase>& unit : std::vector(effectedUnits)) unit->BuffManager()->AddBuff(buffType, true);
}

void HaloBase::Pause() {
    Reset();
    SetState(HaloState::Pause);
    Log::Info(object->Name(), "Halo Pause");
}

void HaloBase::Resume() {
    SetState(HaloState::Running);
    EffectUnit(masterSkill->MasterUnit());
    Log::Info(object->Name(), "Halo Resume");
}

void HaloBase::SetState(HaloState state) {
    State = state;
    selector->Collider()->SetEnabled(state == HaloState::Running);
    if (look) look->SetActive(state == HaloState::Running);
}
