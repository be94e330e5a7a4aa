#pragma once

#include "ui/framework/BaseUIForm.h"

// Holds the arrows at the edge of the screen that point at things out of sight.
class DirectionHintPanel : public BaseUIForm {
public:
    static Ref<DirectionHintPanel> Instance();   // shown on first use

    Ref<SceneObject> AddUiObject(Ref<SceneObject> original);
    void RemoveUiObject(Ref<SceneObject> indicator);

    void OnAwake() override { uiType.UIForms_Type = UIFormType::Normal; }

private:
    std::vector<Ref<SceneObject>> uiObjectsList;
};
