#pragma once

#include "engine/Component.h"
#include "engine/Random.h"

#include <array>

class MeshBuilder;

// The sand that everybody fights on: worn where many have run, marked with rings that are half rubbed out,
// full of scuffs. Made once, as a single mesh with the colours in it, beside a MeshRenderer.
class ArenaSand : public Component {
public:
    enum class Pattern { None, Squares, Stripes, Wedges, Circles };

    float radius = 21.5f;
    Color fresh, worn;          // the sand
    Color paint;                // of the rings
    std::vector<float> rings;   // their radii
    int scuffs = 120;
    Pattern pattern = Pattern::None;   // for floors that are laid, mown or painted
    Color second;                      // every other field of it
    float field = 3;                   // units across one

    void OnCreate() override;

private:
    float WearAt(const Vec3& place) const;   // 0 fresh to 1 worn
    Color ColorAt(const Vec3& place) const { return ColorAt(place, IsOnSecond(place)); }
    Color ColorAt(const Vec3& place, bool isOnSecond) const;
    void AddGround(MeshBuilder& builder) const;
    bool IsOnSecond(const Vec3& place) const;
    void AddSquareFields(MeshBuilder& builder) const;
    void AddRoundFields(MeshBuilder& builder) const;
    void AddField(MeshBuilder& builder, const std::array<Vec3, 4>& corners) const;
    void AddRing(MeshBuilder& builder, float ring);
    void AddScuff(MeshBuilder& builder);

    RandomStream chance{7};   // its own: the fight's random numbers stay as they are
};
