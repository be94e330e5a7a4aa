// The two numbers of the show, and what moves them.
#include "arena/audience/AudienceManager.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceCrowd.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "arena/audience/FansPropMarkers.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/stage/RoomFxController.h"
#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "core/config/BattleFieldSize.h"
#include "core/config/QualityManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Timers.h"
#include "engine/sound/SoundSource.h"
#include "player/PlayerManager.h"
#include "skills/SkillManager.h"
#include "skills/chips/PassiveChips.h"

#include <algorithm>

REGISTER_COMPONENT(AudienceManager) {
    Operation("PlayAllFx", &AudienceManager::PlayAllFx);
    Order(-40);   // after ArenaRing has made the seats; before the desk, which it may switch off, would start
    Field("seatRoot", &AudienceManager::seatRoot);
    Field("crowd", &AudienceManager::crowd);
    Field("roomFx", &AudienceManager::RoomFxController);
    Field("commentaryDesk", &AudienceManager::CommentaryDeskControl);
    Field("PopularityAutoClearOnGetMax", &AudienceManager::PopularityAutoClearOnGetMax);
    Operation("ChangeExciteCount", &AudienceManager::ChangeExciteCount);
    Operation("Welcome", &AudienceManager::Welcome);
}

void AudienceManager::OnCreate() {
    instance = this;
    noise = Get<SoundSource>();
    ExicteCountEventInit();
    if (!seatRoot) return;
    ChooseFans();
    LoadAudienceConfig();
    QualityManager::OnQualityChanged.Add(this, &AudienceManager::OnQualityChanged);
}

void AudienceManager::OnStart() {
    isPlotMode = bool(SceneStartSetting::FlowchartPlotController());
    BattleManager::OnBattleStarted.Add(this, &AudienceManager::StartMovie_OnEnded);
    if (isPlotMode) return SwitchOffDesk();
    Timers::AfterFrames(1, [self = Ref(this)] {
        if (self && SceneStartSetting::IsNoviceScene()) self->SwitchOffDesk();
    });
    if (!fansList.empty()) object->Add<FansPropMarkers>();
    if (PlayerManager::instance)
        PlayerManager::instance->PlayerEvent.Add(this, &AudienceManager::OnPlayerEvent);
    StartRoutine(Record());
    StartRoutine(CheckExciteRewardAction());
}

void AudienceManager::OnUpdate() {
    if (isPlotMode) return;
    overHundredPointCdTimer -= Time::Delta();
    UpdateVolumeWithExciteCount();
    LongTimeNoDamageCountDownUpdate(Time::Delta());
}

void AudienceManager::SwitchOffDesk() {
    if (CommentaryDeskControl) CommentaryDeskControl->object->SetActive(false);
    CommentaryDeskControl = nullptr;
}

Ref<AudienceManagerConfig> AudienceManager::Config() const {
    Ref<AudienceManagerConfig> config = Get<AudienceManagerConfig>();
    if (!config) Log::ErrorOnce("在AudienceManager下没有找到AudienceManagerRefConfig！");
    return config;
}

Vec3 AudienceManager::GetArenaRandomPos(float distanceToArenaEdge) const {
    Vec2 spot = Random::InCircle() * (ArenaRadius - distanceToArenaEdge);
    return Position() + Vec3(spot.x, 0, spot.y);
}

bool AudienceManager::IsObjInArenaRange(const Vec3& pos) {
    return Distance(Flat(pos), BattleFieldSize::CENTER) <= BattleFieldSize::MAX_RADIUS;
}

// --- Excitement

// Now and then somebody can't keep his seat. Only as the mark is passed, or the sand would soon be full of them.
static void TemptIntoArena(const AudienceManager& audience, float excitementBefore) {
    constexpr struct { float mark, chance; } Temptations[] = {{150, 0.1f}, {200, 0.2f}};
    for (auto [mark, chance] : Temptations) {
        if (excitementBefore >= mark || audience.exciteCount < mark || !Random::Chance(chance)) continue;
        for (const Ref<AudienceBase>& member : audience.GetRandomAudience(1))
            member->TranslateToUnit(AudienceBase::UnitType::Normal);
    }
}

void AudienceManager::ChangeExciteCount(float count) {
    if (std::abs(count) < MinExciteCountEqualCheckFloat) return;
    bool rises = count > 0;
    if (rises) StopDespair();
    OnExiteChangeEvent(count);
    float before = std::exchange(exciteCount, std::max(exciteCount + count, 0.0f));
    for (const Ref<AudienceBase>& member : allAddedAudienceList) {
        if (member) member->ChangeExciteCount(count);
    }
    RecordOnChange();
    overHundredExcitePointEvent.CheckAndActive(exciteCount);
    if (!isPlotMode) TemptIntoArena(*this, before);
    SetKeepAddSumCount(rises == lastExciteIsAdd ? keepAddSumCount + count : count);
    lastExciteIsAdd = rises;
    if (rises) SetPopularity(popularity + count);
}

void AudienceManager::SetKeepAddSumCount(float value) {
    float before = std::exchange(keepAddSumCount, value);
    if (std::abs(value - before) > MinExciteCountEqualCheckFloat)
        keepAddExcitePointEvent.CheckAndActive(value);
}

// --- Popularity

void AudienceManager::SetPopularity(float value) {
    if (!PopularityAutoClearOnGetMax) value = Clamp(value, 0, PopularityMax);
    float before = std::exchange(popularity, value);
    bool isTurnedIntoLevel =
        PopularityAutoClearOnGetMax && value > before && !IsFullPop() && value >= PopularityMax;
    if (isTurnedIntoLevel) {
        popularity = std::fmod(value, PopularityMax);
        SetPopLevel(popLevel + Truncate(value / PopularityMax));
    }
    popularity = Clamp(popularity, 0, PopularityMax);
    OnPopularityChangeEvent(value - before);
    if (isTurnedIntoLevel)
        OnPopularitySpecialClear(false);   // the bar drains, and an icon shows what it gave
}

void AudienceManager::ChangePopularityTimed(float changeCount, float time) {
    StartRoutine(SpreadPopularity(changeCount, time));
}

Routine AudienceManager::SpreadPopularity(float changeCount, float time) {
    constexpr float TimedPopInterval = 0.2f;
    float given = 0;
    for (float left = time; left > 0; left -= TimedPopInterval) {
        co_await Seconds(TimedPopInterval);
        float step = changeCount / time * TimedPopInterval;
        SetPopularity(popularity + step);
        given += step;
    }
    SetPopularity(popularity + changeCount - given);
}

void AudienceManager::SetPopLevel(int value) {
    int before = std::exchange(popLevel, std::clamp(value, 0, PopLevelMax));
    if (popLevel == before) return;
    OnPopularityLevelChangeEvent(popLevel - before);
    UpdatePopBuff();
}

int AudienceManager::PopularityPowerLevel() const {
    return Truncate(popularity / PopularityPowerPerLevel + (IsPopularityPowerHasExtraLevel ? 1.0f : 0.0f));
}

void AudienceManager::OnPlayerGetAddGoodItem(int addLevel) {
    SetPopLevel(popLevel + addLevel);
    OnPopularitySpecialClear(true);
}

void AudienceManager::ClearPopularityAddLevel(int) {
    SetPopularity(0);
    OnPopularitySpecialClear(false);
    IsPopularityPowerHasExtraLevel = false;
}

// The bonus is a share of the attack without it.
void AudienceManager::UpdatePopBuff() {
    Ref<UnitBase> player = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    if (!player) return;
    if (PopBuffAttribute) player->RemoveBuffNode(PopBuffAttribute);
    PopLevRewardAtkPercent = player->SkillManager()->FindSkill<Skill_RenQiYinQing>() ? 0.3f : 0.25f;
    PopBuffAttribute = std::make_shared<UnitAttributeNode>();
    PopBuffAttribute->Attack =
        Truncate(PopLevRewardAtkPercent * static_cast<float>(player->statusBase.AttackMax) *
                 static_cast<float>(popLevel));
    player->AddBuffNode(PopBuffAttribute);
}

// --- What it reacts to

void AudienceManager::OnPlayerEvent(PlayerEventType event, const std::any& first, const std::any& second) {
    auto name = [&] { return second.has_value() ? std::any_cast<std::string>(second) : std::string(); };
    switch (event) {
        case PlayerEventType::Dead: return OnPlayerDead();
        case PlayerEventType::Damaged: return OnPlayerDamaged();
        case PlayerEventType::UltimateDodge: return OnPlayerLimitDodge();
        case PlayerEventType::HitFly:
            return OnPlayerHitFly(first.has_value() ? std::any_cast<UnitDamageInfo>(first)
                                                    : UnitDamageInfo());
        case PlayerEventType::UseBossItem: return OnPlayerUseItemAttack(std::any_cast<int>(first), name());
        case PlayerEventType::StandOnBossHeadArea: return OnPlayerJumpToBossHead();
        case PlayerEventType::BreakBossPart: return OnBossPartDestroy(std::any_cast<int>(first), name());
        default: return;
    }
}

// Each blow excites a little, but a flurry of them no more than ten times a second.
void AudienceManager::OnBossBeingDamaged(const UnitDamageInfo& info) {
    constexpr float PerBlow = 0.5f, Pause = 0.1f;
    if (PlayerManager::instance && info.DamageSource &&
        info.DamageSource == PlayerManager::instance->PlayerUnit()) {
        if (auto desk = CommentaryDeskControl::Current()) desk->OnPlayerAtkBoss(info);
    }
    ResetBoringTimer();
    if (Time::Now() < nextBossHitAt) return;
    nextBossHitAt = Time::Now() + Pause;
    ChangeExciteCount(PerBlow);
    OnPopularityChangedByAttack(PerBlow);
}

void AudienceManager::OnBossDead(const std::string& specialCase) {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnPlayerKilledBoss(specialCase);
}

void AudienceManager::OnPlayerHitFly(const UnitDamageInfo& info) {
    ChangeExciteCount(2);
    Ref<BossCoreBase> boss = BossCoreBase::OfBattle();
    if (auto desk = CommentaryDeskControl::Current())
        desk->OnPlayerHitflyComment(boss ? boss->LaunchComment(info) : "");
}

void AudienceManager::OnPlayerUseItemAttack(int rewardCount, const std::string& propName) {
    ChangeExciteCount(static_cast<float>(rewardCount));
    bool isEveryday = propName.empty() || propName == "Shoot" || propName == "Throw" || propName == "Gatlin";
    if (auto desk = CommentaryDeskControl::Current(); desk && !isEveryday)
        desk->OnPlayerUseBossItemComment(propName);
}

void AudienceManager::OnBossPartDestroy(int partReward, const std::string& partName) {
    ChangeExciteCount(static_cast<float>(partReward));
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossPartBreakComment(partName);
}

void AudienceManager::OnPlayerJumpToBossHead() {
    constexpr float Pause = 10;
    if (Time::Now() < nextBossHeadAt) return;
    nextBossHeadAt = Time::Now() + Pause;
    ChangeExciteCount(10);
}

void AudienceManager::PlayAllFx() {
    if (RoomFxController) RoomFxController->Celebrate();
}

void AudienceManager::HideFxRoot() {
    if (RoomFxController) RoomFxController->object->SetActive(false);
}
