#pragma once

#include "ui/framework/BaseUIForm.h"

// Makes a dialog of a panel that a menu just switches on: while it is on it has the focus and the selection, what
// stands beside it takes no input, and cancel switches it off.
class ModalPanel : public BaseUIForm {
public:
    void OnCancel() override { object->SetActive(false); }
    void OnEnable() override;
    void OnDisable() override;

private:
    void SetMenuInteractable(bool value);

    Ref<SceneObject> selectedBefore;
};
