#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"

#include <string>

// The sound and dust of a foot that comes down.
class FootStepHelper : public Component {
public:
    LayerMask GroundLayerMask;
    float GroundCheckRayBaseOffsetY = 0.1f;
    float GroundCheckDistance = 0.3f;
    std::string audioEvent;
    Ref<SceneObject> effectGO;
    std::vector<Ref<SceneObject>> extraEffectFxList;

    void Check(bool init);   // the first one is silent

    void OnStart() override { Check(true); }
    void OnUpdate() override;

private:
    static constexpr float groundStateKeepTime = 0.06f;
    bool isGrounded = false;
    float groundStateKeepTimer = 0;
};
