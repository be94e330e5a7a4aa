// What the timelines of story scenes can do beside the engine's own clips.
#include "arena/stage/ArenaManager.h"
#include "engine/Component.h"
#include "engine/timelines/TimelineClip.h"

namespace {

// Calls an operation on every component of the object that has it.
class SendMessage : public TimelineClip {
public:
    Ref<SceneObject> TargetObj;
    std::string MethodName;

    void OnBegin() override {
        if (TargetObj) TargetObj->Call(MethodName);
    }
};
REGISTER_RECORD(SendMessage) {
    Field("TargetObj", &SendMessage::TargetObj);
    Field("MethodName", &SendMessage::MethodName);
}

// Makes one object the child of another. It stays where it is.
class SetParentBehaviour : public TimelineClip {
public:
    Ref<SceneObject> ParentObj, ChildObj;

    void OnBegin() override {
        if (ChildObj) ChildObj->SetParent(ParentObj);
    }
};
REGISTER_RECORD(SetParentBehaviour) {
    Field("ParentObj", &SetParentBehaviour::ParentObj);
    Field("ChildObj", &SetParentBehaviour::ChildObj);
}

// Fades the arena's lights to a part of their usual brightness.
class LightAdjustor : public TimelineClip {
public:
    float intensity = 1;
    float fadeDuration = 0;   // seconds

    void OnBegin() override {
        if (!ArenaManager::instance) return;
        ArenaManager::instance->ChangeControlableLightIntensity(intensity, fadeDuration);
    }
};
REGISTER_RECORD(LightAdjustor) {
    Field("intensity", &LightAdjustor::intensity);
    Field("fadeDuration", &LightAdjustor::fadeDuration);
}

}   // namespace
