#include "swordcasting/workshop/freestyle/SwordFreeStyleFunctionalitySelector.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/Sword.h"
#include "swordcasting/workshop/SwordCastingManager.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"

REGISTER_COMPONENT(SwordFreeStyleFunctionalitySelector) {
    using Self = SwordFreeStyleFunctionalitySelector;
    Field("name", &Self::m_SwordNameText);
    Field("downloaded", &Self::m_FromSteamWorkshopIcon);
    Field("edit", &Self::m_EditButton);
    Field("create", &Self::m_CreateButton);
    Field("load", &Self::m_LoadButton);
    Field("createPanel", &Self::m_CreateNewFreestyleSwordPanel);
    Field("previewPanel", &Self::m_FreestyleSwordsPreviewPanel);
}

void SwordFreeStyleFunctionalitySelector::OnCreate() {
    m_EditButton->onClick.Add([] { SwordCastingManager::Instance()->StartFreeStyleEdit(); });
    m_CreateButton->onClick.Add(this, [this] { m_CreateNewFreestyleSwordPanel->SetActive(true); });
    m_LoadButton->onClick.Add(this, [this] { m_FreestyleSwordsPreviewPanel->SetActive(true); });
    Sword::OnCurrentFreestyleNameChanged.Add(this, &SwordFreeStyleFunctionalitySelector::UpdateSwordName);
}

void SwordFreeStyleFunctionalitySelector::OnEnable() {
    UpdateSwordName(CubeGridManager::Instance()->sword->CurrentFreestyleName());
}

void SwordFreeStyleFunctionalitySelector::UpdateSwordName(const std::string& name) {
    const SwordData* data = CubeGridManager::Instance()->sword->freestyleDataDict.Find(name);
    bool isDownloaded = data && data->isDownloadedFromSteamWorkshop;
    m_SwordNameText->SetForeignText(name);
    m_SwordNameText->wrap = true;   // there is room for more than one line
    m_FromSteamWorkshopIcon->SetActive(isDownloaded);
    m_EditButton->SetInteractable(!isDownloaded);
}

void SwordFreeStyleFunctionalitySelector::ReFocus() {
    (m_EditButton->interactable ? m_EditButton : m_CreateButton)->Select();
}
