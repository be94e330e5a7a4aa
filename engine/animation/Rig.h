#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"

class Drawable;

// The nodes of one model, and the pose that they are in.
class Rig {
public:
    // Looks up the nodes below `root`. Those in `built` are known already, from the model that this one is a
    // copy of; new ones are added.
    void Bind(SceneObject& root, const AnimatorController& controller, std::vector<BuiltNode>& built);
    bool IsSeen();
    // The nodes were left alone for a while: the next pose comes without a blend.
    void Rest() { isPosed = false; }

    // From the pose of this moment to that of another clip on a layer.
    void Fade(size_t layer, float seconds, const Clip& from, const Clip& to);
    void Advance(float seconds);

    // A pose is put together from the lowest layer upward.
    void Begin();
    void Add(const Clip& clip, double seconds, bool adds);
    void Write();

private:
    struct Part {
        uint16_t node;          // in `nodes`
        uint8_t fade = 0;       // 1 + the layer whose blend it is in
        bool isMoved = false;   // by a clip of this moment
        bool isHeld = false;    // in the last frame the rig has set it
    };
    struct Blend {
        float length = 0, passed = 0;
        float Weight() const;
    };

    Vec4 Present(size_t channel) const;
    void Set(size_t channel, const Vec4& value);
    void StandOnGround();

    const AnimatorController* controller = nullptr;
    SceneObject* root = nullptr;
    std::vector<BuiltNode> nodes;
    std::vector<Part> parts;                  // one for each channel
    std::vector<Vec4> pose, target, frozen;   // the same
    std::vector<Blend> blends;                // one for each layer
    std::vector<Ref<SceneObject>> supports;
    Ref<SceneObject> hips;
    size_t hipsPlace = 0;   // the channel that lifts them, or the number of channels
    std::vector<Ref<Drawable>> drawables;
    size_t lastSeen = 0;
    bool isPosed = false;
};
