#pragma once

#include "engine/Component.h"

// What the light of a scene is like where no lamp shines.
struct EnvironmentSettings {
    Color skyTop{0.16f, 0.20f, 0.43f}, skyHorizon{0.64f, 0.60f, 0.79f}, skyBottom{0.35f, 0.33f, 0.46f};
    // The light from above and from below, on surfaces that no lamp reaches.
    Color ambientSky{0.63f, 0.65f, 0.70f}, ambientGround{0.50f, 0.46f, 0.47f};
    Color sunColor{1.0f, 0.96f, 0.88f};
    float sunIntensity = 0.52f;   // with the ambient light a surface that faces the sun has its own colour
    Vec2 sunAngles{42, -35};      // degrees: how steeply it shines down, and toward where
    float shadowStrength = 0.8f;
    float shadowRadius = 30;   // around what the camera is about; smaller is sharper
    float rim = 0.25f;         // how much the edges of bodies light up
    Color fogColor{0.64f, 0.60f, 0.79f};
    float fogStart = 60, fogEnd = 0;   // distance; no fog while the end is not beyond the start

    Vec3 SunDirection() const { return FromEuler({sunAngles.x, sunAngles.y, 0}) * Forward; }
};

// Sky, ambient light, sun and fog of a scene. The one that was switched on last counts; without any there
// is a friendly daylight.
class Environment : public Component, public EnvironmentSettings {
public:
    static Ref<Environment> Current();
    static const EnvironmentSettings& Settings();
    static inline bool isIgnored = false;   // while something is drawn in that daylight

    // Polished surfaces mirror the sky and the lamps as they were when this was last called. Switching an
    // environment on does it too.
    void RefreshReflections();

    void OnEnable() override;
    void OnStart() override { RefreshReflections(); }   // by now the scene's lamps are on
    void OnDisable() override;
};
