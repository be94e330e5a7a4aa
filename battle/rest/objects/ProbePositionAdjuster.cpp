#include "engine/Component.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/models/MeshRenderer.h"

#include <cmath>

// Draws what a polished square of the floor reflects; the square is the parent of its object. Its camera stands where
// the main one is mirrored in the floor, and looks up through the square as through a window.
class ProbePositionAdjuster : public Component {
public:
    float size = 4;     // of the square
    float range = 24;   // from further away the last picture has to do

    void OnCreate() override {
        constexpr int Pixels = 256;
        probe = Get<Camera>();
        probe->UseTexture(Pixels, Pixels);
        probe->physicalLens = true;
        object->SetRotation(LookRotation(Up, -Forward));
    }

    void OnLateUpdate() override {
        constexpr float Lowest = 0.5f, AboveFloor = 0.15f;
        Ref<Camera> camera = Camera::Main();
        if (!camera || !Graphics::IsScreenWanted() || !object->Parent()->Get<MeshRenderer>()->IsVisible())
            return;
        Vec3 eye = camera->Position(), way = object->Parent()->Position() - eye;
        if (eye.y < Lowest || Length(way) > range) return;
        object->SetPosition({eye.x, -eye.y, eye.z});
        probe->fieldOfView = glm::degrees(2 * std::atan(size / 2 / eye.y));
        probe->lensShift = Vec2(way.x, -way.z) / size;
        probe->nearPlane = eye.y + AboveFloor;
        probe->DrawNow();
    }

private:
    Ref<Camera> probe;
};

REGISTER_COMPONENT(ProbePositionAdjuster) {
    Field("size", &ProbePositionAdjuster::size);
    Field("range", &ProbePositionAdjuster::range);
}
