/*
 * Keeps the nodes of a skill tree and, in the root, the position that the tree has reached.
 * Creation links a node to its neighbours among the scene objects and leaves only a root open.
 * Learning a skill moves the position if there is none yet or if it is at the parent. Losing the
 * skill at the position resets the locks or goes back to the nearest ancestor still held.
 */
#include "skills/tree/SkillTreeNode.h"

#include "engine/Log.h"
#include "player/PlayerManager.h"
#include "skills/SkillManager.h"

#include <algorithm>

REGISTER_ENUM(SkillTreeNodeRelationship) {
    Member("CoverByChild", SkillTreeNodeRelationship::CoverByChild);
    Member("Compatible", SkillTreeNodeRelationship::Compatible);
}
REGISTER_COMPONENT(SkillTreeNode) { Field("Relationship", &SkillTreeNode::Relationship); }
REGISTER_COMPONENT(SkillTreeRoot) {}

void SkillTreeNode::OnCreate() {
    if (object->Parent()) parentNode = object->Parent()->Get<SkillTreeNode>();
    for (const Ref<SceneObject>& child : object->Children()) AddNode(child->Get<SkillTreeNode>());
    Skill = Get<SkillBase>();
    Skill->SetEnabled(false);
    NodeName = Skill->GetType().Name();
    SetLockState(!IsRoot());
}

void SkillTreeNode::AddNode(Ref<SkillTreeNode> node) {
    if (node && std::ranges::find(childNodes, node) == childNodes.end()) childNodes.push_back(node);
}

Ref<SkillTreeRoot> SkillTreeNode::GetRoot() {
    return IsRoot() ? Get<SkillTreeRoot>() : parentNode->GetRoot();
}

std::vector<Ref<SkillTreeNode>> SkillTreeNode::GetBrotherNodes() {
    if (IsRoot()) return {};
    std::vector<Ref<SkillTreeNode>> brothers = parentNode->childNodes;
    std::erase(brothers, Ref<SkillTreeNode>(this));
    return brothers;
}

Ref<SkillTreeNode> SkillTreeNode::GetNearestActiveParentNode() const {
    Ref<SkillTreeNode> node = parentNode;
    while (node && !node->GetNodeSkillLearnedState()) node = node->parentNode;
    return node;
}

bool SkillTreeNode::GetNodeSkillLearnedState() const {
    return bool(PlayerManager::instance->PlayerUnit()->SkillManager()->FindSkill(Skill->GetType()));
}

void SkillTreeNode::SetLockState(bool state) {
    Locked = state;
    object->SetName((Locked ? "X " : "O ") + NodeName);
}

void SkillTreeNode::SetSkillTreeNodeUnLocked() {
    GetRoot()->SetCurrentNode(this);
    // The node just taken is locked too: "O" marks what can be learned next, not what is held. If
    // A is learned out of A and B, both turn to "X" and the children of A to "O".
    SetLockState(true);
    for (const Ref<SkillTreeNode>& brother : GetBrotherNodes()) brother->SetLockState(true);
    for (const Ref<SkillTreeNode>& child : childNodes) child->SetLockState(false);
}

void SkillTreeNode::OnSkillLearned() {
    Ref<SkillTreeNode> current = GetRoot()->CurrentActiveNode;
    if (!current || current == parentNode) SetSkillTreeNodeUnLocked();
}

void SkillTreeNode::OnSkillRemoved() {
    // Losing a skill further up changes nothing: with a grandchild as the current node, the loss
    // of its parent's skill is passed over.
    if (GetRoot()->CurrentActiveNode.Get() != this) return;
    if (IsRoot() || parentNode->Relationship == SkillTreeNodeRelationship::CoverByChild) return RootRest();
    // This lock must come first: if the ancestor is the direct parent, its advance opens this node
    // again along with the brothers.
    SetLockState(true);
    if (Ref<SkillTreeNode> ancestor = GetNearestActiveParentNode()) ancestor->SetSkillTreeNodeUnLocked();
}

void SkillTreeNode::RootRest() {
    GetRoot()->RestAllChildNode();
    Log::Info(NodeName, "Reset");
}

void SkillTreeRoot::RestAllChildNode() {
    // The qualified call bypasses the root's override, which would clear CurrentActiveNode.
    for (const Ref<SkillTreeNode>& node : object->GetAllBelow<SkillTreeNode>()) node->SkillTreeNode::Reset();
}

void SkillTreeRoot::Reset() {
    SkillTreeNode::Reset();
    CurrentActiveNode = nullptr;
}
