/*
 * Rolls a wheel by the distance moved since the last update, and nods on request.
 */
#include "yard/YardWalker.h"

#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"

REGISTER_COMPONENT(YardWalker) { Operation("Nod", &YardWalker::Nod); }

void YardWalker::Nod() {
    Ref<SceneObject> head = object->FindBelow("Head");
    Tween::RotateLocalTo(head, {30, 0, 0}, 0.2f).Loops(4, Loop::ToAndFro);
}

void YardWalker::OnUpdate() {
    constexpr float WheelRadius = 0.35f;
    // Distance over radius is the angle in radians: 0.35 gives 1, about 57 degrees.
    float way = Distance(Position(), last);
    last = Position();
    object->FindBelow("Wheel")->Rotate({way / WheelRadius * RadToDeg, 0, 0});
}
