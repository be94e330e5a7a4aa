// Requests about how the player moves, wherever that is.
#pragma once

#include "arena/requests/AudienceMission.h"
#include "engine/Math.h"

#include <optional>

// Jump again and again.
class NAM_1004_跳跳跳 : public CountedMission {
public:
    NAM_1004_跳跳跳() : CountedMission(5) {}
    bool IsAvailable() const override { return false; }

private:
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
    bool CheckRestart() override;
};

// Keep running.
class NAM_1011_跑跑跑 : public LastingMission {
public:
    NAM_1011_跑跑跑();

private:
    bool CheckRestart() override;
};

// Do nothing. Who goes on with that afterwards wins a fan.
class NAM_1013_呆呆呆 : public LastingMission {
public:
    NAM_1013_呆呆呆();

private:
    bool CheckRestart() override;
    void OnSuccess() override;
};

// Turn full circles.
class NAM_1015_旋转 : public CountedMission {
public:
    NAM_1015_旋转();

private:
    void OnStart() override;
    void OnStop() override;
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
};

// Jump to one side of the screen and to the other, twice. It counts jumps, and shows those that are left.
class NAM_1016_横跳 : public CountedMission {
public:
    NAM_1016_横跳();
    std::string GetCountDescription() const override;
    bool IsAvailable() const override { return false; }

private:
    void OnStart() override;
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
    void OnLanded(const Vec3& way);

    std::optional<Vec3> m_JumpPos;   // while in a jump
    bool m_IsLastLeft = false;       // the first of a pair
};

// Dash.
class NAM_1024_冲冲冲 : public CountedMission {
public:
    NAM_1024_冲冲冲();

private:
    void OnPlayerEvent(PlayerEventType event, const std::any& detail) override;
};

// Turn in the air, over any number of jumps. It counts degrees.
class TAM_2011_旋转跳跃 : public CountedMission {
public:
    TAM_2011_旋转跳跃();
    bool IsAvailable() const override;

private:
    void OnStart() override;
    void OnUpdate(float deltaTime) override;
    void OnStop() override;
};
