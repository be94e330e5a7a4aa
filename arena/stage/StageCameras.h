// Camera tricks for shows and timelines.
#pragma once

#include "engine/Component.h"

// Beside a virtual camera, which is off until it is pointed at somebody.
class CloseUpController : public Component {
public:
    static inline Ref<CloseUpController> instance;

    void SetCloseUpTarget(Ref<SceneObject> target);   // absent: off again

    void OnCreate() override { instance = this; }
};

// Jolts the picture of the main camera for a tenth of a second.
class SC_shakeCamera : public Component {
public:
    static void shakeCamera();

    void OnCreate() override { instance = this; }

private:
    Routine Jolt();

    static inline Ref<SC_shakeCamera> instance;
    RoutineHandle jolt;
};
