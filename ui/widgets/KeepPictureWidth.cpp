#include "engine/graphics/Camera.h"
#include "engine/ui/Canvas.h"

// On a camera whose picture stands between the parts of a form. On a tablet a canvas keeps its width and grows
// in height; so does the picture, which would otherwise slide under the panels at its sides.
class KeepPictureWidth : public Component {
public:
    void OnCreate() override {
        halfHeight = std::tan(Get<Camera>()->fieldOfView / 2 * DegToRad);
        OnUpdate();
    }

    void OnUpdate() override {
        float growth = Canvas::ScreenSize().y / Canvas::ScaleFactor() / Canvas::ReferenceHeight;
        Get<Camera>()->fieldOfView = 2 * std::atan(halfHeight * growth) / DegToRad;
    }

private:
    float halfHeight = 1;   // of the picture at a distance of 1, as it is on a phone
};

REGISTER_COMPONENT(KeepPictureWidth) {
    Order(-10);   // whoever moves the camera reckons with its field of view
}
