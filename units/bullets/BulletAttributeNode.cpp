/*
 * Sums bullet attributes up a tree: each child is calculated before its maxima are added, so one
 * call on the top node refreshes all below it.
 */
#include "units/bullets/BulletAttributeNode.h"

#include <algorithm>

void BulletAttributeNode::Calculate() {
    MaxSpeed = Speed;
    MaxDamage = Damage;
    MaxCriChance = CriChance;
    // The nodes must form no ring, or this recursion never ends.
    for (const Node& node : nodes) {
        node->Calculate();
        MaxSpeed += node->MaxSpeed;
        MaxDamage += node->MaxDamage;
        MaxCriChance += node->MaxCriChance;
    }
}

void BulletAttributeNode::AddNode(const Node& node) {
    if (std::find(nodes.begin(), nodes.end(), node) == nodes.end()) nodes.push_back(node);
}
