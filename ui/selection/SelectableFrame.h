#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/UIHandlers.h"

class BaseUIForm;

// On a control: with a gamepad, one highlight shared by all glides onto it when it is selected. Its form
// remembers it, so that the selection can return.
class SelectableFrame : public Component, public SelectionHandler {
public:
    Event<Ref<SceneObject>> beforeSelectAction;   // with the control's object, before the frame moves

    // Hides the frame and clears the selection.
    static void Clear();

    void OnCreate() override;
    void OnSelect() override;

private:
    void TakeFrame();
    Ref<BaseUIForm> parentForm;
};
