#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class Label;
class RawImage;

// Three times a day the rest room's doll machine grabs a fan for the player.
class FansDollMachineSubPanel : public Component {
public:
    Ref<Button> rollButton;
    Ref<Label> rollCountText;
    Ref<RawImage> machineImage;

    void RefreshCountText();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Draw();
    void FinishDraw();
    void SetDrawing(bool drawing);

    Ref<SceneObject> camera;   // stands before the machine while the panel shows it
};

// The same by itself, for the player who walks up to the machine.
class FansDollMachinePanel : public BaseUIForm {
public:
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
};
