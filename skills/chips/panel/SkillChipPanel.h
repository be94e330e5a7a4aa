#pragma once

#include "skills/chips/panel/SkillChipConfig.h"
#include "ui/framework/BaseUIForm.h"

class Button;
class Label;
class SkillChipButton;
class SkillChipUIItem;

// Where the player installs chips. It shows the three slots, or the chips for one of them. Changes go
// straight into the save; the player has no chip skills while it is open, and the installed ones afterwards.
class SkillChipPanel : public BaseUIForm {
public:
    static inline Ref<SkillChipPanel> instance;

    SkillChipConfig chipConfig;
    Ref<SceneObject> uiItemPrefab;
    Ref<SceneObject> chipButtons, chipSelector;   // the two views
    Ref<SceneObject> activeChips, passiveChips;   // grids with a toggle group
    Ref<Button> confirmButton, cancelButton, completeButton;
    Ref<Label> descLabel;

    void ShowChipSelector(Ref<SkillChipButton> button);
    void HideChipSelector();
    void RefreshUI();
    void RefreshSkillChipStatus();
    void OnConfirmButtonClick();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnCancel() override;

private:
    void MakeItems(const std::vector<SkillChipConfigData>& chips, Ref<SceneObject> grid);
    void Choose(Ref<SkillChipUIItem> item);
    void ShowView(bool isSelector);

    std::vector<Ref<SkillChipUIItem>> items;   // of both grids
    Ref<SkillChipButton> currentSelectedChipButton;
    Ref<SkillChipUIItem> currentSelectedChipItem;
};
