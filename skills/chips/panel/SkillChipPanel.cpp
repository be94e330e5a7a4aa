/*
 * Lets the player put chips into slots and writes the choice to the save. It switches between two
 * views, the slots and the selector: a click on a slot opens the selector, Choose notes the item,
 * and confirming saves it and goes back. The save is the source for both views, so it is written
 * first and they are refreshed from it. The player's chip skills are taken off while the panel is
 * open and added again when it closes, which is when a change takes effect.
 */
#include "skills/chips/panel/SkillChipPanel.h"

#include "core/config/records/SkillChipInfo.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Templates.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "skills/chips/SkillChips.h"
#include "skills/chips/panel/SkillChipButton.h"
#include "skills/chips/panel/SkillChipUIItem.h"
#include "ui/hud/HintMessagePanel.h"

#include <algorithm>

REGISTER_COMPONENT(SkillChipPanel) {
    Field("uiItemPrefab", &SkillChipPanel::uiItemPrefab);
    Field("chipButtons", &SkillChipPanel::chipButtons);
    Field("chipSelector", &SkillChipPanel::chipSelector);
    Field("activeChips", &SkillChipPanel::activeChips);
    Field("passiveChips", &SkillChipPanel::passiveChips);
    Field("confirmButton", &SkillChipPanel::confirmButton);
    Field("cancelButton", &SkillChipPanel::cancelButton);
    Field("completeButton", &SkillChipPanel::completeButton);
    Field("descLabel", &SkillChipPanel::descLabel);
}

static GamePlotData& SavedPlot() {
    // Comes first, so that there is a plot to read even when no game has been loaded.
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    return CurrentPlot();
}

void SkillChipPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    // The slot buttons reach the panel through this when they are clicked.
    instance = this;
    chipConfig = SkillChipConfig::OfAllChips();
    MakeItems(chipConfig.activeSkillChips, activeChips);
    MakeItems(chipConfig.passiveSkillChips, passiveChips);
    confirmButton->onClick.Add(this, &SkillChipPanel::OnConfirmButtonClick);
    cancelButton->onClick.Add(this, &SkillChipPanel::HideChipSelector);
    completeButton->onClick.Add(this, &SkillChipPanel::Close);
}

void SkillChipPanel::MakeItems(const std::vector<SkillChipConfigData>& chips, Ref<SceneObject> grid) {
    for (const SkillChipConfigData& chip : chips) {
        Ref<SkillChipUIItem> item = Instantiate<SkillChipUIItem>(uiItemPrefab, grid);
        item->SetData(chip);
        item->toggle()->SetGroup(grid->Get<ToggleGroup>());
        item->toggle()->onChanged.Add(this, [this, item](bool isOn) {
            // Choosing one item switches another of the group off, and that change must not count
            // as a choice.
            if (isOn) Choose(item);
        });
        items.push_back(item);
    }
}

void SkillChipPanel::OnShow() {
    BaseUIForm::OnShow();
    // Cleared before HideChipSelector, which would otherwise select the slot from the last visit.
    currentSelectedChipButton = nullptr;
    RefreshSkillChipStatus();
    HideChipSelector();
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) player->ClearChipSkills();
}

void SkillChipPanel::OnHide() {
    BaseUIForm::OnHide();
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) player->AddChipSkills();
}

// The same key steps back from the selector to the slots, and from the slots closes the panel.
void SkillChipPanel::OnCancel() { (chipSelector->IsActive() ? cancelButton : completeButton)->Click(); }

// --- What the save says

void SkillChipPanel::RefreshUI() {
    for (const Ref<SkillChipButton>& button : chipButtons->GetAllBelow<SkillChipButton>(Which::All)) {
        // The save is keyed by the button's place among its siblings, so reordering the buttons in
        // the layout moves the chips to other slots.
        const SkillChipType* chip = SavedPlot().skillChipDic.Find(button->object->SiblingIndex());
        // A slot without an entry, or with a chip that is not of its kind, is shown empty.
        button->SetData(chip ? chipConfig.GetSkillChipData(button->skillType, *chip) : nullptr);
    }
}

void SkillChipPanel::RefreshSkillChipStatus() {
    const GamePlotData& plot = SavedPlot();
    for (const Ref<SkillChipUIItem>& item : items) {
        SkillChipConfigData data = item->Data();
        bool isChip = data.skillChipType != SkillChipType::None;
        // None is never locked, or a slot could not be emptied.
        data.isLocked = isChip && std::ranges::count(plot.unlockedSkillChips, data.skillChipType) == 0;
        data.isUsing = false;
        // Looks at all slots, not just the one being changed, as OnConfirmButtonClick has to know
        // of a chip used elsewhere.
        for (const auto& [slot, chip] : plot.skillChipDic)
            data.isUsing |= isChip && chip == data.skillChipType;
        item->SetData(data);
    }
}

// --- Changing a slot

void SkillChipPanel::ShowView(bool isSelector) {
    chipSelector->SetActive(isSelector);
    chipButtons->SetActive(!isSelector);
    completeButton->object->SetActive(!isSelector);
}

void SkillChipPanel::ShowChipSelector(Ref<SkillChipButton> button) {
    currentSelectedChipButton = button;
    ShowView(true);
    // Comes before the search below, because None heads both lists and an empty slot should find
    // the one in its own grid.
    activeChips->SetActive(button->skillType == SkillType::Active);
    passiveChips->SetActive(button->skillType == SkillType::Passive);
    for (const Ref<SkillChipUIItem>& item : chipSelector->GetAllBelow<SkillChipUIItem>()) {
        if (item->Data().skillChipType != button->Chip()) continue;
        item->toggle()->SetOn(true);
        Choose(item);   // it may have been on already
        UI::Select(item->object);
    }
}

void SkillChipPanel::HideChipSelector() {
    ShowView(false);
    RefreshUI();
    if (currentSelectedChipButton) UI::Select(currentSelectedChipButton->object);
}

void SkillChipPanel::Choose(Ref<SkillChipUIItem> item) {
    currentSelectedChipItem = item;
    // A locked chip can still be picked to read about it, but not confirmed.
    confirmButton->SetInteractable(!item->Data().isLocked);
    descLabel->SetText(SkillChips::GetDescription(item->Data().skillChipType));
}

void SkillChipPanel::OnConfirmButtonClick() {
    const SkillChipButton& slot = *currentSelectedChipButton;
    const SkillChipConfigData& chosen = currentSelectedChipItem->Data();
    // A passive chip may sit in one slot only. Confirming the one already in this slot is allowed,
    // and None passes because it never counts as in use. After a refusal the selector stays open
    // for another choice.
    if (slot.skillType == SkillType::Passive && chosen.isUsing && chosen.skillChipType != slot.Chip()) {
        HintMessagePanel::Instance()->ShowPopMessage("当前芯片已经安装,无法重复安装");
        return;
    }
    // Choosing None stores None here and does not erase the entry; RefreshUI shows both as empty.
    SavedPlot().skillChipDic[slot.object->SiblingIndex()] = chosen.skillChipType;
    RefreshSkillChipStatus();
    HideChipSelector();
}
