#pragma once

#include "engine/Component.h"

class CameraNoise;
class VirtualCamera;

// Shakes the yard's camera when something hits, and cuts to a close view for a moment when asked.
class YardCamera : public Component {
public:
    Ref<VirtualCamera> closeUp;

    static void Shake(float strength, float seconds);   // real seconds
    void CutToCloseUp(float seconds);

    void OnCreate() override { instance = this; }
    void OnUpdate() override;

private:
    static inline Ref<YardCamera> instance;
    Routine ShakeFor(float strength, float seconds);
    Routine ShowCloseUp(float seconds);
};
