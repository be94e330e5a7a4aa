#pragma once

#include <string>

enum class FPS { None, AddAudience, DoubleGold, ReduceMissionWaitingTime, Rubbish2Gold, TimedMission };

// What a fan is good for beside the thing it brings. Only AddAudience acts; the others describe.
struct FansPassiveSkill {
    FPS kind = FPS::None;
    std::string displayStatementKey;   // None
    int audienceCount = 0;             // AddAudience: more spectators while the fan has a seat
    int reduceMissionWaitingTime = 0;
    float chance = 0.05f;   // DoubleGold, Rubbish2Gold

    int ExtraAudienceCount() const { return kind == FPS::AddAudience ? audienceCount : 0; }
    std::string GetDescription() const;
};
