#pragma once

#include "engine/Component.h"

// Shows movements as on a strip of film: one row of figures for each state, from its start to its end.
class MotionStrip : public Component {
public:
    std::string model = "Humanoid";
    std::vector<std::string> states;
    int figures = 8;
    Vec2 spacing{1.45f, 2.2f};   // between figures and between rows
    float yaw = 125;             // 90 looks to the right, 180 at the viewer

    void OnStart() override;
};
