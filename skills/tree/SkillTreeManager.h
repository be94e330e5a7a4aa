#pragma once

#include "engine/Component.h"

class SkillBase;
class SkillTreeNode;

// Keeps the skill trees below it in step with the skills that the player gains and loses. Each skill of the
// random pool that is in no tree gets one of its own.
class SkillTreeManager : public Component {
public:
    static inline Ref<SkillTreeManager> instance;

    std::vector<Ref<SkillTreeNode>> AllSkillNodeList;

    void OnUnitlearnedTreeSkill(Ref<SkillBase> skill);
    void OnUnitRemoveTreeSkill(Ref<SkillBase> skill);
    Ref<SkillTreeNode> FindNodeWithSkill(Ref<SkillBase> skill) const;
    Ref<SkillBase> FindSkillWithNode(Ref<SkillTreeNode> node) const;   // the player's
    void Reset();

    void OnCreate() override { instance = this; }
    void OnStart() override;

private:
    void PlantPoolSkills();
    void FollowPlayer();
};
