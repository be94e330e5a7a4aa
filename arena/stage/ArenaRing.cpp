#include "arena/stage/ArenaRing.h"

#include "engine/Templates.h"

REGISTER_COMPONENT(ArenaRing) {
    Order(-45);   // before anybody counts them
    Field("part", &ArenaRing::part);
    Field("count", &ArenaRing::count);
    Field("radius", &ArenaRing::radius);
    Field("first", &ArenaRing::first);
}

void ArenaRing::OnCreate() {
    for (int i = 0; i < count; ++i) {
        float yaw = first + 360 * static_cast<float>(i) / static_cast<float>(count);
        Ref<SceneObject> made =
            part ? Instantiate(part, object) : SceneObject::New(std::to_string(i), object);
        made->SetLocalPose(FromEuler({0, yaw, 0}) * Forward * radius, FromEuler({0, yaw + 180, 0}),
                           made->LocalScale());
    }
}
