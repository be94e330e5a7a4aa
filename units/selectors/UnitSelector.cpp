#include "units/selectors/UnitSelector.h"

#include "core/time/AdvanceTimeComponent.h"
#include "core/util/EngineExtensions.h"
#include "engine/physics/Collider.h"
#include "skills/SkillManager.h"
#include "units/UnitBase.h"
#include "units/damage/CollisionCheckHelper.h"

#include <algorithm>

REGISTER_RECORD(UnitSelectorRangeData) {
    Field("position", &UnitSelectorRangeData::Position);
    Field("rotation", &UnitSelectorRangeData::Rotation);
    Field("scale", &UnitSelectorRangeData::Scale);
}

REGISTER_COMPONENT(UnitSelector) {
    Field("extraColliders", &UnitSelector::extraColliderList);
    Field("limit", &UnitSelector::SelectorLimit);
    Field("isConstant", &UnitSelector::IsConstSelector);
    Field("delay", &UnitSelector::StartSelectDelayTime);
    Field("time", &UnitSelector::SelectLastTime);
    Field("interval", &UnitSelector::SelectInterval);
}
REGISTER_COMPONENT(UnitSelectorBox) {}
REGISTER_COMPONENT(UnitSelectorSphere) {}

void UnitSelector::OnCreate() {
    ColliderList = extraColliderList;
    for (const Ref<CollisionCheckHelper>& relay : object->GetAllBelow<CollisionCheckHelper>()) {
        ColliderList.push_back(relay);
    }
    for (const Ref<CollisionCheckHelper>& relay : ColliderList) {
        relay->OnTriggerEnterEvent.Add(this, &UnitSelector::OnColliderEnter);
        relay->OnTriggerExitEvent.Add(this, &UnitSelector::OnColliderExit);
    }
    OnInit();
}

void UnitSelector::OnDisable() {
    if (!object->IsDestroyed()) ResetSelf();
}

UnitSelector& UnitSelector::SetMastUnit(Ref<UnitBase> unit, bool attachToSkillContent) {
    MasterUnit = unit;
    if (attachToSkillContent) object->SetParent(unit->SkillManager()->SkillContent);
    return *this;
}

UnitSelector& UnitSelector::SetLimitCondition(const LimitUnitForceSet& limit) {
    SelectorLimit = limit;
    return *this;
}

UnitSelector& UnitSelector::LoadData(const UnitSelectorRangeData& data) {
    object->SetLocalPose(data.Position, FromEuler(data.Rotation), data.Scale);
    return *this;
}

// --- What comes and goes

void UnitSelector::OnColliderEnter(Ref<Collider> own, Ref<Collider> other) {
    // Its colliders are on before the selection begins; then whoever is inside enters anew.
    if (!MasterUnit || !hasBegun) return;
    Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other);
    if (!unit) return;
    Vec3 hitPoint = other->ClosestPoint(own ? own->Position() : Position());
    UnitEnterRange(unit, hitPoint == Zero ? other->Position() : hitPoint);
}

void UnitSelector::OnColliderExit(Ref<Collider>, Ref<Collider> other) {
    if (!MasterUnit) return;
    if (Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(other)) UnitExitRange(unit);
}

bool UnitSelector::UnitTriggerCondition(Ref<UnitBase> unit) {
    return unit->IsAlive() && SelectorLimit.CheckUnit(unit, MasterUnit);
}

bool UnitSelector::IsInRange(Ref<UnitBase> unit) const {
    return std::any_of(inRangeUnitList.begin(), inRangeUnitList.end(),
                       [&](const UnitInRange& one) { return one.unit == unit; });
}

void UnitSelector::UnitEnterRange(Ref<UnitBase> unit, const Vec3& hitPoint) {
    if (!UnitTriggerCondition(unit)) return;
    if (!IsInRange(unit)) inRangeUnitList.push_back({unit, hitPoint});
    if (std::find(SelectedUnitList.begin(), SelectedUnitList.end(), unit) == SelectedUnitList.end()) {
        SelectedUnitList.push_back(unit);
        OnUnitFirstBeSelected(unit, hitPoint);
    }
    OnUnitEnter(unit, hitPoint);
}

void UnitSelector::UnitExitRange(Ref<UnitBase> unit) {
    // Whoever has become invincible inside has left all the same. The dead stay listed until the run ends.
    if (!unit->IsAlive()) return;
    std::erase_if(inRangeUnitList, [&](const UnitInRange& one) { return one.unit == unit; });
    if (UnitTriggerCondition(unit)) OnUnitExit(unit);
}

// --- Runs

void UnitSelector::SwitchExtraColliders(bool on) {
    for (const Ref<CollisionCheckHelper>& relay : extraColliderList) {
        if (!relay) continue;
        if (relay->collisionType == CollisionCheckHelper::CollisionType::Fixed) {
            relay->object->SetActive(on);
        } else {
            relay->SetEnabled(on);
        }
    }
}

void UnitSelector::StartRun() {
    hasBegun = false;
    SwitchExtraColliders(true);
    object->SetActive(true);
    if (!IsRunning()) return;
    // A run that still goes on would end this one with its own.
    StopRoutine(run);
    run = StartRoutine(Run());
}

// Nothing strikes under the pause menu.
static Routine EndOfMovingFrame() {
    do co_await EndOfFrame();
    while (::Time::IsPaused());
}

Routine UnitSelector::Run() {
    co_await EndOfMovingFrame();   // whoever starts it may set the times afterwards
    float delay = StartSelectDelayTime, lastTime = SelectLastTime;
    SelectedUnitList.clear();
    inRangeUnitList.clear();
    if (!MasterUnit) co_return;
    Ref<AdvanceTimeComponent> time = MasterUnit->TimeComponent();
    // In the master's own time: in slow motion the blow waits for its mark.
    for (float waited = 0; !::Time::HasCome(waited, delay); waited += time->DeltaTime()) {
        co_await EndOfMovingFrame();
        if (!time) co_return;
    }
    SelectorStart();
    co_await EndOfMovingFrame();
    float elapsed = 0, sinceReport = SelectInterval;   // seconds of the master's group
    while (!::Time::HasCome(elapsed, lastTime)) {
        if (IsIntervalSelector() && ::Time::HasCome(sinceReport, SelectInterval)) {
            std::erase_if(inRangeUnitList, [](const UnitInRange& one) { return !one.unit; });
            OnIntervalSelectUnit(inRangeUnitList);
            sinceReport -= SelectInterval;   // as many reports with long frames as with short ones
        }
        co_await EndOfMovingFrame();
        if (!time) co_return;
        elapsed += time->DeltaTime();
        sinceReport += time->DeltaTime();
    }
    ForceEndSelector();
}

void UnitSelector::ForceEndSelector() {
    SelectorEnd();
    ResetSelf();
}

void UnitSelector::SelectorStart() {
    hasBegun = true;
    OnSelectorStartCallBack(this);
    if (MasterUnit && object->Root() == MasterUnit->object) UnitEnterRange(MasterUnit, Position());
    for (const Ref<CollisionCheckHelper>& relay : ColliderList) {
        if (relay) relay->RefreshTrigger();
    }
}

void UnitSelector::SelectorEnd() { OnSelectorEndCallBack(this); }

void UnitSelector::ResetSelf() {
    if (isResetting) return;   // switching the object off comes back here
    isResetting = true;
    hasBegun = false;
    object->SetActive(false);
    SwitchExtraColliders(false);
    SelectedUnitList.clear();
    isResetting = false;
    if (IsConstSelector) return;

    OnSelectorEndCallBack.Clear();
    OnUnitEnter.Clear();
    OnUnitExit.Clear();
    MasterUnit = nullptr;
    StartSelectDelayTime = SelectLastTime = 0;
    for (const Ref<CollisionCheckHelper>& relay : extraColliderList) {
        if (!relay) continue;
        if (relay->collisionType == CollisionCheckHelper::CollisionType::Fixed) {
            relay->object->Destroy();
        } else {
            relay->Destroy();
        }
    }
    extraColliderList.clear();
    object->Destroy();
}
