#pragma once

#include "core/config/widgets/FrameRate.h"
#include "engine/Component.h"

// Draws the frame rate into the upper right corner of any scene.
class FPSGUI : public Component {
public:
    bool show = true;

    void OnStart() override;
    void OnUpdate() override;

private:
    void Draw() const;

    FrameRate frameRate;
    int devWindow = 0;
};
