#pragma once

#include "engine/Component.h"

class Camera;

// Keeps the field of view of its camera equal to another one's.
class FOVLocker : public Component {
public:
    Ref<Camera> m_TargetCamera;

    void OnStart() override;
    void OnLateUpdate() override;

private:
    Ref<Camera> m_SelfCamera;
};
