// Effects that move by themselves.
#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"

// Walks the texture of the mesh on its object through a sheet of frames. The sheet's last column and last row
// are never shown, and a round has one frame more than FrameCount: sheets are laid out for that.
class SimpleFrameUvAnimation : public Component {
public:
    int Row = 1, Col = 1;
    int FrameCount = 0;
    float RoundTime = 1;
    std::vector<int> MatIndexArray{0};

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { StopAllRoutines(); }

private:
    Routine Animate();
    void ShowFrame(int column, int row);
};

// Lets the texture of the mesh on its object flow: a beam, a belt.
class SimpleLineUvAnimation : public Component {
public:
    Vec2 UvSpd{0};   // a second
    std::vector<int> MatIndexArray{0};

    void OnStart() override;
    void OnUpdate() override;
};

// Lays its children on a circle and lets them go round.
class SimpleRoteAnimation : public Component {
public:
    enum class RoteAxis { Up = 0, Forward = 1 };

    RoteAxis RoteAxisSet = RoteAxis::Up;
    float RoundTime = 1;
    float Radius = 1;

    void Disable() { turning.Kill(); }
    void OnEnable() override;

private:
    Tween turning;
};

// For trying things: plays the animator on its object from the start when A is pressed.
class PlayFxAnimation : public Component {
public:
    void OnUpdate() override;
};
