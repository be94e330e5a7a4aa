#pragma once

#include "arena/requests/AudienceMission.h"
#include "engine/Component.h"

#include <array>
#include <memory>

class AudienceMissionPanel;

// A row of cfg_MissionRewards.
struct MissionRewardConfig {
    AudienceMissionDifficulty difficulty = AudienceMissionDifficulty::Easy;
    std::string reward;   // the name of a template in the manager's list
    float weight = 0;
};

// Lets the audience ask for one thing after another, with a pause between, and has a fan throw the reward.
class AudienceMissionManager : public Component {
public:
    static inline Ref<AudienceMissionManager> instance;   // of the present battle

    static constexpr float NORMAL_MISSION_REFRESH_BREAK_DURATION = 20;   // seconds between requests
    static constexpr float ANIMATION_TIME = 2;                           // seconds for the HUD to show an end
    static constexpr int REDUCED_MISSION_WAITINGTIME_BY_10_FAN_ID = 31;

    bool active = true;   // off: it never runs
    std::vector<Ref<SceneObject>> rewardPrefabList;

    void Run(float delay);   // scaled seconds until the first request
    void Stop();
    void RestartAudienceMissionManager();   // the next request comes at once
    bool IsRun() const { return m_IsRun; }

    // It comes before any that is drawn, whether it can be met or not. Both are absent for an unknown id.
    Ref<AudienceMission> AddSpecialMission(int id);
    Ref<AudienceMission> GetMissionByID(int id) const;
    Ref<AudienceMission> GetAvaliableMission(MissionType type);
    Ref<NormalAudienceMission> CurrentNormalMission() const {
        return m_CurrentNormalMission;
    }   // or the last one

    // Timed requests can be queued, but no loop starts them: these have no effect on a battle.
    Ref<TimedAudienceMission> CurrentTimedMission() const { return m_CurrentTimedMission; }
    void RefreshTimedMissionImmediate() { m_IsRefreshTimedMissionImmediate = true; }
    void SkipTimedMissionWait() { m_WaitTime = 0; }

    // --- From the requests
    void OnSuccessReset(MissionType type);
    void OnFailureReset() {}                                                   // failing costs nothing
    std::string GetRandomReward(AudienceMissionDifficulty difficulty) const;   // empty: none
    Ref<SceneObject> GetRewardObjectByName(const std::string& name) const;     // a new one

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override { Stop(); }

private:
    void ReadMissions();
    void ReadRewards();
    Ref<SceneObject> RewardTemplate(const std::string& name) const;
    void OnBattleStarted();
    void OnBattleEnded(bool /*win*/) { Stop(); }
    Routine NormalMissionLoop(float delay);
    Routine CountDownToNext();
    void ShowWaitLabel(bool isShown);
    Ref<AudienceMission> TakeSpecialMission(MissionType type);
    Ref<AudienceMission> Draw(MissionType type);

    std::vector<std::unique_ptr<AudienceMission>> m_TempMissions;   // one of each kind
    std::vector<Ref<AudienceMission>> m_SpecialMissions;
    std::array<Ref<AudienceMission>, 2> m_LastTwoNormalMission, m_LastTwoTimedMission;   // the newest first
    Ref<NormalAudienceMission> m_CurrentNormalMission;
    Ref<TimedAudienceMission> m_CurrentTimedMission;
    std::vector<MissionRewardConfig> missionRewardConfigList;

    Ref<AudienceMissionPanel> m_MissionPanel;
    bool m_IsRun = false;
    float normalMissionRefreshCountdown = NORMAL_MISSION_REFRESH_BREAK_DURATION;   // for this player
    bool m_IsRefreshTimedMissionImmediate = false;
    float m_WaitTime = 0;
};
