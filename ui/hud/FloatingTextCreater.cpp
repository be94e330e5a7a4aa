#include "ui/hud/FloatingTextCreater.h"

#include "engine/Pool.h"
#include "engine/Random.h"
#include "engine/graphics/Camera.h"
#include "ui/hud/PlayerFloatingTextContainer.h"

#include <cmath>

REGISTER_COMPONENT(FloatingTextCreater) { Field("pool", &FloatingTextCreater::floatingTextPool); }

void FloatingTextCreater::OnCreate() { instance = this; }

Ref<PlayerFloatingTextContainer> FloatingTextCreater::playerFloatingTextManager() {
    if (!column) column = object->GetBelow<PlayerFloatingTextContainer>();
    return column;
}

Vec2 FloatingTextCreater::ScreenPoint(const Vec3& point) {
    constexpr Vec2 OffScreen{-1000, -1000};
    Ref<Camera> camera = Camera::Main();
    if (!camera) return OffScreen;
    Vec3 seen = camera->ToScreen(point);
    return seen.z > 0 ? Vec2(seen) : OffScreen;   // what lies behind would show mirrored
}

Ref<FloatingText> FloatingTextCreater::Create() {
    if (!instance || !instance->floatingTextPool) return nullptr;
    Ref<FloatingText> text = instance->floatingTextPool->Spawn<FloatingText>("FloatingText", Zero);
    if (!text) return nullptr;
    text->object->MoveToBack();
    Ref<SceneObject> object = text->object;
    text->OnComplete([object] { Pool::Return(object); });
    return text;
}

Ref<FloatingText> FloatingTextCreater::CreateWithRandomDirection(float minAngle, float maxAngle) {
    Ref<FloatingText> text = Create();
    if (!text) return nullptr;
    // The angle counts as radians: the texts scatter to both sides whatever the bounds are.
    text->SetDirection({std::sin(Random::Range(minAngle, maxAngle)), 1});
    text->SetDistanceNoise(static_cast<float>(Random::Range(-10, 10)));
    return text;
}
