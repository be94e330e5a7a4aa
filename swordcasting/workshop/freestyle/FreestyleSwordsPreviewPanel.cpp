#include "swordcasting/workshop/freestyle/FreestyleSwordsPreviewPanel.h"

#include "core/config/L10NManager.h"
#include "engine/Templates.h"
#include "engine/data/Format.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "frontend/ConfirmPanel.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/Sword.h"
#include "swordcasting/workshop/freestyle/FreestyleSwords.h"
#include "swordcasting/workshop/freestyle/SwordDataItem.h"

REGISTER_COMPONENT(FreestyleSwordsPreviewPanel) {
    using Self = FreestyleSwordsPreviewPanel;
    Field("item", &Self::m_SwordDataItemPrefab);
    Field("container", &Self::m_SwordDataItemContainer);
    Field("close", &Self::closeButton);
    Field("popWindow", &Self::m_PopWindow);
    Field("popWindowRect", &Self::m_PopWindowTransform);
    Field("popWindowBackground", &Self::m_PopWindowBackgroundButton);
    Field("load", &Self::m_LoadButton);
    Field("rename", &Self::m_RenameButton);
    Field("delete", &Self::m_DeleteButton);
    Field("renamePanel", &Self::m_RenamePanel);
    Field("input", &Self::m_InputField);
    Field("renameConfirm", &Self::m_RenameConfirmButton);
    Field("renameCancel", &Self::m_RenameCancelButton);
}

void FreestyleSwordsPreviewPanel::OnAwake() {
    using Self = FreestyleSwordsPreviewPanel;
    closeButton->onClick.Add(this, [this] { Hide(); });
    m_PopWindowBackgroundButton->onClick.Add(this, [this] { m_PopWindow->SetActive(false); });
    m_LoadButton->onClick.Add(this, &Self::Load);
    m_RenameButton->onClick.Add(this, &Self::AskForName);
    m_DeleteButton->onClick.Add(this, &Self::AskToDelete);
    m_RenameConfirmButton->onClick.Add(this, &Self::Rename);
    m_InputField->onSubmitted.Add(this, [this](const std::string&) { Rename(); });
    m_RenameCancelButton->onClick.Add(this, [this] { m_RenamePanel->SetActive(false); });
    Input::ControllerChanged.Add(this, [this](Input::Controller) { RefreshRenameButton(); });
}

void FreestyleSwordsPreviewPanel::OnEnable() {
    WorkshopDialog::OnEnable();
    LoadSwordData();
}

void FreestyleSwordsPreviewPanel::LoadSwordData() {
    m_SwordDataItemContainer->DestroyChildren();
    for (const auto& [name, data] : WorkshopSword().freestyleDataDict) {
        Ref<SwordDataItem> item = Instantiate<SwordDataItem>(m_SwordDataItemPrefab, m_SwordDataItemContainer);
        item->SetData(data);
        item->Get<Button>()->onClick.Add(this, [this, item] { Choose(item); });
        bool isCurrent = name == WorkshopSword().CurrentFreestyleName();
        item->ShowSelectedIcon(isCurrent);
        if (!isCurrent) continue;
        lastSelectObject = item->object;
        item->Get<Button>()->Select();
    }
}

void FreestyleSwordsPreviewPanel::Choose(Ref<SwordDataItem> item) {
    Sword& sword = WorkshopSword();
    chosenName = item->SwordName();
    bool isCurrent = chosenName == sword.CurrentFreestyleName();
    m_LoadButton->SetInteractable(!isCurrent);
    m_DeleteButton->SetInteractable(!isCurrent &&
                                    !sword.freestyleDataDict[chosenName].isDownloadedFromSteamWorkshop);
    RefreshRenameButton();
    m_PopWindow->SetActive(true);
    PlacePopWindow(*item->Get<Rect>());
    (isCurrent ? m_RenameButton : m_LoadButton)->Select();
}

// A pad can't write.
void FreestyleSwordsPreviewPanel::RefreshRenameButton() {
    m_RenameButton->SetInteractable(!PlayerInputManager::UseGamepad());
}

void FreestyleSwordsPreviewPanel::PlacePopWindow(const Rect& beside) {
    const Rect& page = *m_PopWindow->Get<Rect>();
    Vec2 room = (page.Size() - m_PopWindowTransform->Size()) / 2.0f;
    m_PopWindowTransform->SetAnchoredPosition(glm::clamp(beside.BoxIn(page).At({1, 0.5f}), -room, room));
}

void FreestyleSwordsPreviewPanel::Load() {
    m_PopWindow->SetActive(false);
    FreestyleSwords::Load(WorkshopSword(), chosenName);
    Hide();
}

void FreestyleSwordsPreviewPanel::AskForName() {
    m_PopWindow->SetActive(false);
    m_RenamePanel->SetActive(true);
    m_InputField->SetText(chosenName);
    m_InputField->Edit();
}

void FreestyleSwordsPreviewPanel::Rename() {
    m_RenamePanel->SetActive(false);
    FreestyleSwords::RenameFreeStyleSword(WorkshopSword(), chosenName, m_InputField->Text());
    LoadSwordData();
}

void FreestyleSwordsPreviewPanel::AskToDelete() {
    m_PopWindow->SetActive(false);
    auto erase = [self = Ref(this), name = chosenName] {
        FreestyleSwords::DeleteFreeStyleSword(WorkshopSword(), name);
        self->LoadSwordData();
    };
    std::string question =
        L10NManager::GetCurrentL10NContentByKey("SwordCasting.UI.FreeStyle.Delete.Confirm");
    ConfirmPanel::Ask({.title = "SwordCasting.UI.FreeStyle.Delete", .onConfirm = erase, .mustBeRead = true})
        ->SetContent(Format(question, chosenName));
}
