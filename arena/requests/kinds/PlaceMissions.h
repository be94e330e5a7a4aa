// Requests that send the player somewhere.
#pragma once

#include "arena/requests/AudienceMission.h"
#include "engine/Color.h"
#include "engine/Component.h"

class ParticleSystem;

// Touch some points.
class NAM_1014_走位 : public CountedMission {
public:
    NAM_1014_走位();
    const std::vector<Ref<SceneObject>>& Points() const { return m_HintList; }   // those reached are absent

private:
    void OnStart() override;
    void OnSuccess() override;
    void OnStop() override;

    std::vector<Ref<SceneObject>> m_HintList;
};

// Stay in a ring.
class NAM_1019_站位 : public LastingMission {
public:
    NAM_1019_站位();
    Ref<SceneObject> Ring() const { return m_StayHintTran; }

private:
    void OnStart() override;
    bool CheckRestart() override { return m_IsOutsideOfRange; }
    void OnSuccess() override;
    void OnStop() override;
    void MakeRing();
    void SetOutside(bool isOutside);

    Ref<SceneObject> m_StayHintTran;
    std::vector<std::pair<Ref<ParticleSystem>, Color>> m_OutsideColors;   // of those that change
    bool m_IsOutsideOfRange = true;
};

// In a long fight: go and look at the clock on the desk.
class NAM_1021_看计时 : public NormalAudienceMission {
public:
    NAM_1021_看计时();
    bool IsAvailable() const override;
    Ref<SceneObject> Goal() const override;

private:
    bool CheckSuccess() override;
    bool CheckFailure() override;
};

// Stay at the rim, where the adverts are.
class NAM_1022_看广告 : public LastingMission {
public:
    NAM_1022_看广告();

private:
    bool CheckRestart() override;
};
