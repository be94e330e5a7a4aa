// Buffs that add to the attributes of their unit.
#pragma once

#include "skills/buffs/BuffBase.h"

#include <memory>

class UnitAttributeNode;

class AttributeBuff : public BuffBase {
public:
    AttributeBuff();
    void OnDoEffect() override;
    void OnRemove() override;

protected:
    // Writes what the buff adds now. The unit's totals are without its former share.
    virtual void Fill(UnitAttributeNode& node) = 0;
    std::string effectName;   // shown on the unit

private:
    std::shared_ptr<UnitAttributeNode> node;
};

class Buff_AddHitDefend : public AttributeBuff {
public:
    int ChangeCount = 2;
    Buff_AddHitDefend() { Set("HitDefend提升Buff", BuffFactor::HitDefUp, BuffReAttachType::ReAttach, 5); }

protected:
    void Fill(UnitAttributeNode& node) override;
};

class Buff_ExtraWeakDam : public AttributeBuff {
public:
    float ChangePercent = 1;   // 0.5: half as much again against weak parts
    Buff_ExtraWeakDam();

protected:
    void Fill(UnitAttributeNode& node) override;
};

// The rewards of props: a fixed amount, or a share of the unit's total.
class PropBuff : public AttributeBuff {
public:
    float ChangeValue = 0;
    bool IsPercent = false;

protected:
    explicit PropBuff(std::string name) {
        Set(std::move(name), BuffFactor::AttributeUp, BuffReAttachType::CompareTimeRefreshTime, 5);
    }
    float ChangeOf(float total) const { return IsPercent ? ChangeValue * total : ChangeValue; }
};

class Buff_PropAtk : public PropBuff {
public:
    Buff_PropAtk() : PropBuff("攻击力变化") {}

protected:
    void Fill(UnitAttributeNode& node) override;
};

class Buff_PropCrit : public PropBuff {
public:
    Buff_PropCrit() : PropBuff("暴击率变化") {}

protected:
    void Fill(UnitAttributeNode& node) override;
};

class Buff_PropDef : public PropBuff {
public:
    Buff_PropDef() : PropBuff("防御力变化") {}

protected:
    void Fill(UnitAttributeNode& node) override;
};

class Buff_PropSpd : public PropBuff {
public:
    Buff_PropSpd() : PropBuff("移动速度变化") {}

protected:
    void Fill(UnitAttributeNode& node) override;
};
