#pragma once

#include "engine/Component.h"

class VirtualCamera;

// The camera for the close-ups of skills. It stands on its own object, away from everything while it is off.
class ShortCutCamManager : public Component {
public:
    static inline Ref<ShortCutCamManager> instance;   // of the present scene

    Ref<VirtualCamera> ShortCutCam();   // added when missing

    // A place that belongs to a fighter. Where it lies behind the fence, the camera stands at another side of him.
    void SetToTransform(Ref<SceneObject> place, bool asChild);
    void ActiveShortCutCam();
    void StopShortCutCam();

    void OnCreate() override;

private:
    void SwingInside(const Vec3& fighter);
};
