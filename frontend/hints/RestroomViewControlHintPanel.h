#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Rect.h"
#include "ui/framework/BaseUIForm.h"

// Says beside the player how to turn the camera, for a few seconds.
class RestroomViewControlHintPanel : public BaseUIForm {
public:
    Ref<Rect> hint;
    Ref<SceneObject> mouseIcon, gamepadIcon, touchIcon;
    Vec2 offset{120, 40};     // from the player on the screen
    float showDuration = 5;   // real seconds

    void OnAwake() override;
    void OnShow() override;

private:
    void PlaceHint();
    void ShowIcon();
    void OnControllerChanged(Input::Controller) { ShowIcon(); }

    Ref<SceneObject> player;
};
