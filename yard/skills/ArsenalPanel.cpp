/*
 * Lists what the player can be given and hands over what is picked. A tab sets the shelf, and both
 * tabs and typing rebuild the buttons through Fill, which asks Matches for the names. A click or a
 * submitted search ends in Take, which gives the thing and closes the panel. OnShow pauses the
 * game and blocks the player's actions, and OnHide undoes both, so the two must be changed
 * together.
 */
#include "yard/skills/ArsenalPanel.h"

#include "engine/Templates.h"
#include "engine/data/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "skills/chips/panel/SkillChipPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"

REGISTER_COMPONENT(ArsenalPanel) {
    Field("search", &ArsenalPanel::search);
    Field("tabs", &ArsenalPanel::tabs);
    Field("list", &ArsenalPanel::list);
    Field("entry", &ArsenalPanel::entry);
    Operation("OpenChipPanel", &ArsenalPanel::OpenChipPanel);
}

void ArsenalPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    for (const Ref<SceneObject>& tab : tabs->Children()) {
        tab->Get<Toggle>()->onChanged.Add(this, [this, tab](bool isOn) {
            if (!isOn) return;
            // The order of the tabs must be that of the Shelf enum: the third tab has index 2 and
            // stands for Skills.
            shelf = static_cast<Arsenal::Shelf>(tab->SiblingIndex());
            Fill();
        });
    }
    search->onChanged.Add(this, [this](const std::string&) { Fill(); });
    search->onSubmitted.Add(this, [this](const std::string& typed) {
        std::vector<std::string> names = Matches();
        // Submitting an empty field takes nothing, although the whole shelf is listed then.
        if (!typed.empty() && !names.empty()) Take(names.front());
    });
}

void ArsenalPanel::OnShow() {
    BaseUIForm::OnShow();
    Time::SetPaused(true);
    PlayerInputManager::SetPlayerActionEnabled(false);
    search->SetTextSilently("");
    Fill();
    if (!PlayerInputManager::UseGamepad()) search->Edit();
}

void ArsenalPanel::OnHide() {
    BaseUIForm::OnHide();
    search->EndEditing();
    Time::SetPaused(false);
    PlayerInputManager::SetPlayerActionEnabled(true);
}

void ArsenalPanel::OpenChipPanel() { UIManager::Instance()->ShowUIForm<SkillChipPanel>(); }

// What is typed is looked for on all shelves.
std::vector<std::string> ArsenalPanel::Matches() const {
    if (search->Text().empty()) return Arsenal::Names(shelf);
    std::string wanted = Text::ToLower(search->Text());
    std::vector<std::string> matches;
    // The tabs are counted here, not the enum, so a shelf without a tab isn't searched.
    for (int i = 0; i < tabs->ChildCount(); ++i) {
        for (const std::string& name : Arsenal::Names(static_cast<Arsenal::Shelf>(i))) {
            std::string lower = Text::ToLower(name);
            if (lower.find(wanted) == std::string::npos) continue;
            // An exact match goes to the front, where Enter takes it: typing "dash" would put
            // "Dash" before an "AirDash" found earlier.
            matches.insert(lower == wanted ? matches.begin() : matches.end(), name);
        }
    }
    return matches;
}

void ArsenalPanel::Fill() {
    list->DestroyChildren();
    for (const std::string& name : Matches()) {
        Ref<Button> button = Instantiate<Button>(entry, list);
        button->SetCaptionText(name);
        // The name is captured as a copy, because the list it comes from is gone after the loop.
        button->onClick.Add(this, [this, name] { Take(name); });
    }
}

void ArsenalPanel::Take(const std::string& name) {
    // The name comes from the shelves by way of Matches, so the result is not checked.
    Arsenal::Give(*PlayerUnit::Current(), name);
    HintMessagePanel::Instance()->ShowPopMessage(name);
    Close();
}
