#pragma once

#include "engine/cameras/CameraBlender.h"

#include <string>
#include <string_view>
#include <vector>

class VirtualCamera;

// How long the change from one virtual camera to another takes. An empty name stands for any.
struct CameraBlend {
    std::string from, to;
    float seconds = 0;   // 0 cuts
};

// On the main camera: moves it to the virtual camera that wins, and blends when that changes.
class CameraBrain : public Component {
public:
    float defaultBlend = 1;            // seconds
    std::vector<CameraBlend> blends;   // the first that fits counts before the default
    bool unscaled = false;             // real time for blends and for whatever moves the cameras

    // The entry for exactly these names, to be changed in place; none if there is none.
    CameraBlend* FindBlend(std::string_view from, std::string_view to);

    // The camera that is shown or on its way in. Absent when it isn't a plain one.
    Ref<VirtualCamera> Active() const;
    bool IsBlending() const { return blender.IsBlending(); }

    void OnEnable() override;
    void OnDisable() override;

    // For the frame loop.
    void Run();

private:
    float BlendTime(const CandidateCamera& to) const;

    CameraBlender blender;
    std::string shownName;   // of the camera shown last, should its object be gone
    float shakePhase = 0;
};
