#pragma once

#include "engine/Component.h"

// A warning on the ground that follows an aim until the shot leaves, for what no hit box can mark beforehand.
// Its child is a mark that is one unit long; the template "AimLine" has both.
class AimLine : public Component {
public:
    void Show(const Vec3& from, const Vec3& to);
    void Hide();

    void OnEnable() override { Hide(); }   // for owners from a pool
    void OnLateUpdate() override;

private:
    Vec3 start{0}, end{0};
};
