#pragma once

#include "engine/Component.h"
#include "player/input/PlayerInputManager.h"

class Image;
class Label;

// A row of the controls, beside its button: an action and what performs it.
class ActionMapModifier : public Component {
public:
    ControllerCategory controllerCategory = ControllerCategory::KeyboardMouse;
    std::string actionName;   // of a row that stands in data
    int actionId = -1;
    Input::Pole axisDirection = Input::Pole::Positive;
    Ref<Label> actionNameLabel, keyNameLabel;
    Ref<Image> buttonMapIcon;
    Ref<SceneObject> descLayer, rebindLayer;   // its usual look, and that while it waits for a key
    Ref<SceneObject> unboundLayer;             // stands in for a key
    Event<Ref<ActionMapModifier>> onClick;

    void SetAction(ControllerCategory category, int action, Input::Pole pole);
    void SetRebinding(bool isRebinding);
    void RefreshButtonDescription();
    void ResetButtonDescription();   // nothing is bound
    bool SaysUnbound() const;

    void OnCreate() override;
};
