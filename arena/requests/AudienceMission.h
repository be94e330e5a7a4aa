// The bases of all kinds of request.
#pragma once

#include "arena/requests/Mission.h"
#include "social/skins/SkinTypes.h"

class MissionProgressSlider;

enum class AudienceMissionDifficulty { Easy = 1, Medium = 2, Hard = 3 };

// A request of the audience, which pays for it.
class AudienceMission : public Mission {
public:
    int audienceExciteRewardCount = 10;
    int audiencePopularityRewardCount = 20;
    AudienceMissionDifficulty audienceMissionDifficulty =
        AudienceMissionDifficulty::Easy;   // chooses the reward
    // Who wears such skins is asked for it more often. Balance: no matter.
    SkinPassiveSkillType skinPassiveSkillType = SkinPassiveSkillType::Balance;
    SkinPassiveSkillType skinSecondPassiveSkillType = SkinPassiveSkillType::Balance;
    Ref<MissionProgressSlider> m_MissionProgressSlider;   // may be absent

protected:
    void OnReset() override;
    void OnSuccess() override;
    void OnFailure() override;

    void InitProgressSlider(float max);
    void UpdateProgressSlider(int count);     // glides there
    void UpdateProgressSlider(float count);   // for what grows in every frame
    void RefreshRow();                        // when the title or description is known only at the start
};

class NormalAudienceMission : public AudienceMission {};

// Met by doing something so many times. The description is told how often, the count text how far it has come.
class CountedMission : public NormalAudienceMission {
public:
    std::string GetDescription() const override;
    std::string GetCountDescription() const override;

protected:
    explicit CountedMission(int target) : targetCount(target) {}

    void AddCount(int amount = 1);
    void OnReset() override;
    void OnStart() override;
    bool CheckSuccess() override { return count >= targetCount; }

    int targetCount;
    int count = 0;
};

// Met by keeping something up for so many seconds; a restart takes them away.
class LastingMission : public NormalAudienceMission {
public:
    std::string GetDescription() const override;

protected:
    explicit LastingMission(float seconds) : duration(seconds) {}

    void OnStart() override;
    void OnUpdate(float deltaTime) override;
    bool CheckSuccess() override { return m_Timer >= duration; }

    float duration;
};

// Met by doing something once.
class SingleDeedMission : public NormalAudienceMission {
protected:
    void OnReset() override;
    bool CheckSuccess() override { return m_IsSucceed; }

    bool m_IsSucceed = false;
};

class NoviceAudienceMission : public NormalAudienceMission {
public:
    bool IsAvailable() const override { return false; }
};

class TimedAudienceMission : public AudienceMission {
public:
    TimedAudienceMission() { type = MissionType::Timed; }
    virtual float LimitTime() const { return m_LimitTime; }

protected:
    float m_LimitTime = 20;   // seconds
};
