#include "arena/requests/kinds/PartMissions.h"

#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"
#include "engine/Random.h"
#include "engine/physics/Collider.h"
#include "units/bullets/BulletBase.h"

#include <algorithm>

namespace {

bool IsInSight(const Ref<UnitPart>& part) {
    return part && part->object->IsActiveInHierarchy() && !PartMark::VisibleMeshes(*part).empty();
}

bool CanBeStruck(const UnitPart& part) {
    return std::ranges::any_of(part.object->GetAll<Collider>(),
                               [](const Ref<Collider>& body) { return body->IsEnabled(); });
}

bool IsOpenTo(PartTask task, const BossCoreBase& boss, const Ref<UnitPart>& part) {
    return IsInSight(part) && part->IsAlive() && part->Destructible && !part->IsPassing &&
           CanBeStruck(*part) && boss.AllowsTask(task, *part);
}

template <class Test>
std::vector<Ref<UnitPart>> BossPartsWhere(Test test) {
    std::vector<Ref<UnitPart>> parts;
    if (!BattleManager::instance) return parts;
    for (const Ref<UnitBase>& unit : BattleManager::instance->BossUnitList) {
        auto* boss = dynamic_cast<BossCoreBase*>(unit.Get());
        if (!boss) continue;
        for (const Ref<UnitPart>& part : boss->UnitPartList()) {
            if (part && test(*boss, part)) parts.push_back(part);
        }
    }
    return parts;
}

}   // namespace

PartMission::PartMission(int hits) : CountedMission(hits) {
    skinPassiveSkillType = SkinPassiveSkillType::Offensive;
    skinSecondPassiveSkillType = SkinPassiveSkillType::Destruction;
}

std::vector<Ref<UnitPart>> PartMission::Candidates() const {
    return BossPartsWhere([](const BossCoreBase& boss, const Ref<UnitPart>& part) {
        return IsOpenTo(PartTask::Strike, boss, part);
    });
}

void PartMission::MarkAny() {
    if (mark.Part()) SetListeningTo(*mark.Part(), false);
    std::vector<Ref<UnitPart>> parts = Candidates();
    mark.Show(parts.empty() ? nullptr : Random::Pick(parts));
    if (mark.Part()) SetListeningTo(*mark.Part(), true);
}

void PartMission::OnSuccess() {
    CountedMission::OnSuccess();
    mark.HideEffect();
}

void PartMission::OnFailure() {
    CountedMission::OnFailure();
    mark.HideEffect();
}

void PartMission::OnStop() {
    if (mark.Part()) SetListeningTo(*mark.Part(), false);
    mark.Show(nullptr);
}

// --- Breaking one

NAM_1006_击破::NAM_1006_击破() : PartMission(0) {
    audienceMissionDifficulty = AudienceMissionDifficulty::Medium;
}

std::vector<Ref<UnitPart>> NAM_1006_击破::Candidates() const {
    constexpr float NearlyBroken = 0.05f;   // of the boss's hit points
    return BossPartsWhere([](const BossCoreBase& boss, const Ref<UnitPart>& part) {
        return boss.TeachesBreaking() ||
               (IsOpenTo(PartTask::Break, boss, part) &&
                static_cast<float>(part->HpCurrent()) <= NearlyBroken * boss.HpMax());
    });
}

// A special request may come for a part that is gone, and is met or missed at once; nobody draws it.
bool NAM_1006_击破::IsAvailable() const {
    return std::ranges::any_of(Candidates(), [](const Ref<UnitPart>& part) { return part->IsAlive(); });
}

void NAM_1006_击破::SetListeningTo(UnitPart& part, bool listens) {
    Event<StatusChangeType>& changed = part.statusBase.OnUnitStatusChanged;
    changed.Remove(this, &NAM_1006_击破::OnPartChanged);
    if (listens) changed.Add(this, &NAM_1006_击破::OnPartChanged);
}

void NAM_1006_击破::OnStart() {
    MarkAny();
    count = mark.Part() ? mark.Part()->HpCurrent() : 1;   // without a part it can only fail
}

void NAM_1006_击破::OnPartChanged(StatusChangeType change) {
    if (change != StatusChangeType::Hp || !IsRunning()) return;
    count = mark.Part()->HpCurrent();
    UpdateCountDescriptionUI();
    mark.Flash();
}

bool NAM_1006_击破::CheckFailure() { return count > 0 && !IsInSight(mark.Part()); }

// --- Striking one

void PartHitMission::SetListeningTo(UnitPart& part, bool listens) {
    listens ? part.AddUnitEventListener(this) : part.RemoveUnitEventListener(this);
}

void PartHitMission::OnStart() {
    CountedMission::OnStart();
    MarkAny();
}

UnitEventReturnInfo PartHitMission::OnUnitDamage(const UnitDamageInfo& damage) {
    if (!IsRunning() || dynamic_cast<BulletBase*>(damage.DamageSource.Get())) return {};
    AddCount();
    mark.Flash();
    OnCounted();
    return {};
}

bool NAM_1007_砍标记::IsAvailable() const {
    Ref<BossCoreBase> boss = BossCoreBase::OfBattle();
    return !(boss && boss->ShedsParts()) && PartMission::IsAvailable();
}

void NAM_1007_砍标记::OnStart() {
    PartHitMission::OnStart();
    hadPart = bool(mark.Part());
}

// Parts that are gone altogether have been broken off.
bool NAM_1007_砍标记::IsBroken() const { return hadPart && (!mark.Part() || mark.Part()->IsDead()); }

bool NAM_1007_砍标记::CheckSuccess() { return PartHitMission::CheckSuccess() || IsBroken(); }
bool NAM_1007_砍标记::CheckFailure() { return !IsBroken() && !IsInSight(mark.Part()); }

bool NAM_1008_打标记::CheckFailure() {
    if (CheckSuccess()) return false;
    if (!IsInSight(mark.Part()) || mark.Part()->IsDead()) MarkAny();
    return !mark.Part();
}
