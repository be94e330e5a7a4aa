#pragma once

enum class CloseupCameras { CMCloseup0 = 0, CMCloseup1 = 1 };

// The close-up and the slow motion that a hit may bring.
struct ZoomParams {
    bool active = false;
    CloseupCameras cameranum = CloseupCameras::CMCloseup0;
    float zoomDuration = 0;   // seconds
    float targetTimeScale = 0.1f;
    float timeScaleDuration = 0.5f;   // real seconds

    bool IsValid() const { return active; }
};
