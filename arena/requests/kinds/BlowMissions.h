// Requests about blows: dealt, taken, and avoided.
#pragma once

#include "arena/requests/AudienceMission.h"
#include "units/UnitEvents.h"

class AtkHelperObj;

// Take no damage for a while.
class NAM_1001_无伤 : public LastingMission, public IUnitEventOnDamage {
public:
    NAM_1001_无伤();
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& damage) override;

private:
    void OnStart() override;
    void OnStop() override;
};

// Land blows without a pause.
class NAM_1002_砍砍砍 : public CountedMission {
public:
    NAM_1002_砍砍砍();

private:
    void OnAnyUnitDamaged(const UnitDamageInfo& damage) override;
    void OnUpdate(float deltaTime) override;
    bool CheckRestart() override;

    bool m_SingleLimitFlag = false;   // a swing through several enemies counts once
    float m_ComboBreakTimer = 0;      // seconds since the last blow
};

// Be knocked flying.
class NAM_1003_倒地 : public SingleDeedMission {
public:
    bool IsAvailable() const override;

private:
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
};

// Lose a fifth of the hit points. Its title has another wording each time.
class NAM_1009_挨打 : public CountedMission {
public:
    NAM_1009_挨打();
    std::string GetName() const override;
    std::string GetDescription() const override;
    bool IsAvailable() const override;
    void OnInit() override { availableCount = 0; }

private:
    void OnStart() override;
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
    bool CheckFailure() override;

    size_t availableCount = 0;   // runs so far
};

// Hit with the thrust out of a dash.
class NAM_1017_突刺 : public CountedMission {
public:
    NAM_1017_突刺();

private:
    void OnStart() override;
    void OnStop() override;
    void OnThrustEnded(const AtkHelperObj& thrust);

    std::vector<std::pair<Ref<AtkHelperObj>, int>> thrusts;   // the hit boxes, and our handlers there
};

// Hit while in the air.
class NAM_1018_跳砍 : public CountedMission {
public:
    NAM_1018_跳砍();
    bool IsAvailable() const override;

private:
    void OnAnyUnitDamaged(const UnitDamageInfo& damage) override;
};

// Swing at nothing, without a pause.
class NAM_1020_砍空气 : public CountedMission {
public:
    NAM_1020_砍空气();

private:
    void OnStart() override;
    void OnAnyUnitDamaged(const UnitDamageInfo& damage) override;
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
    bool CheckRestart() override;

    bool m_Flag = false;   // the present swing has hit
};

// Let the drones hit.
class NAM_1025_瑞纳 : public CountedMission {
public:
    NAM_1025_瑞纳();
    bool IsAvailable() const override { return false; }

private:
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
};
