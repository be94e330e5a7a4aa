#pragma once

#include "engine/Component.h"

#include <vector>

struct GroupMember {
    Ref<SceneObject> target;
    float weight = 1;   // how strongly it draws the centre; 0 leaves it out
    float radius = 1;   // the room around it that has to be seen
};

// Keeps its object at the weighted centre of its members. Cameras that follow or look at the object see
// them all.
class TargetGroup : public Component {
public:
    std::vector<GroupMember> members;

    void Add(Ref<SceneObject> target, float weight = 1, float radius = 1);
    void Remove(Ref<SceneObject> target);   // harmless for strangers
    void SetRadius(Ref<SceneObject> target, float radius);
    void SetWeight(Ref<SceneObject> target, float weight);

    void OnEnable() override;
    void OnDisable() override;

    // For the frame loop, before the cameras.
    static void MoveAll();

private:
    void Move();
};
