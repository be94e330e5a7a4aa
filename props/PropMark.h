#pragma once

#include "engine/Component.h"

class Body;
class PickableProp;

// Lets a prop be read from the height of the camera. A ring in the colour of its kind lies on the sand: wide
// where it is going to land while it flies, and tight below it afterwards.
class PropMark : public Component {
public:
    Ref<SceneObject> ring;
    float spin = 0;   // degrees a second of the model, which then stays upright however the body tumbles

    // Where a body that falls freely comes down to height 0.
    static Vec3 LandingPlace(const Vec3& position, const Vec3& velocity);

    void OnStart() override;
    void OnLateUpdate() override;

private:
    void PlaceRing();

    Ref<PickableProp> prop;
    Ref<Body> body;
    Ref<SceneObject> model;
    float yaw = 0;
};
