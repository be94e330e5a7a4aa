#pragma once

#include "engine/flowcharts/Dialogs.h"
#include "ui/framework/BaseUIForm.h"

// Shows the choices of flowcharts, from when it is loaded. Cancelling takes the last one.
class StoryChoicePanel : public BaseUIForm, public ChoiceDialog {
public:
    Ref<SceneObject> list, choicePrefab;

    void Show(const std::vector<std::string>& texts, std::function<void(int)> chosen) override;
    void Change(const std::vector<std::string>& texts) override;
    void Hide() override;
    bool IsShown() const override { return isShow; }

    void OnAwake() override;
    void OnCancel() override;
    void OnHide() override;

private:
    void Choose(int index);

    std::function<void(int)> onChosen;
};
