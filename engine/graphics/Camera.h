#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/Layers.h"

struct Bounds;
struct Frustum;
class Texture;

// A ray through a point of the screen.
struct ViewRay {
    Vec3 origin{0};
    Vec3 direction = Forward;
};

// A plain camera at its object's pose. Those without a texture draw into the screen, lower `order`
// first. Places on the screen are pixels from the lower left corner, as in the UI; viewport places go
// from 0 to 1.
class Camera : public Component {
public:
    float fieldOfView = 60;   // degrees from bottom to top
    bool orthographic = false;
    float orthographicSize = 5;   // half the height that it sees, in units
    float nearPlane = 0.1f;       // may be negative for orthographic ones
    float farPlane = 500;
    LayerMask mask;   // the layers that it sees
    bool clears = true;
    Color background{0.1f, 0.12f, 0.18f, 1};
    Vec4 viewport{0, 0, 1, 1};   // x, y, width, height as parts of the target
    int order = 0;
    bool showsSky = true;      // that of the scene's environment, unless the background is transparent
    bool inDaylight = false;   // whatever the scene's environment
    bool drawsShadows = true;
    Ref<SceneObject> focus;   // what the picture is about: shadows are drawn around it
    // What hides this object is see-through in a soft round window about it; none with radius 0.
    Ref<SceneObject> inSight;
    Vec3 sightOffset{0};   // from the object to the window's middle
    float sightRadius = 0;
    bool physicalLens = false;   // only such a lens can be shifted
    Vec2 lensShift{0, 0};        // moves the picture by parts of its size

    // The enabled camera with the tag "MainCamera"; may be absent.
    static Ref<Camera> Main();

    // Draws into a texture of this size from now on, in every frame in which it is enabled.
    void UseTexture(int width, int height);
    std::shared_ptr<Texture> Target() const { return target; }
    // Draws one frame into its texture now, whether enabled or not.
    void DrawNow();
    // For whoever takes the picture at a frame's end: not every frame is drawn.
    void DrawIfMissed();
    // Nothing was drawn for a while, or not since it was switched on.
    bool IsPictureOld() const;

    Mat4 View() const;         // world to camera; the camera looks along +z
    Mat4 Projection() const;   // camera to clip space of OpenGL
    float Aspect() const;
    Vec2 TargetSize() const;   // pixels

    // z is the distance in front of the camera; negative behind it.
    Vec3 ToViewport(const Vec3& worldPoint) const;
    Vec3 ToScreen(const Vec3& worldPoint) const;
    Vec3 FromScreen(const Vec2& screenPoint, float distance) const;
    ViewRay RayThrough(const Vec2& screenPoint) const;
    bool Sees(const Bounds& bounds) const;
    Frustum VisibleSpace() const;

    // All that are switched on, lower `order` first.
    static std::vector<Camera*> Enabled();

    void OnEnable() override;
    void OnDisable() override;

private:
    Vec2 Shift() const { return physicalLens ? lensShift : Vec2(0); }

    std::shared_ptr<Texture> target;
    long lastDrawn = -1;   // the frame
};
