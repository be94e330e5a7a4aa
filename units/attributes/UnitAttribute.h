#pragma once

#include <memory>
#include <vector>

class UnitAttributeNode;

// A unit's fighting values are sums over a small tree. Each record has values of its own, which its owner
// writes, and their maxima: its own values and the maxima of all that hang below it.
class UnitAttribute {
public:
    int Hp = 0, HpMax = 0;
    int Mp = 0, MpMax = 0;
    float MoveSpd = 0, MoveSpdMax = 0;     // units a second
    int HpRecover = 0, HpRecoverMax = 0;   // a second
    int MpRecover = 0, MpRecoverMax = 0;
    float CriChance = 0, CriChanceMax = 0;   // 0 to 1
    // Fractions that are added to the damage dealt: of weapons, of weapons but the drone, of critical hits.
    float ExtraDamageFactor = 0, ExtraDamageFactorMax = 0;
    float ExtraDamageExcludeRenaFactor = 0, ExtraDamageFactorExcludeRenaMax = 0;
    float CriExtraDamageFactor = 0, CriExtraDamageFactorMax = 0;
    int HitDefend = 0, HitDefendMax = 0;   // stagger points
    int Attack = 0, AttackMax = 0;
    int Defend = 0, DefendMax = 0;
    // The same against weak parts, and for attacks in the air.
    float ExtraWeaknessDamageFactor = 0, ExtraWeaknessDamageFactorMax = 0;
    float ExtraAirDamageFactor = 0, ExtraAirDamageFactorMax = 0;

    virtual ~UnitAttribute() = default;
    virtual void Calculate() = 0;
    virtual void Reset();   // nothing hangs below it any more

    // A node may hang in several places and counts in each.
    void AddNode(const std::shared_ptr<UnitAttributeNode>& node);
    void RemoveNode(const std::shared_ptr<UnitAttributeNode>& node);

protected:
    void Sum();

private:
    std::vector<std::shared_ptr<UnitAttributeNode>> nodes;
};

// What a buff, skill or sword adds to a unit: UnitBase::AddBuffNode hangs it in.
class UnitAttributeNode : public UnitAttribute {
public:
    void Calculate() override { Sum(); }
};
