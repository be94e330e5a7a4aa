// The sets that make blows stronger when the moment is right.
#pragma once

#include "engine/Timers.h"
#include "swordcasting/buffs/SwordBuffBase.h"

// Against weak parts.
class SwordBuff302 : public SwordBuffBase {
public:
    SwordBuff302() : SwordBuffBase(302, 10, 20) {}

protected:
    void Begin() override;
    void OnPlayerEvent(PlayerEventType type) override;

private:
    Timer endOfFlash;
};

// At half of the hit points or less, from their next change on.
class SwordBuff306 : public SwordBuffBase {
public:
    SwordBuff306() : SwordBuffBase(306, 15, 30) {}

protected:
    void Begin() override;
    void End() override;

private:
    void AddOrRemoveBuff(StatusChangeType change);
};

// The first attack after a rest.
class SwordBuff309 : public SwordBuffBase {
public:
    SwordBuff309() : SwordBuffBase(309, 150, 400) {}
    void OnUpdate() override;

protected:
    void Begin() override { node->ExtraDamageExcludeRenaFactor = Share(); }
    void OnPlayerEvent(PlayerEventType type) override;

private:
    float rest = 0;   // seconds of the global time group
};
