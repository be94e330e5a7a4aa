#include "devtools/fighter/FairnessProbe.h"

#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/data/Format.h"
#include "player/PlayerUnit.h"
#include "props/PickableProp.h"
#include "units/damage/DamageManager.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(FairnessProbe) {
    Field("seconds", &FairnessProbe::seconds);
    Field("endsGame", &FairnessProbe::endsGame);
}

namespace {

constexpr float NoticeSeconds = 0.25f, FleeSpeed = 8, FleerRadius = 0.35f;
constexpr float Graze = 0.8f;         // units outside a danger at which it may still touch
constexpr float KeptInMind = 0.35f;   // seconds between a mark's end and its blow

// How deep the place lies in the dangers; below 0 outside of all.
float DeepestAt(const std::vector<Danger>& dangers, const Vec3& place) {
    float depth = -1000;
    for (const Danger& danger : dangers) depth = std::max(depth, danger.place.Depth(place));
    return depth;
}

// Whoever leaves it lying in a storm has lost.
void TakeSwordBack(PlayerUnit& player) {
    if (player.HasPlayerSword()) return;
    for (const Ref<PickableProp>& prop : Scenes::FindAll<PickableProp>()) {
        if (prop->nameKey == "Item.Name.主角剑") prop->Remove();
    }
    player.DropOrPickSword(false);
}

}   // namespace

void FairnessProbe::OnCreate() {
    chance.Seed(Engine::Settings().seed + 2000);
    DamageManager::OnAnyUnitReceiveDamageEvent.Add(this,
                                                   [this](const UnitDamageInfo& info) { OnDamage(info); });
}

void FairnessProbe::OnUpdate() {
    constexpr float Stay = 4;   // seconds in one place
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player || !BattleManager::instance || IsDone()) return;
    if (now == 0 && !BattleManager::instance->isStarted) return;   // the slime fights after the battle's end
    now += Time::UnscaledDelta();
    player->SetHpPercent(1);
    player->IgnoreHitPush = true;
    TakeSwordBack(*player);
    if (now - placedAt > Stay) {
        WearBossesDown();
        ChangePlace();
    }
    if (IsDone()) BeginSecondLife();
    if (!IsDone() || !endsGame) return;
    Log::Info(Report());
    Engine::Quit();
}

// Once everything stands where this frame shows it.
void FairnessProbe::OnLateUpdate() {
    constexpr float Every = 0.03f, Memory = 3;   // seconds
    if (now == 0 || IsDone()) return;
    if (!sights.empty() && now - sights.front().time < Every) return;
    sights.push_front({now, SeeDangers()});
    if (now - sights.back().time > Memory) sights.pop_back();
}

// Mostly near a boss, where players are.
void FairnessProbe::ChangePlace() {
    constexpr float Nearest = 3.5f, Near = 6, Farthest = 14, Rim = 16;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    bool isHeld = player->object->Parent() || player->ForbidMoveOrderState.IsActive();
    placedAt = now;
    if (isHeld || bosses.empty() || !bosses.back()) return;
    float away = chance.Range(Nearest, chance.Chance(0.6f) ? Near : Farthest);
    Vec3 middle = Flat(bosses.back()->Position());
    Vec3 way = AngleAxis(chance.Range(0.0f, 360.0f), Up) * Forward * away;
    if (Length(middle + way) > Rim) way = -Normalized(middle) * away;
    player->object->SetPosition(middle + way + Up * 0.05f);
}

void FairnessProbe::WearBossesDown() {
    constexpr float Last = 0.1f;   // of their hit points
    float share = 1 - (1 - Last) * now / seconds;
    for (const Ref<UnitBase>& boss : std::vector(BattleManager::instance->BossUnitList)) {
        if (!boss || boss->HpPercent() <= share) continue;
        UnitDamageInfo info;
        info.Damage = Truncate((boss->HpPercent() - share) * boss->HpMax());
        boss->ReceiveDamage(info.SetUnits(boss, PlayerUnit::Current()));
    }
}

// It comes only when the first form has fallen.
void FairnessProbe::BeginSecondLife() {
    if (std::exchange(isSecondLife, true)) return;
    for (const Ref<UnitBase>& boss : std::vector(BattleManager::instance->BossUnitList)) {
        Ref<BossControllerBase> controller = boss ? boss->Get<BossControllerBase>() : nullptr;
        if (!controller || controller->NextLife() == SecondLife::None) continue;
        boss->KillSelf();
        seconds += SecondLifeSeconds;
    }
}

void FairnessProbe::OnDamage(const UnitDamageInfo& info) {
    constexpr float Settling = 1;   // seconds in which marks that follow the player are still elsewhere
    if (!info.DamagedUnit->IsPlayerUnit() || !info.DamageSource || info.isUsedDamage) return;
    info.DamagedUnit->SetHpPercent(1);
    if (now - placedAt < Settling || IsDone()) return;
    Vec3 place = info.DamagedUnit->Position();
    float spare = std::max(SpareByWarning(place), SpareByApproach(place));
    Attack& attack = attacks[info.damageName.empty() ? info.DamageSource->object->Name() : info.damageName];
    ++attack.hits;
    attack.unfair += spare < 0;
    attack.leastSpare = std::min(attack.leastSpare, spare);
}

// The place has been shown as dangerous, without a break, for longer than it takes to leave it.
float FairnessProbe::SpareByWarning(const Vec3& place) const {
    float spare = -NoticeSeconds - FleerRadius / FleeSpeed, shownAt = now;
    for (const Sight& sight : sights) {
        if (shownAt - sight.time > KeptInMind) break;
        float depth = DeepestAt(sight.dangers, place);
        if (depth < -Graze) continue;
        shownAt = sight.time;
        float needed = NoticeSeconds + std::max(0.0f, depth + FleerRadius) / FleeSpeed;
        spare = std::max(spare, now - sight.time - needed);
    }
    return spare;
}

// What sweeps or rolls up to the place has been in sight, and drawing nearer, for long enough.
float FairnessProbe::SpareByApproach(const Vec3& place) const {
    constexpr float Needed = 0.6f;   // seconds
    constexpr float Reach = 1.5f;    // units that it may have come since the last look
    float longest = 0;
    for (const Danger& arrived : sights.empty() ? std::vector<Danger>{} : sights.front().dangers) {
        float depth = arrived.place.Depth(place);
        if (depth < -Reach) continue;
        for (const Sight& sight : sights) {
            auto earlier = std::ranges::find(sight.dangers, arrived.source, &Danger::source);
            if (earlier == sight.dangers.end()) break;
            if (earlier->place.Depth(place) < depth - Reach) longest = std::max(longest, now - sight.time);
        }
    }
    return longest - Needed;
}

std::set<std::string> FairnessProbe::UnfairAttacks() const {
    std::set<std::string> names;
    for (const auto& [name, attack] : attacks) {
        if (attack.IsUnfair()) names.insert(name);
    }
    return names;
}

std::string FairnessProbe::Report() const {
    std::string text = "Fairness:";
    for (const auto& [name, attack] : attacks) {
        text += Format("\n  {0}: {1} hits, {2} without time to evade, at least {3:0.00} s to spare{4}", name,
                       attack.hits, attack.unfair, attack.leastSpare, attack.IsUnfair() ? "   UNFAIR" : "");
    }
    return text;
}
