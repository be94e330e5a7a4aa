#pragma once

#include "ui/framework/BaseUIForm.h"

class RawImage;

// What the picture of a spectator belongs to.
enum class AudienceCamPosition { Normal = 0, NormalMission = 1, TimedMission = 2 };

// The frame around the picture of a spectator.
class AudienceCutCamPanel : public BaseUIForm {
public:
    Ref<RawImage> picture;
    AudienceCamPosition m_AudienceCamPosition = AudienceCamPosition::Normal;

    void SetPosition(AudienceCamPosition position) { m_AudienceCamPosition = position; }

    void OnAwake() override;
};
