/*
 * Adds up attributes over a tree: a total, held in the maximum field, is the node's own value plus
 * the totals of its child nodes. Two tables of member pointers pair own values with totals, so the
 * same loops serve them all. Adding or removing a node changes the list alone; the totals stay as
 * they were until Sum runs again.
 */
#include "units/UnitAttribute.h"

#include <algorithm>

namespace {

struct IntPair {
    int UnitAttribute::*own;
    int UnitAttribute::*maximum;
};
struct FloatPair {
    float UnitAttribute::*own;
    float UnitAttribute::*maximum;
};

constexpr IntPair intPairs[] = {
    {&UnitAttribute::Hp, &UnitAttribute::HpMax},
    {&UnitAttribute::Mp, &UnitAttribute::MpMax},
    {&UnitAttribute::HpRecover, &UnitAttribute::HpRecoverMax},
    {&UnitAttribute::MpRecover, &UnitAttribute::MpRecoverMax},
    {&UnitAttribute::HitDefend, &UnitAttribute::HitDefendMax},
    {&UnitAttribute::Attack, &UnitAttribute::AttackMax},
    {&UnitAttribute::Defend, &UnitAttribute::DefendMax},
};
constexpr FloatPair floatPairs[] = {
    {&UnitAttribute::MoveSpd, &UnitAttribute::MoveSpdMax},
    {&UnitAttribute::CriChance, &UnitAttribute::CriChanceMax},
    {&UnitAttribute::ExtraDamageFactor, &UnitAttribute::ExtraDamageFactorMax},
    {&UnitAttribute::ExtraDamageExcludeRenaFactor, &UnitAttribute::ExtraDamageFactorExcludeRenaMax},
    {&UnitAttribute::CriExtraDamageFactor, &UnitAttribute::CriExtraDamageFactorMax},
    {&UnitAttribute::ExtraWeaknessDamageFactor, &UnitAttribute::ExtraWeaknessDamageFactorMax},
    {&UnitAttribute::ExtraAirDamageFactor, &UnitAttribute::ExtraAirDamageFactorMax},
};

}   // namespace

void UnitAttribute::Reset() { nodes.clear(); }

void UnitAttribute::AddNode(const std::shared_ptr<UnitAttributeNode>& node) {
    // Null is ignored, and so is a node already in the list, which would otherwise be counted
    // twice.
    if (node && std::ranges::find(nodes, node) == nodes.end()) nodes.push_back(node);
}

void UnitAttribute::RemoveNode(const std::shared_ptr<UnitAttributeNode>& node) { std::erase(nodes, node); }

void UnitAttribute::Sum() {
    // Starting from the own values keeps repeated sums from piling up: 100 with nodes of 20 and 5
    // gives 125 every time.
    for (const IntPair& pair : intPairs) this->*pair.maximum = this->*pair.own;
    for (const FloatPair& pair : floatPairs) this->*pair.maximum = this->*pair.own;
    for (const std::shared_ptr<UnitAttributeNode>& node : nodes) {
        // The child must be calculated before its totals are read below.
        node->Calculate();
        const UnitAttribute& child = *node;
        for (const IntPair& pair : intPairs) this->*pair.maximum += child.*pair.maximum;
        for (const FloatPair& pair : floatPairs) this->*pair.maximum += child.*pair.maximum;
    }
}
