/*
 * Sends a blender to the best candidate camera each frame and writes the blended, shaken view to
 * its own object and the Camera on it. Cameras::Update runs the brains that are on, after the
 * target groups have moved, so that cameras see the groups where they are in this frame. An empty
 * blender means that nothing was shown before, and the next camera then comes with a cut.
 */
#include "engine/cameras/CameraBrain.h"

#include "engine/cameras/TargetGroup.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Systems.h"

REGISTER_RECORD(CameraBlend) {
    Field("from", &CameraBlend::from);
    Field("to", &CameraBlend::to);
    Field("seconds", &CameraBlend::seconds);
}

REGISTER_COMPONENT(CameraBrain) {
    Field("defaultBlend", &CameraBrain::defaultBlend);
    Field("blends", &CameraBrain::blends);
    Field("unscaled", &CameraBrain::unscaled);
}

// Waves a second of a shake with frequency 1.
static constexpr float ShakeRate = 16;

static std::vector<Ref<CameraBrain>> brains;

void CameraBrain::OnEnable() { brains.push_back(this); }

void CameraBrain::OnDisable() {
    std::erase(brains, Ref<CameraBrain>(this));
    blender.Clear();   // switched on again it begins with a cut
}

CameraBlend* CameraBrain::FindBlend(std::string_view from, std::string_view to) {
    for (CameraBlend& blend : blends) {
        if (blend.from == from && blend.to == to) return &blend;
    }
    return nullptr;
}

Ref<VirtualCamera> CameraBrain::Active() const {
    return dynamic_cast<VirtualCamera*>(blender.Target().Get());
}

// The order of the entries counts: one with both names empty fits every change and hides all that
// follow it.
float CameraBrain::BlendTime(const CandidateCamera& to) const {
    for (const CameraBlend& blend : blends) {
        if (!blend.from.empty() && blend.from != shownName) continue;
        if (blend.to.empty() || blend.to == to.object->Name()) return blend.seconds;
    }
    return defaultBlend;
}

void CameraBrain::Run() {
    Ref<CandidateCamera> best = CandidateCamera::Best();
    if (!best) {
        blender.Clear();
        return;
    }
    bool isFirst = blender.IsEmpty();
    if (isFirst || blender.Target() != best) {
        blender.GoTo(best, isFirst ? 0 : BlendTime(*best));
        // Set only after BlendTime, which still needs the name of the camera that is being left.
        shownName = best->object->Name();
    }

    Ref<Camera> camera = Get<Camera>();
    CameraFrame frame;
    frame.delta = unscaled ? Time::UnscaledDelta() : Time::Delta();
    if (camera) frame.aspect = camera->Aspect();
    CameraView view = blender.Update(frame);
    // Summing up the phase lets a new frequency change the pace without a jump. The wrap keeps the
    // float precise and doesn't show, because 10000 turns stay whole turns in each wave of Shaken:
    // 10000 * 1.11 * 1.73 = 19203.
    shakePhase = std::fmod(shakePhase + view.shakeFrequency * ShakeRate * TwoPi * frame.delta, 10000 * TwoPi);
    view = view.Shaken(shakePhase);

    object->SetPosition(view.position);
    object->SetRotation(view.rotation);
    if (!camera) return;
    Ref<VirtualCamera> shown = Active();
    if (shown) camera->focus = shown->follow ? shown->follow : shown->lookAt;
    camera->fieldOfView = view.fieldOfView;
    camera->orthographicSize = view.orthographicSize;
}

void Cameras::Update() {
    TargetGroup::MoveAll();
    // A copy, since a brain that is switched on or off during the loop changes the list.
    std::vector<Ref<CameraBrain>> all = brains;
    for (const Ref<CameraBrain>& brain : all) {
        if (brain) Guard::Run(brain.Get(), "the camera brain", [&] { brain->Run(); });
    }
}
