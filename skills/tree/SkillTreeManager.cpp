/*
 * Mirrors the player's skills onto tree nodes, matching them by class and not by object. On start
 * it gathers the nodes below it, then plants a one-node tree for each pool skill that has none,
 * and only then follows the player, so that skills already held find their nodes. From there the
 * skill manager's events drive the nodes.
 */
#include "skills/tree/SkillTreeManager.h"

#include "engine/Log.h"
#include "player/PlayerManager.h"
#include "skills/SkillManager.h"
#include "skills/tree/SkillTreeNode.h"

REGISTER_COMPONENT(SkillTreeManager) { Operation("Reset", &SkillTreeManager::Reset); }

void SkillTreeManager::OnStart() {
    AllSkillNodeList = object->GetAllBelow<SkillTreeNode>();
    PlantPoolSkills();
    FollowPlayer();
}

// Only a skill itself knows whether it is in the pool; on an object that is off it never wakes.
void SkillTreeManager::PlantPoolSkills() {
    for (const Type* type : Type::DerivedFrom(Type::Of<SkillBase>())) {
        Ref<SceneObject> tree = SceneObject::New(type->Name(), object);
        tree->SetActive(false);
        tree->Add(*type);
        Ref<SkillBase> skill = tree->Get<SkillBase>();
        if (skill->InRandomPool && !FindNodeWithSkill(skill)) {
            // The skill is added before the root, whose OnCreate looks for it on the same object.
            AllSkillNodeList.push_back(tree->Add<SkillTreeRoot>());
            tree->SetActive(true);
        } else {
            tree->Destroy();
        }
    }
}

void SkillTreeManager::FollowPlayer() {
    Ref<UnitBase> player = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    if (!player) return;
    Ref<SkillManager> skills = player->SkillManager();
    // Skills gained before the subscription are replayed by hand. Their order counts: if a child
    // comes before its parent, the child takes the empty tree and the parent is then passed over.
    for (const Ref<SkillBase>& skill : skills->SkillList()) OnUnitlearnedTreeSkill(skill);
    skills->OnSkillAdded.Add(this, &SkillTreeManager::OnUnitlearnedTreeSkill);
    skills->OnSkillRemoved.Add(this, &SkillTreeManager::OnUnitRemoveTreeSkill);
}

// The types must be identical, so a subclass of a node's skill doesn't match. Null means that no
// tree has the skill.
Ref<SkillTreeNode> SkillTreeManager::FindNodeWithSkill(Ref<SkillBase> skill) const {
    for (const Ref<SkillTreeNode>& node : AllSkillNodeList) {
        if (&node->Skill->GetType() == &skill->GetType()) return node;
    }
    return nullptr;
}

Ref<SkillBase> SkillTreeManager::FindSkillWithNode(Ref<SkillTreeNode> node) const {
    return PlayerManager::instance->PlayerUnit()->SkillManager()->FindSkill(node->Skill->GetType());
}

void SkillTreeManager::OnUnitlearnedTreeSkill(Ref<SkillBase> skill) {
    Ref<SkillTreeNode> node = FindNodeWithSkill(skill);
    if (!node) return;
    node->OnSkillLearned();
    Log::Info("☆技能节点学习 ", node->object->Name());
}

void SkillTreeManager::OnUnitRemoveTreeSkill(Ref<SkillBase> skill) {
    Ref<SkillTreeNode> node = FindNodeWithSkill(skill);
    if (!node) return;
    Log::Info("☆节点技能删除 ", skill->SkillName);
    node->OnSkillRemoved();
}

void SkillTreeManager::Reset() {
    Log::Info("Skill Tree Reset");
    for (const Ref<SkillTreeNode>& node : AllSkillNodeList) node->Reset();
}
