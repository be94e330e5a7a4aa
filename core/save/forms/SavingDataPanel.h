#pragma once

#include "ui/framework/BaseUIForm.h"

// Turns in a corner while the game is saved.
class SavingDataPanel : public BaseUIForm {
public:
    Ref<SceneObject> savingIcon;

    void OnAwake() override;
    void OnUpdate() override;
};
