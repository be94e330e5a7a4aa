#pragma once

#include "engine/Component.h"
#include "engine/graphics/Bounds.h"

class Camera;

// The passes in which a camera draws the scene.
enum class Pass { Shadow, Solid, Transparent };

// What a drawable needs to know of the picture that is being drawn.
struct DrawView {
    Pass pass;
    const Camera* camera;   // none for shadows
    Mat4 view, projection;
    Vec3 position;   // of the eye
    Vec3 right, up, forward;
    Vec2 size;        // of the picture, in pixels
    Vec4 window{0};   // see SightWindow.h
};

// Base of everything in a scene that cameras draw. The graphics folder culls by bounds and layer, sorts
// transparent ones from far to near, and calls Draw with depth test and blending already set: straight
// alpha, no culling and no depth writing for transparent ones. Draw may change that state for itself.
//
// Who overrides OnEnable or OnDisable calls the one of this class as well.
class Drawable : public Component {
public:
    // Empty while there is nothing to draw.
    virtual Bounds WorldBounds() const = 0;
    virtual void Draw(const DrawView& view) = 0;
    virtual bool IsIn(Pass pass) const { return pass == Pass::Solid; }
    // Whether it counts for the size of what it belongs to, unlike particles, lines and sprites.
    virtual bool IsBody() const { return false; }
    // Hides it without switching it off, so that its own flag is kept.
    void SetShown(bool value) { shown = value; }
    bool IsShown() const { return shown; }
    // In the last frame, by any camera. Few are ever asked, so it is kept up only from the first time on.
    bool IsVisible();

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class DrawableList;
    bool visible = false;
    bool isAskedFor = false;
    bool shown = true;
};
