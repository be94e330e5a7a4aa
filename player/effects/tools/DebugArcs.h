// Dashed lines that show a developer where a throw would go.
#pragma once

#include "engine/Component.h"

// Sinks more with each step forward. Every camera sees it.
class Parabola : public Component {
public:
    float gravity = 0.13f;
    float maxLength = 50;

    std::vector<Vec3> Points() const;
    void OnDrawHelpers() override;
};

// The way of a body that falls freely. Only the main camera sees it.
class PhysicalPath : public Component {
public:
    float GravityScale = 1;
    float PreDrawTime = 1;
    Vec3 MoveVec{0, 1, 0};   // along the object's axes

    void OnDrawHelpers() override;
};
