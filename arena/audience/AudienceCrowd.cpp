#include "arena/audience/AudienceCrowd.h"

#include "arena/audience/AudienceBase.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/crowd/Crowd.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/graphics/models/Models.h"

#include <algorithm>

REGISTER_COMPONENT(AudienceCrowd) {
    Order(-45);   // before the stands fill
    Field("emoticonsPerSecond", &AudienceCrowd::emoticonsPerSecond);
}

namespace {

enum CrowdPose { Calm, ArmsUp, Slumped, PoseCount };

struct NodeTurn {
    const char* node;
    Vec3 degrees;
};

MeshPointer BakeTurned(SceneObject& body, const std::vector<NodeTurn>& turns) {
    std::vector<std::pair<Ref<SceneObject>, Quat>> built;
    for (const NodeTurn& turn : turns) {
        Ref<SceneObject> node = body.FindBelow(turn.node);
        if (!node) continue;
        built.emplace_back(node, node->LocalRotation());
        node->Rotate(turn.degrees);
    }
    MeshPointer mesh = Models::BakePose(body, true);
    for (auto& [node, rotation] : built) node->SetLocalRotation(rotation);
    return mesh;
}

}   // namespace

void AudienceCrowd::OnCreate() { crowd = Get<Crowd>(); }

int AudienceCrowd::FirstPoseOf(Ref<SceneObject> body) {
    auto kind = std::ranges::find(bodies, body) - bodies.begin();
    if (kind == std::ssize(bodies)) {
        bodies.push_back(body);
        poses.push_back(BakeTurned(*body, {}));
        poses.push_back(
            BakeTurned(*body, {{"ArmL", {0, 0, -155}}, {"ArmR", {0, 0, 155}}, {"Head", {-14, 0, 0}}}));
        poses.push_back(BakeTurned(*body, {{"Body", {24, 0, 0}}, {"Head", {34, 0, 0}}}));
        crowd->SetPoses(poses);
    }
    return static_cast<int>(kind) * PoseCount;
}

void AudienceCrowd::Add(Ref<AudienceBase> member, Ref<SceneObject> body, bool isFlat) {
    constexpr float Askew = 15;   // degrees
    float yaw = member->object->Euler().y + chance.Range(-Askew, Askew);
    int number = crowd->Add(object->ToLocal(member->Position()), yaw, chance.Pick(crowd->colors));
    if (isFlat) crowd->SetAlwaysFlat(number);
    firstPoses.push_back(FirstPoseOf(body));
    Show(number, AudienceState::Idle);
    member->JoinCrowd(this, number, body);
}

void AudienceCrowd::Clear() {
    crowd->Clear();
    firstPoses.clear();
}

void AudienceCrowd::Show(int member, AudienceState state) {
    using Motion = Crowd::Motion;
    struct Look {
        CrowdPose pose;
        Motion motion;
    };
    // In the order of the states: idle, swinging, asleep, cheering, in despair.
    constexpr Look Looks[] = {{Calm, Motion::Still},
                              {ArmsUp, Motion::Sway},
                              {Slumped, Motion::Still},
                              {ArmsUp, Motion::Hop},
                              {Slumped, Motion::Sway}};
    const Look& look = Looks[static_cast<size_t>(state)];
    crowd->SetMemberShown(member, true);
    crowd->SetPose(member, firstPoses.at(static_cast<size_t>(member)) + look.pose);
    crowd->SetMotion(member, look.motion);
}

void AudienceCrowd::Hide(int member) { crowd->SetMemberShown(member, false); }

void AudienceCrowd::Dress(Ref<SceneObject> body, int member) {
    Color color = member < 0 ? chance.Pick(crowd->colors) : crowd->ColorOf(member);
    for (const Ref<MeshRenderer>& part : body->GetAllBelow<MeshRenderer>(Which::All)) {
        if (part->GetColor() == White) part->SetColor(color);
    }
}

bool AudienceCrowd::TakeTurnForEmoticon(const Vec3& place) {
    if (Time::Now() < nextEmoticonAt) return false;
    Ref<Camera> camera = Camera::Main();
    if (!camera || !camera->Sees({place, Vec3(0.1f)})) return false;
    nextEmoticonAt = Time::Now() + 1 / emoticonsPerSecond;
    return true;
}
