#include "devtools/fighter/FightReport.h"

#include "arena/audience/AudienceManager.h"
#include "arena/requests/AudienceMissionManager.h"
#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/time/AdvanceTimeComponent.h"
#include "engine/Log.h"
#include "engine/animation/Animator.h"
#include "engine/data/Format.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(FightReport) {}

void FightReport::OnUpdate() {
    if (players != PlayerManager::instance) {   // each battle has its own
        players = PlayerManager::instance;
        if (players) players->PlayerEvent.Add(this, &FightReport::OnPlayerEvent);
    }
    Ref<BattleManager> battle = BattleManager::instance;
    if (!battle) return;
    // A lost tutorial has no end: it begins again, or is left.
    bool isTutorialLost =
        SceneStartSetting::IsNoviceScene() && PlayerUnit::Current() && PlayerUnit::Current()->IsDead();
    if (battle->isStarted && !isTutorialLost) {
        isWritten = false;
        for (const Ref<UnitBase>& boss : battle->BossUnitList) {
            if (boss && std::ranges::find(bosses, boss, &Watched::boss) == bosses.end()) Watch(boss);
        }
        for (Watched& watched : bosses) CheckIdle(watched);
    }
    CheckRequest();
    if (PlayerUnit::Current() && !isWritten) CheckChain(*PlayerUnit::Current());
    if ((battle->hasEnd || isTutorialLost) && !isWritten) Write();
}

void FightReport::Watch(Ref<UnitBase> boss) {
    bosses.push_back({boss});
    for (const Ref<AtkHelperObj>& blow : boss->object->GetAllBelow<AtkHelperObj>(Which::All)) {
        std::string name = blow->object->Name();
        blow->OnAtkHelperObjSelectedStartEvent.Add(this, [this, name] { ++attacks[name]; });
    }
    for (const Ref<GunBase>& gun : boss->object->GetAllBelow<GunBase>(Which::All)) {
        std::string name = gun->object->Name();
        gun->OnFireStarted.Add(this, [this, name] { ++attacks[name]; });
    }
}

void FightReport::OnPlayerEvent(PlayerEventType event, const std::any& first, const std::any& second) {
    if (event == PlayerEventType::BreakBossPart) {
        Log::Info(Format("{0:0.0} s: {1} breaks off", BattleManager::GetCurrentRecordTime(),
                         std::any_cast<std::string>(second)));
    }
    const auto* hit = event == PlayerEventType::Damaged ? std::any_cast<UnitDamageInfo>(&first) : nullptr;
    if (!hit || hit->Damage <= 0) return;
    std::string name = hit->damageName;
    if (name.empty() && hit->DamageSource) name = hit->DamageSource->object->Name();
    if (name.empty()) name = "something";
    ++wounds[name].hits;
    wounds[name].damage += hit->Damage;
    Log::Info(Format("{0:0.0} s: {1} takes {2} from the player", BattleManager::GetCurrentRecordTime(), name,
                     hit->Damage));
}

// Stands as it stood, and its animator does nothing else. Counted in its own time, which the player can stop.
void FightReport::CheckIdle(Watched& watched) {
    if (!watched.boss || watched.boss->IsDead()) return;
    const UnitBase& boss = *watched.boss;
    Ref<Animator> animator = watched.boss->Animator();
    bool isStill = Distance(boss.Position(), watched.position) < 0.5f * Time::Delta() &&
                   Angle(boss.object->Forward(), watched.forward) < 10 * Time::Delta();
    bool isIdle = isStill && animator && animator->Current().HasTag("Rest");
    watched.idle = isIdle ? watched.idle + watched.boss->TimeComponent()->DeltaTime() : 0;
    watched.position = boss.Position();
    watched.forward = boss.object->Forward();
    longestIdle = std::max(longestIdle, watched.idle);
}

// Reeling, thrown, stunned or bound. His own blows and dashes hold him too, but those he has chosen.
static bool IsHeld(PlayerUnit& player) {
    const StateInfo& state = player.Animator()->Current();
    for (const char* name : {"Knocked", "KnockedUp", "Down", "GetUp"}) {
        if (state.Is(name)) return true;
    }
    return player.ForbidCastSkillState.IsActive() ||
           (player.ForbidDashOrderState.IsActive() && !state.Is("Dash"));
}

void FightReport::CheckChain(PlayerUnit& player) {
    constexpr float Usable = 0.1f;   // seconds; a shorter gap is of no use to anybody
    float damage = player.DamageTakenInTotal - std::exchange(chain.damageSeen, player.DamageTakenInTotal);
    chain.freeFor = damage > 0 || IsHeld(player) ? 0 : chain.freeFor + Time::Delta();
    if (damage > 0) chain.share += damage / player.HpMax();
    chain.largestShare = std::max(chain.largestShare, chain.share);
    if (chain.freeFor > Usable) chain.share = 0;
}

void FightReport::CheckRequest() {
    Ref<AudienceMission> running =
        AudienceMissionManager::instance ? AudienceMissionManager::instance->CurrentNormalMission() : nullptr;
    if (running && !running->IsRunning()) running = nullptr;
    if (running == request) return;
    float now = BattleManager::GetCurrentRecordTime();
    if (request) {
        const char* end = request->Status() == Mission::MissionStatus::Success ? "met"
                          : request->HasEnded()                                ? "missed"
                                                                               : "left open";
        Log::Info(Format("{0:0.0} s: request {1} {2} after {3:0.0} s", now, request->m_ID, end,
                         now - requestSince));
    }
    request = running;
    requestSince = now;
}

static std::string Gains() {
    const BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    return Format("gold {0}, fans {1}, attack {2}, requests {3}, excitement {4:0}, points {5}, hurt {6:0} %",
                  gains.TempPickedGold(), gains.lastGetBasicFansCount + gains.lastGetExtraFansCount,
                  player ? player->statusBase.AttackMax : 0, gains.tempAccomplishedMissionCount,
                  AudienceManager::instance ? AudienceManager::instance->exciteCount : 0.0f,
                  gains.lastBattleScore,
                  player ? 100.0f * player->DamageTakenInTotal / player->HpMax() : 0.0f);
}

void FightReport::Write() {
    BattleManager& battle = *BattleManager::instance;
    std::string list;
    for (const auto& [name, count] : attacks) {
        list += (list.empty() ? "" : ", ") + name + " " + std::to_string(count);
    }
    std::string hurtBy;
    for (const auto& [name, all] : wounds) {
        hurtBy += Format("{0}{1} {2} in {3}", hurtBy.empty() ? "" : ", ", name, all.damage, all.hits);
    }
    float bossHp = 0;
    for (const Ref<UnitBase>& boss : battle.BossUnitList) bossHp += boss ? boss->HpPercent() : 0;
    bool isWon = battle.hasEnd && !BattleManager::TempResourceManager().isMatchLose;
    bool goesOn = isWon && BattleManager::nextBossIndexListCurrentIndex <
                               std::ssize(BattleManager::nextChallengeIDList);
    int score = battle.battleScoreChecker.Score;
    Log::Info(
        Format("{8}: {0} after {1:0.0} s, grade {2}, player {3:0} %, bosses {4:0} %, {7}, idle "
               "{5:0.0} s, chain {9:0} %, attacks {6}; hurt by {10}",
               isWon ? "won" : "lost", BattleManager::GetCurrentRecordTime(),
               BattleScoreChecker::GetResultStringByScore(score),
               PlayerUnit::Current() ? 100 * PlayerUnit::Current()->HpPercent() : 0.0f, 100 * bossHp,
               longestIdle, list, Gains(), goesOn ? "Stage" : "Fight", 100 * chain.largestShare,
               hurtBy.empty() ? "nothing" : hurtBy));
    bosses.clear();
    attacks.clear();
    wounds.clear();
    longestIdle = chain.share = chain.largestShare = 0;
    isWritten = true;
    if (!goesOn) Written();
}
