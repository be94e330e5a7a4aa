/*
 * Walks through its steps on a clock of its own and sends a CameraBlender to the camera of the
 * present one; the blended view is returned as its own. A cut starts again at the first step.
 */
#include "engine/cameras/BlendListCamera.h"

#include "engine/cameras/VirtualCamera.h"

REGISTER_RECORD(BlendStep) {
    Field("camera", &BlendStep::camera);
    Field("blend", &BlendStep::blend);
    Field("hold", &BlendStep::hold);
}

REGISTER_COMPONENT(BlendListCamera) {
    Field("steps", &BlendListCamera::steps);
    Field("loops", &BlendListCamera::loops);
}

CameraView BlendListCamera::Move(const CameraFrame& frame) {
    if (frame.isCut) {
        blender.Clear();
        at = 0;
        passed = 0;
    }
    CameraView view;
    view.position = object->Position();
    view.rotation = object->Rotation();
    if (steps.empty()) return view;
    if (at >= steps.size()) at = 0;   // the list was changed

    // With blend 1 and hold 2 a step lasts 3 seconds, counted from the start of its blend.
    if (!frame.isCut && Time::HasCome(passed, steps[at].blend + steps[at].hold) &&
        (loops || at + 1 < steps.size())) {
        at = (at + 1) % steps.size();
        passed = 0;
    }
    if (steps[at].camera) blender.GoTo(steps[at].camera, frame.isCut ? 0 : steps[at].blend);
    passed += frame.delta;
    // Until a step with a camera has come, the object's own place is shown.
    return blender.IsEmpty() ? view : blender.Update(frame);
}
