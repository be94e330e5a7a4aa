#pragma once

#include "ui/framework/BaseUIForm.h"

class RawImage;
class Rect;

// What the picture of a spectator belongs to.
enum class AudienceCamPosition { Normal = 0, NormalMission = 1, TimedMission = 2, Speech = 3 };

// The frame around the picture of a spectator: wide at the bottom of the screen, right of the middle, since whoever
// performs stands left of it, or in place of a speaker's portrait; or a portrait beside the card of the request that
// this spectator makes.
class AudienceCutCamPanel : public BaseUIForm {
public:
    Ref<Rect> frame;
    Ref<RawImage> picture;
    Vec2 m_NormalOriginalPosition{170, -375};    // of its middle, from that of the screen
    Vec2 speechPosition{-740, -375};             // the same
    Vec2 m_MissionOriginalPosition{67.27f, 0};   // from the middle of the card's right edge
    Vec2 normalSize{340, 200}, missionSize{126, 164};
    AudienceCamPosition m_AudienceCamPosition = AudienceCamPosition::Normal;

    void SetPosition(AudienceCamPosition position);

    void OnAwake() override;
    void OnShow() override;   // at the end of the frame, when its position has been set
    void OnHide() override;

private:
    void Place();
    Ref<Rect> Card() const;   // absent when it belongs to none

    bool isWanted = false;
};
