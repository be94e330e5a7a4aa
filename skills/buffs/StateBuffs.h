// Buffs that hold counted states of their unit.
#pragma once

#include "skills/buffs/BuffBase.h"

#include <vector>

class BaseCountState;

// As the states are counted, several buffs can hold the same one, and it stays up until the last
// of them lets go.
class StateBuff : public BuffBase {
public:
    void OnDoEffect() override;
    void OnRemove() override;

protected:
    // Asked once for raising and again for lowering, so it must name the same states both times.
    virtual std::vector<BaseCountState*> States() const = 0;

private:
    bool isHolding = false;   // once, however often the effect is applied
};

class Buff_Stun : public StateBuff {
public:
    Buff_Stun() { Set("晕眩Buff", BuffFactor::Stun, BuffReAttachType::CompareTimeRefreshTime, 2); }
    void OnDoEffect() override;

protected:
    std::vector<BaseCountState*> States() const override;
};

class Buff_ForbidMove : public StateBuff {
public:
    Buff_ForbidMove() { Set("束缚", BuffFactor::None, BuffReAttachType::CompareTimeRefreshTime, 5); }
    void OnDoEffect() override;

protected:
    std::vector<BaseCountState*> States() const override;
};

// A new one replaces the held one, which lowers its count before the new one is activated.
class Buff_Invincible : public StateBuff {
public:
    Buff_Invincible() { Set("无敌Buff", BuffFactor::Invincible, BuffReAttachType::ReAttach, 2); }
    void OnDoEffect() override;

protected:
    std::vector<BaseCountState*> States() const override;
};

// Being a class of its own, it can be held beside a Buff_Invincible, and the end of one leaves the
// other's count alone.
class HaloBuff_Invincible : public Buff_Invincible {
public:
    HaloBuff_Invincible() {
        Set("无敌光环的Buff", BuffFactor::Invincible, BuffReAttachType::CompareTimeRefreshTime, 1);
    }
};
