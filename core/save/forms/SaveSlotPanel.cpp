#include "core/save/forms/SaveSlotPanel.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/forms/SaveSlot.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(SaveSlotPanel) {
    Field("backButton", &SaveSlotPanel::backButton);
    Field("titleLabel", &SaveSlotPanel::titleLabel);
    Field("hintLabel", &SaveSlotPanel::hintLabel);
}

void SaveSlotPanel::OnAwake() {
    BaseUIForm::OnAwake();
    uiType.UIForms_Type = UIFormType::PopUp;
    backButton->onClick.Add(this, &SaveSlotPanel::Close);
    saveSlots = object->GetAllBelow<SaveSlot>(Which::All);
    // The slot that was played last is chosen first.
    const GameStatisticsData* latest = nullptr;
    for (const Ref<SaveSlot>& slot : saveSlots) {
        slot->LoadInfo();
        const GameSaveData* data = slot->gameSaveData();
        if (!firstSelectObject) firstSelectObject = slot->object;
        if (!data || (latest && data->GameStatData.lastSaveDateTime < latest->lastSaveDateTime)) continue;
        firstSelectObject = slot->object;
        latest = &data->GameStatData;
    }
}

void SaveSlotPanel::OnShow() {
    titleLabel->SetKey(isNewGame ? "SaveSlotPanel.Title.New" : "SaveSlotPanel.Title.Continue");
    hintLabel->SetKey(isNewGame ? "SaveSlotPanel.Hint.New" : "SaveSlotPanel.Hint.Continue");
    BaseUIForm::OnShow();
    // So that a new game in the slot that was played before begins anew.
    GameSaveDataManager::ResetCurrentSaveIndex();
}
