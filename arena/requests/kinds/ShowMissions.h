// Requests about the show around the fight: what is thrown in, the stands, the desk.
#pragma once

#include "arena/audience/FansDirection.h"
#include "arena/requests/AudienceMission.h"
#include "units/UnitEvents.h"

class UnitBase;

// Use what a boss has lost.
class NAM_1005_道具 : public SingleDeedMission {
public:
    NAM_1005_道具();
    bool IsAvailable() const override;

private:
    void OnReset() override;
    void OnStart() override;
    void OnUpdate(float deltaTime) override;
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
    bool CheckFailure() override;

    float goneFor = 0;   // seconds without any such item
};

// Pick up most of the gold that lies about.
class NAM_1010_捡钱 : public CountedMission {
public:
    NAM_1010_捡钱();
    bool IsAvailable() const override;

private:
    void OnStart() override;
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
};

// Perform for one side of the stands.
class NAM_1023_某方表演 : public SingleDeedMission {
public:
    NAM_1023_某方表演();
    std::string GetName() const override;
    std::string GetDescription() const override;
    bool IsAvailable() const override;
    Ref<SceneObject> Goal() const override;
    FansDirection TargetDirection() const { return m_TargetDirection; }

private:
    void OnStart() override;
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
    bool CheckFailure() override;
    std::string SideName() const;

    FansDirection m_TargetDirection = FansDirection::N;
};

// Strike the commentary desk.
class TAM_2008_砍解说 : public SingleDeedMission, public IUnitEventOnBeingHit {
public:
    TAM_2008_砍解说();
    bool IsAvailable() const override;
    Ref<SceneObject> Goal() const override;
    void OnInit() override;
    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo& hit) override;

private:
    void OnStart() override;
    void OnStop() override;
    bool CheckFailure() override;

    Ref<UnitBase> m_CommentaryDeskUnit;
};

// The only one of the final battle. It stands there to the end.
class SPE_0000_死死死 : public NormalAudienceMission {
public:
    bool IsAvailable() const override;
};
