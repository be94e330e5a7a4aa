/*
 * Places the object of each group that is on at the weighted mean of its members' positions.
 * Cameras::Update calls MoveAll before it runs the brains, so a camera that follows a group isn't
 * a frame behind it.
 */
#include "engine/cameras/TargetGroup.h"

REGISTER_RECORD(GroupMember) {
    Field("target", &GroupMember::target);
    Field("weight", &GroupMember::weight);
    Field("radius", &GroupMember::radius);
}

REGISTER_COMPONENT(TargetGroup) {
    Field("members", &TargetGroup::members);
    Operation("Add", &TargetGroup::Add);
    Operation("Remove", &TargetGroup::Remove);
    Operation("SetRadius", &TargetGroup::SetRadius);
    Operation("SetWeight", &TargetGroup::SetWeight);
}

static std::vector<Ref<TargetGroup>> groups;

void TargetGroup::OnEnable() { groups.push_back(this); }
void TargetGroup::OnDisable() { std::erase(groups, Ref<TargetGroup>(this)); }

void TargetGroup::Add(Ref<SceneObject> target, float weight, float radius) {
    // A target added twice has two entries and pulls twice as hard; the methods below change or
    // remove all entries of a target.
    members.push_back({target, weight, radius});
}

void TargetGroup::Remove(Ref<SceneObject> target) {
    std::erase_if(members, [&](const GroupMember& member) { return member.target == target; });
}

void TargetGroup::SetRadius(Ref<SceneObject> target, float radius) {
    for (GroupMember& member : members) {
        if (member.target == target) member.radius = radius;
    }
}

void TargetGroup::SetWeight(Ref<SceneObject> target, float weight) {
    for (GroupMember& member : members) {
        if (member.target == target) member.weight = weight;
    }
}

void TargetGroup::Move() {
    Vec3 sum{0};
    float weights = 0;
    for (const GroupMember& member : members) {
        // Members whose target is gone are passed over but stay in the list.
        if (!member.target || member.weight <= 0) continue;
        sum += member.target->Position() * member.weight;
        weights += member.weight;
    }
    // Weights 1 and 3 at x = 0 and x = 4 give 12 / 4 = 3. When no member counts, the group stays
    // where it was instead of dividing by 0.
    if (weights > 0) object->SetPosition(sum / weights);
}

void TargetGroup::MoveAll() {
    for (const Ref<TargetGroup>& group : groups) {
        if (group) group->Move();
    }
}
