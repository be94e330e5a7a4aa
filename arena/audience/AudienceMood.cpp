// How the audience pays for a good show, and punishes a dull one.
#include "arena/audience/AudienceManager.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "arena/stage/RoomFxController.h"
#include "battle/BattleManager.h"
#include "core/startup/AchievementManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"

#include <algorithm>

static constexpr float QuickRise = 15, SteadyGain = 10, HighExcitement = 100;
static constexpr float RecordInterval = 0.1f, CheerTime = 3;   // scaled seconds
static constexpr int EasterEggChance = 12;

int AudienceManager::ShareOfMembers(float share) const {
    return Truncate(static_cast<float>(allAddedAudienceList.size()) * share);
}

// --- Watching the excitement

void AudienceManager::ExicteCountEventInit() {
    keepAddExcitePointEvent = {CompareType::BiggerWithEqual, SteadyGain,
                               [this] { isSteadyGainPending = true; }};
    overHundredExcitePointEvent = {CompareType::BiggerWithEqual, HighExcitement,
                                   [this] { isHighExcitementPending = true; }};
}

void AudienceManager::ResetExciteCountEvent() {
    keepAddExcitePointEvent.ResetCountEvent();
    overHundredExcitePointEvent.ResetCountEvent();
}

Routine AudienceManager::Record() {
    while (true) {
        if (!hadRecord) TakeSample();
        hadRecord = false;
        co_await Seconds(RecordInterval);
    }
}

void AudienceManager::RecordOnChange() {
    if (isPlotMode) return;
    TakeSample();
    hadRecord = true;
}

void AudienceManager::TakeSample() {
    constexpr size_t Samples = 30;   // of three calm seconds; older ones tell of no quick rise
    if (exciteHistory.size() == Samples) exciteHistory.erase(exciteHistory.begin());
    exciteHistory.push_back(exciteCount);
    float rise = exciteCount - std::ranges::min(exciteHistory);
    if (rise < QuickRise) return;
    quickRise = rise;
    std::ranges::fill(exciteHistory, exciteCount);   // the same rise is not paid twice
}

// --- Rewards

Routine AudienceManager::CheckExciteRewardAction() {
    while (true) {
        co_await Seconds(0.05f);
        GivePendingReward();
        quickRise = 0;
        isSteadyGainPending = isHighExcitementPending = false;
        ResetExciteCountEvent();
    }
}

void AudienceManager::GivePendingReward() {
    constexpr float HighExcitementPause = 5;
    if (quickRise > 0) {
        SetKeepAddSumCount(0);
        RewardForShortTimeCountUp(Truncate(quickRise / QuickRise));
        if (RoomFxController) RoomFxController->PlayLightWave();
        CommentaryRandomReaction();
    } else if (isSteadyGainPending) {
        int times = Truncate(keepAddSumCount / SteadyGain);
        SetKeepAddSumCount(0);
        RewardForContinueAddPoint(times);
    } else if (isHighExcitementPending && overHundredPointCdTimer <= 0) {
        RewardForOverHundredPoint();
        overHundredPointCdTimer = HighExcitementPause;
    } else {
        return;
    }
    PlayRandomCheerAudio();
}

void AudienceManager::RewardForShortTimeCountUp(int times) {
    CheerAndThrow(times * std::min(Random::RangeTo(8, 11) + ShareOfMembers(0.02f), 20));
    DropEasterEggReward(EasterEggChance);
}

void AudienceManager::RewardForContinueAddPoint(int times) {
    CheerAndThrow(times * std::min(Random::RangeTo(5, 8) + ShareOfMembers(0.015f), 16));
    DropEasterEggReward(EasterEggChance);
}

void AudienceManager::RewardForOverHundredPoint() { CheerAndThrow(Random::RangeTo(0, 1)); }

void AudienceManager::CheerAndThrow(int count) {
    for (const Ref<AudienceBase>& member : FindNearestAudiences(count, false)) {
        member->ChangeExtraAnimation(AudienceState::Cheer, CheerTime, true);
        member->DropSthByExcite(Random::Range(0.0f, 0.3f));
    }
}

void AudienceManager::CommentaryRandomReaction() {
    if (auto desk = CommentaryDeskControl::Current())
        Random::Value() <= 0.33f ? desk->PlaySwing() : desk->PlayJump();
}

void AudienceManager::Welcome() { StartRoutine(WelcomeUpdate()); }

Routine AudienceManager::WelcomeUpdate() {
    for (int wave = 0; wave < 5; ++wave) {
        for (const Ref<AudienceBase>& member : GetRandomAudience(ShareOfMembers(0.3f))) {
            member->ChangeExtraAnimation(AudienceState::Cheer, CheerTime, true);
        }
        PlayRandomCheerAudio();
        co_await Seconds(1);
    }
}

// --- Noise

void AudienceManager::PlayRandomCheerAudio() {
    if (auto config = Get<AudienceManagerConfig>())
        Sound::Post("Play_" + config->audienceCheersAudioID, object);
}

void AudienceManager::UpdateVolumeWithExciteCount() {
    constexpr float Quiet = 30, Loudest = 0.8f, Full = 160, Pace = 0.2f;
    if (!noise) return;
    float wanted = exciteCount > Quiet ? std::min(exciteCount / Full, Loudest) : 0;
    noise->SetVolume(Lerp(noise->Volume(), wanted, Time::Delta() * Pace));
}

// --- Despair

void AudienceManager::LongTimeNoDamageCountDownUpdate(float interval) {
    Ref<BattleManager> battle = BattleManager::instance;
    if (SceneStartSetting::IsNoviceScene() || !battle || !battle->isStarted || !battle->IsAnyBossAlive())
        return;
    longTimeNoDamageCountTimer -= interval;
    if (longTimeNoDamageCountTimer <= 0) PunishOnLongTimeNoDamage();
}

void AudienceManager::ResetBoringTimer() {
    longTimeNoDamageCountTimer = LongTimeNoDamageCountTimerDefaultValue;
    StopDespair();
}

void AudienceManager::PunishOnLongTimeNoDamage() {
    ResetBoringTimer();
    Despair();
}

void AudienceManager::Despair() {
    if (exciteCount > 50) ChangeExciteCount(-10);
    isDespairing = true;
    StartRoutine(DespairUpdate(), "Despair");
    StartRoutine(CheckDespairAchievement(), "Despair");
    if (auto desk = CommentaryDeskControl::Current()) desk->OnAudienceDespairComment();
}

void AudienceManager::StopDespair() {
    if (std::exchange(isDespairing, false)) StopRoutine("Despair");
}

Routine AudienceManager::DespairUpdate() {
    constexpr int Waves = 5, MostInWave = 8;
    for (int wave = 0; wave < Waves; ++wave) {
        ChangeExciteCount(-5);
        if (auto config = Get<AudienceManagerConfig>())
            Sound::Post("Play_" + config->audienceHissAudioID, object);
        auto members = FindNearestAudiences(std::min(ShareOfMembers(0.02f), MostInWave), false);
        for (const Ref<AudienceBase>& member : members) {
            if (!member) continue;
            member->ChangeExtraAnimation(AudienceState::Despair, 5, true);
            member->DropRubbishToPlayer();
            co_await Seconds(Random::Range(0.02f, 0.5f));
        }
        co_await Seconds(3);
    }
    isDespairing = false;
}

Routine AudienceManager::CheckDespairAchievement() {
    co_await Seconds(AchievementManager::SHHH_DURATION);
    AchievementManager::CheckAndUnlockAchievement(AchievementManager::SHHH,
                                                  AchievementManager::AchievementType::Instant);
}
