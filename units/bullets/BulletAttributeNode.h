#pragma once

#include <memory>
#include <vector>

// Speed, damage and critical chance of a bullet, with what skills and buffs add. Each node's maxima are its
// own values and the maxima of all that hang below it.
class BulletAttributeNode {
public:
    using Node = std::shared_ptr<BulletAttributeNode>;

    float Speed = 0, MaxSpeed = 0;   // units a second
    int Damage = 0, MaxDamage = 0;
    float CriChance = 0, MaxCriChance = 0;   // 0 to 1

    virtual ~BulletAttributeNode() = default;
    virtual void Calculate();
    virtual void ReSet() { nodes.clear(); }

    // A node hangs below another once at most. Calculate afterwards.
    void AddNode(const Node& node);
    void RemoveNode(const Node& node) { std::erase(nodes, node); }

private:
    std::vector<Node> nodes;
};
