// Buffs that let their unit move or turn faster or slower.
#pragma once

#include "skills/buffs/AttributeBuffs.h"

class Buff_SlowMove : public AttributeBuff {
public:
    float ChangePercent = -0.4f;   // of the speed that the unit has by nature
    bool showEffect = true;
    Buff_SlowMove() { Set("移动减速", BuffFactor::Slow, BuffReAttachType::CompareTimeRefreshTime, 5); }

protected:
    void Fill(UnitAttributeNode& node) override;
};

class Buff_SpeedUpConst : public AttributeBuff {
public:
    float ChangeCount = 2;   // units a second
    Buff_SpeedUpConst();

protected:
    void Fill(UnitAttributeNode& node) override;
};

class Buff_SpeedUpPercent : public AttributeBuff {
public:
    float ChangePercent = 1;   // of the speed that the unit has in all
    Buff_SpeedUpPercent();

protected:
    void Fill(UnitAttributeNode& node) override;
};

// Beside the one above, by another skill.
class Buff_SpeedUpPercentForOnHitAdd : public Buff_SpeedUpPercent {
public:
    Buff_SpeedUpPercentForOnHitAdd();
};

class HaloBuff_Slow : public Buff_SpeedUpPercent {
public:
    HaloBuff_Slow();
};

class Buff_SlowTurn : public BuffBase {
public:
    float changePercent = -0.5f;
    Buff_SlowTurn() { Set("转向减速", BuffFactor::Slow, BuffReAttachType::CompareTimeRefreshTime, 5); }
    void OnDoEffect() override;
    void OnRemove() override;

private:
    float change = 0;
};
