#include "engine/Log.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

// Writes into the log what a click has met.
class PlayerClickPosition : public Component {
public:
    LayerMask RayLayerMask = Layers::All;

    void OnUpdate() override {
        constexpr float Reach = 100'000;
        if (!Input::WentDown(Input::MouseElement::Left) || !Camera::Main()) return;
        ViewRay ray = Camera::Main()->RayThrough(Input::PointerPosition());
        RayHit hit = Physics::Raycast(ray.origin, ray.direction, Reach, RayLayerMask);
        if (hit.collider) Log::Info(hit.collider->object->Name());
    }
};

REGISTER_COMPONENT(PlayerClickPosition) { Field("layers", &PlayerClickPosition::RayLayerMask); }
