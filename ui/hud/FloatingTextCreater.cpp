#include "ui/hud/FloatingTextCreater.h"

#include "engine/Pool.h"
#include "engine/Random.h"

#include <cmath>

REGISTER_COMPONENT(FloatingTextCreater) { Field("pool", &FloatingTextCreater::floatingTextPool); }

void FloatingTextCreater::OnCreate() { instance = this; }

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
