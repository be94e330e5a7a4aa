#pragma once

#include "engine/Component.h"

// A hint that looks different for keyboard and mouse and for a gamepad. It chooses when it is shown.
class HintPartBase : public Component {
public:
    Ref<SceneObject> KyeboardMouseHint, GamePad;

    Ref<SceneObject> ShowedTypeNode() const { return shown; }
    void UpdateShowContent();
    void Show();
    void Hide();

    void OnStart() override;

private:
    Ref<SceneObject> shown;
};

// How to walk.
class MovementHint : public HintPartBase {};
