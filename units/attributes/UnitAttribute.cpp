#include "units/attributes/UnitAttribute.h"

#include "units/attributes/UnitAttributeKinds.h"

#include <algorithm>

void UnitAttribute::Reset() { nodes.clear(); }

void UnitAttribute::AddNode(const std::shared_ptr<UnitAttributeNode>& node) {
    if (node && std::ranges::find(nodes, node) == nodes.end()) nodes.push_back(node);
}

void UnitAttribute::RemoveNode(const std::shared_ptr<UnitAttributeNode>& node) { std::erase(nodes, node); }

void UnitAttribute::Sum() {
    for (const auto& kind : WholeAttributes) this->*kind.maximum = this->*kind.own;
    for (const auto& kind : FractionalAttributes) this->*kind.maximum = this->*kind.own;
    for (const std::shared_ptr<UnitAttributeNode>& node : nodes) {
        node->Calculate();
        const UnitAttribute& child = *node;
        for (const auto& kind : WholeAttributes) this->*kind.maximum += child.*kind.maximum;
        for (const auto& kind : FractionalAttributes) this->*kind.maximum += child.*kind.maximum;
    }
}
