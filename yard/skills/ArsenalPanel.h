#pragma once

#include "ui/framework/BaseUIForm.h"
#include "yard/skills/Arsenal.h"

class InputField;

// The skill yard's menu: a button for all that the player can be given. Typing narrows them down, and Enter
// takes the first. The game stands still meanwhile.
class ArsenalPanel : public BaseUIForm {
public:
    Ref<InputField> search;
    Ref<SceneObject> tabs;   // a toggle for each shelf
    Ref<SceneObject> list, entry;

    void OpenChipPanel();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;

private:
    std::vector<std::string> Matches() const;
    void Fill();
    void Take(const std::string& name);

    Arsenal::Shelf shelf = Arsenal::Shelf::Items;
};
