/*
 * Runs routines on one component that outlives scene changes; starting a routine makes this host
 * when there is none, while stopping them all leaves an absent host unmade.
 */
#include "core/util/CoroutineHelper.h"

REGISTER_COMPONENT(CoroutineHelper) {}

Ref<CoroutineHelper> CoroutineHelper::Instance() {
    if (!instance) {
        Ref<SceneObject> host = SceneObject::New("CoroutineHelper");
        host->SurviveSceneChange();
        instance = host->Add<CoroutineHelper>();
    }
    return instance;
}

RoutineHandle CoroutineHelper::FastStartCoroutine(Routine routine) {
    return Instance()->StartRoutine(std::move(routine));
}

void CoroutineHelper::FastStopAllCoroutines() {
    if (instance) instance->StopAllRoutines();
}
