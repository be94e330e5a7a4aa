#pragma once

#include "engine/ui/UIHandlers.h"

// Calls functions on the pointer's and the selection's events of its object:
//
//     InputEventListener::Get(icon)->onClick = [this](Ref<SceneObject>) { Open(); };
class InputEventListener : public Component, public PointerHandler, public SelectionHandler {
public:
    using Callback = std::function<void(Ref<SceneObject> object)>;
    Callback onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;

    // The one on the object, added if there is none.
    static Ref<InputEventListener> Get(Ref<SceneObject> object) {
        return object->GetOrAdd<InputEventListener>();
    }

    void OnPointerClick(const PointerEvent&) override { Call(onClick); }
    void OnPointerDown(const PointerEvent&) override { Call(onDown); }
    void OnPointerEnter(const PointerEvent&) override { Call(onEnter); }
    void OnPointerExit(const PointerEvent&) override { Call(onExit); }
    void OnPointerUp(const PointerEvent&) override { Call(onUp); }
    void OnSelect() override { Call(onSelect); }
    void OnUpdateSelected() override { Call(onUpdateSelect); }

private:
    void Call(const Callback& callback) {
        if (callback) callback(object);
    }
};
