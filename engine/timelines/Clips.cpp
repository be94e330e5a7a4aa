// The clips that every timeline can use.
#include "engine/animation/Animator.h"
#include "engine/timelines/ObjectCall.h"
#include "engine/timelines/TimelineClip.h"

namespace {

// Switches an object on, and off again at the end unless it stays.
class Activate : public TimelineClip {
public:
    Ref<SceneObject> object;
    bool stays = false;

    // Comes again when a paused timeline resumes, so an object that was switched off meanwhile is
    // switched on once more.
    void OnBegin() override {
        if (object) object->SetActive(true);
    }
    // Also comes when the timeline is stopped or its time is set outside the clip.
    void OnEnd() override {
        if (object && !stays) object->SetActive(false);
    }
};
REGISTER_RECORD(Activate) {
    Field("object", &Activate::object);
    Field("stays", &Activate::stays);
}

// Blends an animator over to a state and leaves it there: the end of the clip undoes nothing.
// Resuming after a pause asks for the blend again.
class PlayState : public TimelineClip {
public:
    Ref<Animator> animator;
    std::string state;
    float blend = 0.1f;   // seconds
    int layer = 0;

    void OnBegin() override {
        if (animator) animator->CrossFade(state, blend, layer);
    }
};
REGISTER_RECORD(PlayState) {
    Field("animator", &PlayState::animator);
    Field("state", &PlayState::state);
    Field("blend", &PlayState::blend);
    Field("layer", &PlayState::layer);
}

// Runs its operation at the beginning, and once more if the timeline was paused within the clip
// and resumes.
class Call : public TimelineClip, public ObjectCall {
public:
    void OnBegin() override { Run(); }
};
REGISTER_RECORD(Call) {
    Field("object", &Call::object);
    Field("operation", &Call::operation);
    Field("arguments", &Call::arguments);
}

}   // namespace
