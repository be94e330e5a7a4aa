#pragma once

#include "engine/Component.h"

enum class LightKind { Point, Spot };

// A lamp at its object's place; a spot shines along its object's forward direction. Where many are on, the
// nearest and strongest ones are drawn. The sun belongs to the Environment.
class Light : public Component {
public:
    static constexpr int MostAtOnce = 8;

    LightKind kind = LightKind::Point;
    Color color = White;
    float intensity = 1;
    float range = 10;
    float angle = 40;   // degrees from side to side, for a spot

    void SetDirection(const Vec3& direction) { object->SetForward(direction); }

    static const std::vector<Light*>& Enabled();

    void OnEnable() override;
    void OnDisable() override;
};
