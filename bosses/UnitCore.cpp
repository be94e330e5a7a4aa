#include "bosses/UnitCore.h"

#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/UnitPart.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "units/flash/UnitAction_ChangeGroupRendererColor.h"
#include "units/flash/UnitAction_ChangeRendererColor.h"

#include <algorithm>

REGISTER_COMPONENT(UnitCore) {
    Field("partSound", &UnitCore::PartDeadAudioID);
    Operation("PartDestroyedCount", &UnitCore::PartDestroyedCount);
}

void UnitCore::OnCreate() {
    UnitBase::OnCreate();
    unitPartList = object->GetAllBelow<UnitPart>(Which::All);
    for (const Ref<UnitPart>& part : unitPartList) TakePart(*part);
}

void UnitCore::TakePart(UnitPart& part) {
    part.SetIn(this);
    part.SetUnitForce(UnitForce);
    if (!part.Destructible || part.Get<UnitAction_ChangeGroupRendererColor>()) return;
    part.AddUnitEventListener(part.object->GetOrAdd<UnitAction_ChangeRendererColor>());
}

int UnitCore::PartDestroyedCount() const {
    return static_cast<int>(std::ranges::count_if(
        unitPartList, [](const Ref<UnitPart>& part) { return !part || part->IsDead(); }));
}

// What no blow can break isn't asked for: some parts only pass their damage on, others can't be struck at all.
static bool CanBeBroken(const UnitPart& part) {
    return part.Destructible && !part.object->GetAllBelow<Collider>(Which::All).empty();
}

bool UnitCore::IsAllPartDestroyed() const {
    return std::ranges::all_of(unitPartList, [](const Ref<UnitPart>& part) {
        return !part || part->IsDead() || !CanBeBroken(*part);
    });
}

// --- Damage

void UnitCore::OnUnitPartDamaged(Ref<UnitPart> part, const UnitDamageInfo& info) {
    // What a boss does to itself never hurts it.
    if (info.DamageSource && info.DamageSource->GetOwner().Get() == this) return;
    UnitDamageInfo own = info.Clone();
    own.DamagedUnit = this;
    own.Damage = Truncate(part->DamageTranslatePercent * static_cast<float>(info.Damage));
    own.HideDamInfoFloatText = false;
    own.isUsedDamage = false;
    TryDamage(own);
}

bool UnitCore::OnBeingDamaged(const UnitDamageInfo& info) {
    if (IsBossUnit && AudienceManager::instance) AudienceManager::instance->OnBossBeingDamaged(info);
    return UnitBase::OnBeingDamaged(info);
}

void UnitCore::Damaged(const UnitDamageInfo& info) {
    if (!info.isUsedDamage) UnitBase::Damaged(info);
    CheckLowHp();
}

void UnitCore::CheckLowHp() {
    if (!IsBossUnit || !AudienceManager::instance || hasBeenLow) return;
    if (HpPercent() >= 0.15f || HpPercent() <= 0.08f) return;
    hasBeenLow = true;
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossLowHpComment();
}

// --- Deaths

void UnitCore::OnUnitPartDead(Ref<UnitPart> part) {
    OnUnitPartDeadEvent(part);
    if (!PartDeadAudioID.empty()) Sound::Post(PartDeadAudioID, object);
}

void UnitCore::DeadAction() {
    UnitBase::DeadAction();
    if (IsBossUnit && AudienceManager::instance && IsDeathReported())
        AudienceManager::instance->OnBossDead("");
}
