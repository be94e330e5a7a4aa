#pragma once

#include "engine/Component.h"

class SkillBase;
class SkillTreeRoot;

// What becomes of the tree when the player loses the skill of a child: it starts over, or steps back.
enum class SkillTreeNodeRelationship { CoverByChild = 0, Compatible = 1 };

// A skill in a tree of scene objects. Learning it closes the choice among its brothers and opens that among
// its children. The tree only mirrors what the player holds; the skill beside the node never runs.
class SkillTreeNode : public Component {
public:
    SkillTreeNodeRelationship Relationship = SkillTreeNodeRelationship::CoverByChild;

    Ref<SkillBase> Skill;
    std::string NodeName;   // the skill's class
    bool Locked = true;

    bool IsRoot() const { return !parentNode; }
    Ref<SkillTreeNode> GetParentNode() const { return parentNode; }
    void SetParentNode(Ref<SkillTreeNode> node) { parentNode = node; }
    void AddNode(Ref<SkillTreeNode> node);
    void RemoveNode(Ref<SkillTreeNode> node) { std::erase(childNodes, node); }
    Ref<SkillTreeRoot> GetRoot();
    std::vector<Ref<SkillTreeNode>> GetBrotherNodes();
    Ref<SkillTreeNode> GetNearestActiveParentNode() const;   // whose skill the player holds
    bool GetNodeSkillLearnedState() const;

    void SetLockState(bool state);     // the object's name shows it: "X" or "O"
    void SetSkillTreeNodeUnLocked();   // the tree advances to this node
    void OnSkillLearned();
    void OnSkillRemoved();
    virtual void Reset() { SetLockState(!IsRoot()); }
    void RootRest();   // of the whole tree

    void OnCreate() override;

private:
    Ref<SkillTreeNode> parentNode;
    std::vector<Ref<SkillTreeNode>> childNodes;
};

class SkillTreeRoot : public SkillTreeNode {
public:
    Ref<SkillTreeNode> CurrentActiveNode;   // that the tree has last advanced to

    void SetCurrentNode(Ref<SkillTreeNode> node) { CurrentActiveNode = node; }
    void RestAllChildNode();   // the current node stays
    void Reset() override;
};
