#pragma once

#include "engine/cameras/CandidateCamera.h"

#include <vector>

// Goes over from camera to camera. All of them move on meanwhile, and a change on the way starts from
// what is seen just then.
class CameraBlender {
public:
    // Nothing happens when it is there or on its way already. 0 seconds cut.
    void GoTo(Ref<CandidateCamera> camera, float seconds);
    CameraView Update(const CameraFrame& frame);
    void Clear() { stages.clear(); }

    Ref<CandidateCamera> Target() const { return stages.empty() ? nullptr : stages.back().camera; }
    bool IsEmpty() const { return stages.empty(); }
    bool IsBlending() const { return stages.size() > 1; }

private:
    struct Stage {
        Ref<CandidateCamera> camera;
        CameraView view;   // the last one, should the camera be gone
        float seconds;     // how long it takes to come in over the stages before it
        float passed = 0;
    };
    float Share(const Stage& stage) const;

    std::vector<Stage> stages;
};
