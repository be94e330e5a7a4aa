#pragma once

#include "engine/Component.h"

// The camera that shows the player before those for whom the player performs. Beside a virtual camera that
// is off until then.
class FansVirtualCameraManager : public Component {
public:
    static inline Ref<FansVirtualCameraManager> instance;   // of the scene

    void SetTargetFans(Ref<SceneObject> fans);
    void ClearTarget();
    static bool IsOn();   // while the player performs

    void OnCreate() override { instance = this; }
    void OnUpdate() override;
};
