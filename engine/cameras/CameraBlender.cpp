#include "engine/cameras/CameraBlender.h"

// Cameras that are switched faster than they blend would pile up: the oldest are then frozen as one.
static constexpr size_t MostStages = 6;

void CameraBlender::GoTo(Ref<CandidateCamera> camera, float seconds) {
    if (!stages.empty() && stages.back().camera == camera) return;
    if (seconds <= 0) stages.clear();
    if (stages.size() == MostStages) {
        stages[1].view = CameraView::Mix(stages[0].view, stages[1].view, Share(stages[1]));
        stages[1].camera = nullptr;
        stages.erase(stages.begin());
    }
    stages.push_back({camera, {}, seconds});
}

float CameraBlender::Share(const Stage& stage) const {
    if (Time::HasCome(stage.passed, stage.seconds)) return 1;
    float t = stage.passed / stage.seconds;
    return t * t * (3 - 2 * t);
}

CameraView CameraBlender::Update(const CameraFrame& frame) {
    CameraView seen;
    size_t whole = 0;   // the last stage that covers all before it
    for (size_t i = 0; i < stages.size(); ++i) {
        Stage& stage = stages[i];
        if (stage.camera) stage.view = stage.camera->Update(frame);
        float share = i == 0 ? 1 : Share(stage);
        if (share >= 1) whole = i;
        seen = share >= 1 ? stage.view : CameraView::Mix(seen, stage.view, share);
        stage.passed += frame.delta;
    }
    stages.erase(stages.begin(), stages.begin() + static_cast<long>(whole));
    return seen;
}
