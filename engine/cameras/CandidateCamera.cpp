/*
 * Keeps the list of cameras that are on, chooses the winner among them and stores each camera's
 * view, so that asking again in the same frame returns the same one.
 */
#include "engine/cameras/CandidateCamera.h"

REGISTER_COMPONENT(CandidateCamera) { Field("priority", &CandidateCamera::priority); }

static std::vector<Ref<CandidateCamera>> candidates;   // in the order in which they were switched on

void CandidateCamera::OnEnable() {
    candidates.push_back(this);
    isFresh = true;
}

void CandidateCamera::OnDisable() { std::erase(candidates, Ref<CandidateCamera>(this)); }

Ref<CandidateCamera> CandidateCamera::Best() {
    Ref<CandidateCamera> best;
    for (const Ref<CandidateCamera>& candidate : candidates) {
        if (!candidate || !candidate->Competes()) continue;
        // Later entries were switched on later, so >= lets them win a tie.
        if (!best || candidate->priority >= best->priority) best = candidate;
    }
    return best;
}

const CameraView& CandidateCamera::Update(const CameraFrame& frame) {
    // A camera switched on again within the frame moves once more, as its stored view is from
    // before the cut.
    if (updatedIn == Time::Frame() && !isFresh) return view;
    updatedIn = Time::Frame();
    CameraFrame own = frame;
    own.isCut = frame.isCut || isFresh;
    isFresh = false;
    view = Move(own);
    return view;
}
