/*
 * Puts the poses of clips onto the nodes of one model. Bind comes first, as it fills the lists
 * that the other steps index. For each pose Begin resets the target, Add lays clips into it, and
 * Write mixes it with what Fade has frozen and sets the nodes. Values are kept relative to the
 * built model, and a channel has the same number in the controller, `parts`, `pose`, `target` and
 * `frozen`.
 */
#include "engine/animation/Rig.h"

#include "engine/Log.h"
#include "engine/graphics/Drawable.h"
#include "engine/tween/Ease.h"

namespace {

Ref<SceneObject> FindNode(SceneObject& root, const std::string& name) {
    if (Ref<SceneObject> found = root.FindPath(name)) return found;
    return root.FindBelow(name);
}

}   // namespace

void Rig::Bind(SceneObject& object, const AnimatorController& used, std::vector<BuiltNode>& built) {
    root = &object;
    controller = &used;
    nodes.clear();
    parts.clear();
    // The number of channels means that no channel lifts the hips; StandOnGround tests for it.
    hipsPlace = used.channels.size();
    std::vector<const Channel*> firsts;   // the first channel of each node
    for (const Channel& channel : used.channels) {
        auto first = std::find_if(firsts.begin(), firsts.end(),
                                  [&](const Channel* known) { return known->node == channel.node; });
        if (channel.Is(used.hips, Channel::Place)) hipsPlace = parts.size();
        // For a node not met before, this is the index that the push below gives it.
        parts.push_back({static_cast<uint16_t>(first - firsts.begin())});
        if (first == firsts.end()) firsts.push_back(&channel);
    }
    for (const Channel* first : firsts) {
        Ref<SceneObject> node = FindNode(object, first->node);
        if (!node) {
            Log::WarningOnce(first->place + ": '" + object.Name() + "' has no node '" + first->node + "'");
            // An empty entry keeps the later nodes at the indices that the parts refer to.
            nodes.emplace_back();
            continue;
        }
        // A node already listed keeps its recorded values, because its present ones may come from
        // an animation.
        auto known = std::find_if(built.begin(), built.end(), [&](auto& one) { return one.node == node; });
        if (known == built.end()) {
            built.push_back({node, node->LocalPosition(), node->LocalRotation(), node->LocalScale()});
            known = built.end() - 1;
        }
        nodes.push_back(*known);
    }
    pose.clear();
    for (const Channel& channel : used.channels) pose.push_back(Channel::AsBuilt(channel.kind));
    frozen = target = pose;
    blends.assign(used.layers.size(), {});
    hips = used.hips.empty() ? nullptr : FindNode(object, used.hips);
    supports.clear();
    for (const auto& support : used.supports) supports.push_back(FindNode(object, support.node));
    drawables = object.GetAllBelow<Drawable>(Which::All);
    isPosed = false;
}

bool Rig::IsSeen() {
    // Most often it is the same part as in the last frame.
    for (size_t i = 0; i < drawables.size(); ++i) {
        // The remainder also brings a `lastSeen` from a longer, earlier list back into range.
        size_t at = (lastSeen + i) % drawables.size();
        if (!drawables[at] || !drawables[at]->IsVisible()) continue;
        lastSeen = at;
        return true;
    }
    // A model with nothing to draw counts as seen.
    return drawables.empty();
}

// A length of 0 goes straight to full weight, without a division.
float Rig::Blend::Weight() const { return passed < length ? Eased(Ease::Smooth, passed / length) : 1; }

void Rig::Fade(size_t layer, float seconds, const Clip& from, const Clip& to) {
    // If the nodes have not been posed since Bind or Rest, a length of 0 lets the new pose apply
    // at once.
    blends[layer] = {isPosed ? seconds : 0, 0};
    for (const Clip* clip : {&from, &to}) {
        for (uint16_t channel : clip->channels) {
            // A held channel starts from the value last written, which lies in the middle if a
            // blend is interrupted. One that others have moved is read from its node.
            frozen[channel] = parts[channel].isHeld ? pose[channel] : Present(channel);
            parts[channel].fade = static_cast<uint8_t>(layer + 1);
        }
    }
}

void Rig::Advance(float seconds) {
    for (Blend& blend : blends) blend.passed += seconds;
}

void Rig::Begin() {
    for (size_t i = 0; i < parts.size(); ++i) {
        // A channel that no clip moves keeps this value, so a fade leads it back to the built
        // model.
        target[i] = Channel::AsBuilt(controller->channels[i].kind);
        parts[i].isMoved = false;
    }
}

void Rig::Add(const Clip& clip, double seconds, bool adds) {
    clip.Sample(seconds, target, controller->channels, adds);
    for (uint16_t channel : clip.channels) parts[channel].isMoved = true;
}

// Only what a clip moves is touched. When the last clip lets go of a node it comes back to how it was built,
// and from then on belongs to others.
void Rig::Write() {
    for (size_t i = 0; i < parts.size(); ++i) {
        Part& part = parts[i];
        // `fade` is one more than the layer, so 2 means blends[1] and 0 means none.
        float weight = part.fade ? blends[part.fade - 1u].Weight() : 1;
        if (weight >= 1) part.fade = 0;
        bool isMoved = part.isMoved || part.fade;
        // A channel just let go is still held here and gets written one last time, with the built
        // value as its target.
        if (!isMoved && !part.isHeld) continue;
        part.isHeld = isMoved;
        pose[i] = part.fade ? Mix(controller->channels[i].kind, frozen[i], target[i], weight) : target[i];
        Set(i, pose[i]);
    }
    isPosed = true;
    // The supports can only be measured once all nodes have their new pose.
    if (hips && !supports.empty()) StandOnGround();
}

// The reverse of Set: a node built at height 1 and now at 1.5 gives 0.5. For unit quaternions the
// conjugate undoes the built rotation.
Vec4 Rig::Present(size_t channel) const {
    const BuiltNode& built = nodes[parts[channel].node];
    Channel::Kind kind = controller->channels[channel].kind;
    if (!built.node) return Channel::AsBuilt(kind);
    switch (kind) {
        case Channel::Turn: return ToVector(glm::conjugate(built.rotation) * built.node->LocalRotation());
        case Channel::Place: return Vec4(built.node->LocalPosition() - built.position, 0);
        // The lower bound avoids dividing by a scale of 0.
        default: return Vec4(built.node->LocalScale() / glm::max(built.scale, Vec3(1e-6f)), 0);
    }
}

void Rig::Set(size_t channel, const Vec4& value) {
    const BuiltNode& built = nodes[parts[channel].node];
    SceneObject* node = built.node.Get();
    if (!node) return;
    switch (controller->channels[channel].kind) {
        case Channel::Turn: node->SetLocalRotation(built.rotation * ToQuat(value)); break;
        case Channel::Place: node->SetLocalPosition(built.position + Vec3(value)); break;
        case Channel::Size: node->SetLocalScale(built.scale * Vec3(value)); break;
    }
}

// Whatever the legs do, the lowest support rests on the ground; what a clip lifts the hips by comes on top.
void Rig::StandOnGround() {
    // Left at this value, it tells that no support was found, and the hips stay where they are.
    float lowest = std::numeric_limits<float>::max();
    for (size_t i = 0; i < supports.size(); ++i) {
        if (!supports[i]) continue;
        float height = root->ToLocal(supports[i]->Position()).y;
        lowest = std::min(lowest, height - controller->supports[i].height);
    }
    if (lowest == std::numeric_limits<float>::max()) return;
    // The measured heights already contain this lift, and subtracting `lowest` cancels it, so it
    // is added again. With a lift of 0.2 and a lowest support 0.05 too deep, the hips rise by
    // 0.25.
    float lift = hipsPlace < pose.size() ? pose[hipsPlace].y : 0;
    hips->SetLocalPosition(hips->LocalPosition() + Vec3(0, lift - lowest, 0));
}
