#pragma once

#include "engine/Component.h"

class VirtualCamera;

// The camera of the rest room for things that the player does there, such as the barbell.
class InteractiveCameraManager : public Component {
public:
    static inline Ref<InteractiveCameraManager> instance;   // of the scene

    void SetActive(bool active);
    Ref<SceneObject> virtualCameraTransform() const;

    void OnCreate() override { instance = this; }
    void OnStart() override;

private:
    Ref<VirtualCamera> m_VirtualCamera;
};
