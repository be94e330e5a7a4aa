#pragma once

#include "engine/Component.h"
#include "engine/Random.h"

class MeshBuilder;

// The sand that everybody fights on: worn where many have run, marked with rings that are half rubbed out,
// full of scuffs. Made once, as a single mesh with the colours in it, beside a MeshRenderer.
class ArenaSand : public Component {
public:
    float radius = 21.5f;
    Color fresh, worn;          // the sand
    Color paint;                // of the rings
    std::vector<float> rings;   // their radii
    int scuffs = 120;

    void OnCreate() override;

private:
    float WearAt(const Vec3& place) const;   // 0 fresh to 1 worn
    Color ColorAt(const Vec3& place) const;
    void AddGround(MeshBuilder& builder) const;
    void AddRing(MeshBuilder& builder, float ring);
    void AddScuff(MeshBuilder& builder);

    RandomStream chance{7};   // its own: the fight's random numbers stay as they are
};
