#include "arena/requests/AudienceMission.h"

#include "arena/audience/AudienceManager.h"
#include "arena/requests/AudienceMissionManager.h"
#include "arena/requests/hud/AudienceMissionItem.h"
#include "arena/requests/hud/AudienceMissionPanel.h"
#include "arena/requests/hud/MissionProgressSlider.h"
#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "engine/data/Format.h"
#include "player/PlayerUnit.h"
#include "skills/player/Action_Performance.h"
#include "ui/framework/UIManager.h"

REGISTER_ENUM(AudienceMissionDifficulty) {
    Member("Easy", AudienceMissionDifficulty::Easy);
    Member("Medium", AudienceMissionDifficulty::Medium);
    Member("Hard", AudienceMissionDifficulty::Hard);
}

void AudienceMission::OnReset() {
    Mission::OnReset();
    UpdateProgressSlider(0);
}

void AudienceMission::OnSuccess() {
    constexpr float PopularityGrows = 4;   // seconds
    Mission::OnSuccess();
    if (AudienceMissionManager::instance) AudienceMissionManager::instance->OnSuccessReset(type);
    if (Ref<AudienceManager> audience = AudienceManager::instance) {
        audience->ResetBoringTimer();
        audience->ChangeExciteCount(static_cast<float>(audienceExciteRewardCount));
        audience->ChangePopularityTimed(static_cast<float>(audiencePopularityRewardCount), PopularityGrows);
        if (audience->PopularityPowerLevel() == 1) audience->IsPopularityPowerHasExtraLevel = true;
    }
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (Ref<Action_Performance> show = player ? player->action_Performance() : nullptr)
        show->SetUseCount(show->UseCount() + 1);
    ++BattleManager::TempResourceManager().tempAccomplishedMissionCount;
}

void AudienceMission::OnFailure() {
    if (AudienceMissionManager::instance) AudienceMissionManager::instance->OnFailureReset();
}

void AudienceMission::InitProgressSlider(float max) {
    if (m_MissionProgressSlider) m_MissionProgressSlider->Init(max);
}

void AudienceMission::UpdateProgressSlider(int count) {
    if (m_MissionProgressSlider) m_MissionProgressSlider->SetProgressCount(count);
}

void AudienceMission::UpdateProgressSlider(float count) {
    if (m_MissionProgressSlider) m_MissionProgressSlider->SetProgressCount(count);
}

void AudienceMission::RefreshRow() {
    if (auto panel = UIManager::Instance()->TryGetUIForm<AudienceMissionPanel>())
        panel->normalMissionItem->RefreshUI();
}

// --- So many times

std::string CountedMission::GetDescription() const { return Format(Mission::GetDescription(), targetCount); }

std::string CountedMission::GetCountDescription() const {
    return Format(GetOriginCountDescription(), count, targetCount);
}

void CountedMission::OnReset() {
    AudienceMission::OnReset();
    count = 0;
    UpdateCountDescriptionUI();
}

void CountedMission::OnStart() { InitProgressSlider(static_cast<float>(targetCount)); }

// Some kinds still hear of more until the next request comes, and the bar would announce another success each time.
void CountedMission::AddCount(int amount) {
    if (HasEnded()) return;
    count += amount;
    UpdateCountDescriptionUI();
    UpdateProgressSlider(count);
}

// --- So many seconds

std::string LastingMission::GetDescription() const {
    return Format(Mission::GetDescription(), Truncate(duration));
}

void LastingMission::OnStart() { InitProgressSlider(duration); }

void LastingMission::OnUpdate(float) {
    UpdateCountDescriptionUI();
    UpdateProgressSlider(m_Timer);
}

// --- Once

void SingleDeedMission::OnReset() {
    AudienceMission::OnReset();
    m_IsSucceed = false;
}
