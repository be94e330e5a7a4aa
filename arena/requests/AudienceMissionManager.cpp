#include "arena/requests/AudienceMissionManager.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/requests/MissionRegistry.h"
#include "arena/requests/hud/AudienceMissionItem.h"
#include "arena/requests/hud/AudienceMissionPanel.h"
#include "arena/requests/hud/MissionProgressSlider.h"
#include "arena/requests/hud/MissionProgressSliderPanel.h"
#include "battle/BattleManager.h"
#include "battle/TimeInFight.h"
#include "core/config/GameConfig.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "core/startup/SceneStartSetting.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Format.h"
#include "engine/tween/Tween.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "social/skins/SkinReplacer.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

REGISTER_COMPONENT(AudienceMissionManager) {
    Order(-30);   // knows all requests before a plot asks for one
    Field("active", &AudienceMissionManager::active);
    Field("rewards", &AudienceMissionManager::rewardPrefabList);
}

namespace {

// A row that is wrong is reported and left out.
template <class Read>
void ReadMissionRows(const char* asset, Read read) {
    CsvStreamReader table = CsvStreamReader::FromAsset(asset);
    for (int row = 2; row <= table.RowCount(); ++row) {
        try {
            read(table, row);
        } catch (const CsvError& error) {
            Log::Error(error.what());
        }
    }
}

int WornSkinParts(SkinPassiveSkillType style) {
    Ref<SkinReplacer> skins = PlayerUnit::skinReplacer();
    return skins ? skins->CountOf(style) : 0;
}

int WeightOfMission(const AudienceMission& mission) {
    int weight = 0;
    bool suitsSkin = false;
    for (SkinPassiveSkillType style : {mission.skinPassiveSkillType, mission.skinSecondPassiveSkillType}) {
        int worn = style == SkinPassiveSkillType::Balance ? 0 : WornSkinParts(style);
        if (worn == 0) continue;
        suitsSkin = true;
        weight += SkinReplacer::GetSkinPassiveSkillWeight(style, worn);
    }
    return suitsSkin ? weight : SkinReplacer::NORMAL_WEIGHT;
}

float PauseFactor() {
    constexpr float PerSkinPart = 0.2f, ImpatientFan = 0.1f;
    float factor = 1 + PerSkinPart * static_cast<float>(WornSkinParts(SkinPassiveSkillType::Concentration));
    bool hasFan =
        HasCurrentPlot() && Contains(CurrentPlot().unlockedFansIDList,
                                     AudienceMissionManager::REDUCED_MISSION_WAITINGTIME_BY_10_FAN_ID);
    return hasFan ? factor - ImpatientFan : factor;
}

}   // namespace

// --- The tables

void AudienceMissionManager::OnCreate() {
    instance = this;
    m_TempMissions = MissionRegistry::MakeAll();
    ReadMissions();
    ReadRewards();
}

void AudienceMissionManager::ReadMissions() {
    ReadMissionRows(GameConfig::CFG_AUDIENCE_MISSION_DATA, [&](const CsvStreamReader& table, int row) {
        int id = table.Int(row, 1);
        Ref<AudienceMission> mission = GetMissionByID(id);
        if (!mission) table.Fail(row, 1, "the id of a kind of request");
        if (mission->info.nameKey.empty())
            mission->info = {id, table.Cell(row, 2), table.Cell(row, 3), table.Cell(row, 4)};
    });
}

void AudienceMissionManager::ReadRewards() {
    ReadMissionRows(GameConfig::CFG_MISSION_REWARDS, [&](const CsvStreamReader& table, int row) {
        MissionRewardConfig config{table.Enum<AudienceMissionDifficulty>(row, 1), table.Cell(row, 2),
                                   static_cast<float>(table.Int(row, 3))};
        if (!RewardTemplate(config.reward)) table.Fail(row, 2, "one of the manager's rewards");
        for (const MissionRewardConfig& other : missionRewardConfigList) {
            if (other.difficulty == config.difficulty && other.reward == config.reward)
                table.Fail(row, 2, "a reward that its difficulty doesn't have yet");
        }
        missionRewardConfigList.push_back(config);
    });
}

// --- One after another

void AudienceMissionManager::OnStart() {
    BattleManager::OnBattleStarted.Add(this, &AudienceMissionManager::OnBattleStarted);
    BattleManager::OnBattleEnded.Add(this, &AudienceMissionManager::OnBattleEnded);
    m_MissionPanel = UIManager::Instance()->ShowUIForm<AudienceMissionPanel>();
    Ref<MissionProgressSliderPanel> bars = UIManager::Instance()->ShowUIForm<MissionProgressSliderPanel>();
    for (const auto& mission : m_TempMissions)
        mission->m_MissionProgressSlider = bars->SliderFor(mission->type);
}

void AudienceMissionManager::OnUpdate() {
    if (!m_CurrentNormalMission) return;
    m_CurrentNormalMission->SetHeld(!TimeInFight::IsPlayerUp());
    m_CurrentNormalMission->Update(TimeInFight::Delta());
}

// In the tutorial its story says when the audience asks.
void AudienceMissionManager::OnBattleStarted() {
    constexpr float FirstLook = 5;   // seconds
    if (!SceneStartSetting::IsNoviceScene()) Run(FirstLook);
}

void AudienceMissionManager::Run(float delay) {
    if (BattleManager::specialMode == BattleManager::SpecialMode::LiveHard || !active || m_IsRun) return;
    m_IsRun = true;
    normalMissionRefreshCountdown = NORMAL_MISSION_REFRESH_BREAK_DURATION * PauseFactor();
    for (const auto& mission : m_TempMissions) mission->OnInit();
    StartRoutine(NormalMissionLoop(delay));
}

void AudienceMissionManager::Stop() {
    if (!std::exchange(m_IsRun, false)) return;
    StopAllRoutines();
    ShowWaitLabel(false);
    if (m_CurrentNormalMission && m_CurrentNormalMission->Status() != Mission::MissionStatus::Inactive)
        m_CurrentNormalMission->Stop();
}

void AudienceMissionManager::RestartAudienceMissionManager() {
    Stop();
    Run(0);
}

Routine AudienceMissionManager::NormalMissionLoop(float delay) {
    co_await Seconds(delay);
    while (true) {
        if (m_CurrentNormalMission) m_CurrentNormalMission->Stop();
        m_CurrentNormalMission =
            dynamic_cast<NormalAudienceMission*>(GetAvaliableMission(MissionType::Normal).Get());
        if (!m_CurrentNormalMission) break;
        m_MissionPanel->normalMissionItem->SetMission(m_CurrentNormalMission);
        co_await Seconds(0.2);
        m_CurrentNormalMission->Start();
        co_await Until([this] { return m_CurrentNormalMission->HasEnded(); });
        co_await Seconds(ANIMATION_TIME);
        co_await CountDownToNext();
    }
    Log::Error("无可用普通任务");
}

Routine AudienceMissionManager::CountDownToNext() {
    ShowWaitLabel(true);
    for (float left = normalMissionRefreshCountdown; left > 0; left -= Time::Delta()) {
        m_MissionPanel->normalWaitLabel->SetText(Format("{0:0.0}s", left));
        co_await NextFrame();
    }
    ShowWaitLabel(false);
}

void AudienceMissionManager::ShowWaitLabel(bool isShown) {
    if (m_MissionPanel) m_MissionPanel->normalWaitLabel->object->SetActive(isShown);
}

// --- Which one

Ref<AudienceMission> AudienceMissionManager::GetMissionByID(int id) const {
    auto found = std::ranges::find(m_TempMissions, id, &AudienceMission::m_ID);
    return found == m_TempMissions.end() ? nullptr : found->get();
}

Ref<AudienceMission> AudienceMissionManager::AddSpecialMission(int id) {
    Ref<AudienceMission> mission = GetMissionByID(id);
    if (mission) m_SpecialMissions.push_back(mission);
    return mission;
}

Ref<AudienceMission> AudienceMissionManager::GetAvaliableMission(MissionType type) {
    constexpr int OfFinalBattle = 0;
    if (Ref<AudienceMission> special = TakeSpecialMission(type)) return special;
    return SceneStartSetting::FlowchartPlotController() ? GetMissionByID(OfFinalBattle) : Draw(type);
}

Ref<AudienceMission> AudienceMissionManager::TakeSpecialMission(MissionType type) {
    auto first =
        std::ranges::find_if(m_SpecialMissions, [&](const auto& mission) { return mission->type == type; });
    if (first == m_SpecialMissions.end()) return nullptr;
    Ref<AudienceMission> mission = *first;
    m_SpecialMissions.erase(first);
    return mission;
}

Ref<AudienceMission> AudienceMissionManager::Draw(MissionType type) {
    auto& lastTwo = type == MissionType::Normal ? m_LastTwoNormalMission : m_LastTwoTimedMission;
    std::vector<std::pair<Ref<AudienceMission>, int>> upperBounds;
    int total = 0;
    for (const auto& known : m_TempMissions) {
        Ref<AudienceMission> mission = known.get();
        if (mission->type != type || std::ranges::count(lastTwo, mission) > 0 || !mission->IsAvailable())
            continue;
        total += WeightOfMission(*mission);
        upperBounds.emplace_back(mission, total);
    }
    int drawn = total > 0 ? Random::Range(0, total) : 0;
    for (auto& [mission, bound] : upperBounds) {
        if (bound < drawn) continue;
        lastTwo = {mission, lastTwo[0]};
        return mission;
    }
    return nullptr;
}

// --- The reward

void AudienceMissionManager::OnSuccessReset(MissionType type) {
    Ref<AudienceMission> mission = m_CurrentNormalMission;
    if (type == MissionType::Timed) mission = m_CurrentTimedMission;
    if (!mission) return;
    Ref<SceneObject> reward = GetRewardObjectByName(GetRandomReward(mission->audienceMissionDifficulty));
    if (!reward) return;
    if (reward->ChildCount() > 0) Tween::Kill(reward->Child(0));
    CommonUtil::ReplaceShader(reward, "Unlit", "Lit");
    reward->SetLocalScale(1);
    Ref<AudienceBase> fan =
        AudienceManager::instance ? AudienceManager::instance->FindNearestFans() : nullptr;
    if (fan) fan->DropItemToPlayer(reward, AudienceBase::AudienceDropItemType::Item, true, false);
}

std::string AudienceMissionManager::GetRandomReward(AudienceMissionDifficulty difficulty) const {
    std::vector<float> weights;
    for (const MissionRewardConfig& config : missionRewardConfigList)
        weights.push_back(config.difficulty == difficulty ? config.weight : 0);
    int drawn = Random::Weighted(weights);
    return drawn < 0 ? "" : missionRewardConfigList[static_cast<size_t>(drawn)].reward;
}

Ref<SceneObject> AudienceMissionManager::RewardTemplate(const std::string& name) const {
    auto found =
        std::ranges::find_if(rewardPrefabList, [&](const auto& one) { return one && one->Name() == name; });
    return found == rewardPrefabList.end() ? nullptr : *found;
}

Ref<SceneObject> AudienceMissionManager::GetRewardObjectByName(const std::string& name) const {
    Ref<SceneObject> original = RewardTemplate(name);
    return original ? Instantiate(original) : nullptr;
}
