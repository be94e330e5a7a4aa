#pragma once

#include "engine/Component.h"
#include "ui/hud/AudienceCutCamPanel.h"

class Camera;

// Shows one of the audience for a moment, in a picture over the fight.
class AudienceCamController : public Component {
public:
    static inline Ref<AudienceCamController> instance;   // of the scene

    bool isEnabled = true;   // otherwise it refuses
    bool IsLookSb() const { return isLookSb; }

    // False when it refuses. The camera stands before and above the spectator; scaled seconds.
    bool LookAtAudience(Ref<SceneObject> audience, AudienceCamPosition audienceCamPosition, float time = 1,
                        float forwardOffset = 3, float upOffset = 2.5f, float targetUpOffset = 0);
    void Stop();

    void OnCreate() override;
    void OnUpdate() override;

private:
    Ref<Camera> cam;
    bool isLookSb = false;
    float timer = 0;
};
