// The sets that bring things into the arena; for the player alone.
#pragma once

#include "swordcasting/buffs/SwordBuffBase.h"

// More drones.
class SwordBuff310 : public SwordBuffBase {
public:
    SwordBuff310() : SwordBuffBase(310, 1, 2) {}

protected:
    void Begin() override { SetDrones(baseValue() + 1); }
    void End() override { SetDrones(1); }

private:
    void SetDrones(int count);
};

// A hit may conjure a surprise. Each one that doesn't makes the next more likely.
class SwordBuff311 : public SwordBuffBase {
public:
    SwordBuff311() : SwordBuffBase(311, 5, 10) {}
    int rangeReduce() const { return ByLevel(4, 8); }   // taken from the range of the next roll by every miss
    void OnUpdate() override;

protected:
    void Begin() override {}
    void OnPlayerEvent(PlayerEventType type) override;

private:
    static constexpr int FullRange = 99;
    static constexpr float Cooldown = 5;   // seconds of the global time group

    int rollRange = FullRange;
    float sinceLast = 0;
    bool isTriggered = false;
};

// An attack may end in a hurricane.
class SwordBuff316 : public SwordBuffBase {
public:
    SwordBuff316() : SwordBuffBase(316, 40, 80) {}

protected:
    void Begin() override {}
    void OnPlayerEvent(PlayerEventType type) override;
};
