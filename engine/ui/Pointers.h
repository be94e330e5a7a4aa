#pragma once

#include "engine/input/Input.h"
#include "engine/runtime/Guard.h"
#include "engine/ui/UIHandlers.h"

#include <vector>

// Turns what the mouse and the fingers do into events for the objects below them.
namespace Pointers {

// Reference units that a finger may move before it drags: a thumb rolls a little with each tap.
inline constexpr float ThumbRoll = 26;   // 1.6 mm on a phone

// One frame; `pointers` are those of the input, or a test's.
void Dispatch(const std::vector<Input::Pointer>& pointers, const Vec2& wheel);
// Ends everything that lasts, without clicks.
void Release();
void Reset();

Ref<SceneObject> Under(int id);
// While a developers' window lies over the whole UI, nothing of it is under a pointer.
void SetTaken(bool isTaken);
Ref<SceneObject> At(const Vec2& pixels);   // what a press there would meet

}   // namespace Pointers

namespace UIEvents {

// The object, or the next one above it, with a working handler of that kind.
template <class Handler>
Ref<SceneObject> Receiver(SceneObject* object) {
    for (; object; object = object->Parent()) {
        for (Component* component : object->Components()) {
            if (CastComponent<Handler>(component) && component->IsRunning() && !component->IsDestroyed()) {
                return object;
            }
        }
    }
    return nullptr;
}

// Calls all handlers of the object itself.
template <class Handler, class Call>
void Send(const Ref<SceneObject>& object, const char* what, Call call) {
    if (!object) return;
    std::vector<Component*> snapshot = object->Components();
    for (Component* component : snapshot) {
        Handler* handler = component->IsDestroyed() ? nullptr : CastComponent<Handler>(component);
        if (handler && component->IsRunning()) Guard::Run(component, what, [&] { call(*handler); });
    }
}

}   // namespace UIEvents
