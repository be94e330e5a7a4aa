#include "swordcasting/workshop/SwordCastingManager.h"

#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/RawImage.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/archive/DataSystem.h"
#include "player/input/PlayerInputManager.h"
#include "social/AppPage.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/Sword.h"
#include "swordcasting/entities/SwordPart.h"
#include "swordcasting/sword/SwordFiles.h"
#include "swordcasting/ui/SwordItemViewer.h"
#include "swordcasting/ui/SwordPartSelector.h"
#include "swordcasting/workshop/SwordCastingCameraController.h"
#include "swordcasting/workshop/freestyle/FreestyleBrush.h"
#include "swordcasting/workshop/grids/CubeGridCreator.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"
#include "swordcasting/workshop/grids/HintCubeController.h"
#include "ui/selection/SelectableFrame.h"

#include <algorithm>

REGISTER_COMPONENT(SwordCastingManager) {
    using Self = SwordCastingManager;
    Operation("BackToRestRoom", &SwordCastingManager::BackToRestRoom);
    Field("selector", &Self::swordPartSelector);
    Field("viewer", &Self::swordItemViewer);
    Field("brush", &Self::brush);
    Field("confirm", &Self::confirmButton);
    Field("combine", &Self::m_CombineButton);
    Field("save", &Self::m_FreestyleSaveButton);
    Field("cancel", &Self::m_CancelButton);
    Field("modes", &Self::m_SwitchSwordCastingModeTogglePanel);
    Field("partMode", &Self::m_SwitchSwordPartToggle);
    Field("blockMode", &Self::m_SwitchSwordBlockToggle);
    Field("zoomHint", &Self::m_ZoomHint);
    Field("preview", &Self::previewImage);
    Field("properties", &Self::swordPropertyPanel);
    Field("guideIcon", &Self::m_GuideIcon);
}

CubeGridManager& SwordCastingManager::Grids() { return *CubeGridManager::Instance(); }
Sword& SwordCastingManager::WorkshopSword() { return *Grids().sword; }
SwordCastingCameraController& SwordCastingManager::View() {
    return *SwordCastingCameraController::Instance();
}

SwordCastingMode SwordCastingManager::swordCastingMode() {
    return CurrentPlot().isFreestyleSword ? SwordCastingMode::SwordBlock : SwordCastingMode::SwordPart;
}

bool SwordCastingManager::CanUseFreestyleMode() {
    return BackpackData::Instance().HasItem(BackpackData::SWORD_CASTING_PERMISSION_VOUCHER_ID);
}

void SwordCastingManager::LockApp(bool isLocked) {
    KorvaleSystem::SetCanHide(!isLocked);
    KorvaleSystem::SetSwitchable(!isLocked);
}

// --- Coming and going

void SwordCastingManager::OnCreate() {
    using Self = SwordCastingManager;
    MonoSingleton::OnCreate();
    confirmButton->onClick.Add(this, &Self::Confirm);
    m_CancelButton->onClick.Add(this, &Self::Cancel);
    m_CombineButton->onClick.Add(this, [this] { StartRoutine(Combine()); });
    m_FreestyleSaveButton->onClick.Add(this, [this] { StartRoutine(SaveFreestyle()); });
    m_SwitchSwordPartToggle->onChanged.Add(this, &Self::SwitchCastingMode);
    swordPartSelector->OnSelectedPartChanged.Add(this, &Self::OnSelectedPartChanged);
    swordItemViewer->OnSelectedItemChanged.Add(this, &Self::OnItemPicked);
    swordItemViewer->OnBlockClicked.Add(this, [this] { brush->TakeInHand(); });
    swordItemViewer->OnUpgraded.Add(this, [this] {
        WorkshopSword().RefreshProperty();
        Grids().ReactiveUpgradeEffect(*currentSelectedGridCreator);
    });
    previewImage->camera = View().previewCamera;
}

void SwordCastingManager::OnEnable() {
    SelectableFrame::Clear();
    HintCubeController::Instance()->Hide();
    (CurrentPlot().isFreestyleSword ? m_SwitchSwordBlockToggle : m_SwitchSwordPartToggle)
        ->SetOnSilently(true);
    WorkshopSword().LoadData(false);
    ShowIdle();
    StartRoutine(KeepPictures());
}

void SwordCastingManager::OnStart() {
    constexpr int ArchiveEntry = 11;
    if (AppPage::ShowFirstVisitHint(CurrentPlot().firstTimeOpenSwordCastingSystem, m_GuideIcon,
                                    "GuideSystem.FirstOpenSwordCastingSystem.Hint")) {
        DataSystem::UnlockData(ArchiveEntry, true);
    }
}

// The app is locked during an edit, so only the end of the scene or a rescue comes here with one.
void SwordCastingManager::OnDisable() {
    if (!m_StartCasting || object->IsDestroyed()) return;
    swordItemViewer->ResetToLastUsingPart();
    ShowIdle();
}

void SwordCastingManager::ShowIdle() {
    if (std::exchange(m_StartCasting, false)) {
        LockApp(false);
        KorvaleSystem::ShowButtonBar(true);
    }
    bool isFreestyle = swordCastingMode() == SwordCastingMode::SwordBlock;
    currentSelectedGridCreator = nullptr;
    brush->object->SetActive(false);
    swordItemViewer->Hide(false);
    swordPartSelector->Show(swordCastingMode());
    ShowButtons({});
    ShowPreview(false);
    swordPropertyPanel->object->SetActive(!isFreestyle);
    m_SwitchSwordCastingModeTogglePanel->SetActive(isFreestyle || CanUseFreestyleMode());
    m_ZoomHint->SetActive(true);
    View().SetCurrentCameraToFreestyleOrObserve(false);
    View().UseTouchGesture(true);
}

void SwordCastingManager::SwitchCastingMode(bool swordPartMode) {
    CurrentPlot().isFreestyleSword = !swordPartMode;
    WorkshopSword().LoadData(false);
    Sword::ReloadPlayerSword(false);
    OnSwordCastingModeChanged(swordCastingMode());
    ShowIdle();
}

void SwordCastingManager::BackToRestRoom() { SceneSwitchManager::LoadScene(SceneType::RestScene); }

// A freestyle sword gets its picture once it lies still in the workshop.
Routine SwordCastingManager::KeepPictures() {
    while (true) {
        std::string name = WorkshopSword().CurrentFreestyleName();
        co_await RealSeconds(SwordCastingCameraController::GlideSeconds);
        bool isShown = WorkshopSword().IsFreestyle() && !m_StartCasting &&
                       name == WorkshopSword().CurrentFreestyleName();
        if (!isShown || std::exchange(picturedName, name) == name) continue;
        if (!Files::Exists(SwordFiles::GetFreestyleSwordIconFullName(name)))
            View().SaveScreenCaptureAsSwordPreviewImage(name);
    }
}

// --- Controls

void SwordCastingManager::ShowButtons(std::initializer_list<Ref<Button>> shown) {
    for (const Ref<Button>& button :
         {confirmButton, m_CombineButton, m_FreestyleSaveButton, m_CancelButton}) {
        button->object->SetActive(std::ranges::find(shown, button) != shown.end());
    }
}

void SwordCastingManager::ShowPreview(bool isShown) {
    previewImage->object->SetActive(isShown);
    View().previewCamera->SetEnabled(isShown);
}

void SwordCastingManager::OnUpdate() {
    if (KorvaleSystem::HasInput()) ReadButtons();
    if (!KorvaleSystem::HasInput()) return;   // also when a button has just opened a dialog
    // A pad always has something in hand, whatever has come and gone since it was last used.
    Ref<SceneObject> selected = UI::Selected();
    bool hasSelection = selected && selected->IsActiveInHierarchy() && selected->IsBelow(object);
    if (hasSelection || !(PlayerInputManager::UseGamepad() || Input::WentDown(InputConsts::UIVertical) ||
                          Input::WentDown(InputConsts::UIVertical, Input::Pole::Negative))) {
        return;
    }
    if (swordItemViewer->IsShow()) {
        swordItemViewer->RefreshGamepadStatus();
    } else {
        swordPartSelector->RefreshGamepadStatus();
    }
}

void SwordCastingManager::ReadButtons() {
    using namespace InputConsts;
    // One press does one thing, though that may show the button that it stands for next.
    std::pair<int, Ref<Button>> meanings[] = {{UISubmit, confirmButton},
                                              {UISubmit, m_FreestyleSaveButton},
                                              {ButtonX, m_CombineButton},
                                              {UICancel, m_CombineButton},
                                              {UICancel, m_CancelButton}};
    for (auto& [action, button] : meanings) {
        if (Input::WentDown(action) && button->object->IsActive()) return button->Click();
    }
    if (!m_SwitchSwordCastingModeTogglePanel->IsActive()) return;
    if (Input::WentDown(ButtonX)) m_SwitchSwordPartToggle->SetOn(true);
    if (Input::WentDown(ButtonY)) m_SwitchSwordBlockToggle->SetOn(true);
}

void SwordCastingManager::OnItemPicked(int itemId) {
    if (KindOfItem(itemId) == ItemType::SwordBlock) {
        brush->currentBlockId = itemId;
    } else {
        TryPart(itemId);
    }
}

void SwordCastingManager::Cancel() {
    if (swordCastingMode() == SwordCastingMode::SwordBlock) return AskToDiscard();
    swordItemViewer->ResetToLastUsingPart();
    Confirm();
}

// --- Apart and together

Routine SwordCastingManager::OpenEdit() {
    m_StartCasting = true;
    LockApp(true);
    SelectableFrame::Clear();
    m_SwitchSwordCastingModeTogglePanel->SetActive(false);
    swordPartSelector->SetSwitchable(false);
    co_await Grids().Split(swordCastingMode());
    Grids().SetSplit(true);
    swordPartSelector->SetSwitchable(true);
    m_ZoomHint->SetActive(false);
}

// What lies in the grids is the sword's data from now on, with the parts where they will meet. Nobody has to watch them
// come together to keep his work.
void SwordCastingManager::TakeFromGrids() {
    SwordData& sword = WorkshopSword().DataInUse();
    Grids().RefreshData(sword);
    SwordLayout::Combine(sword, swordCastingMode());
}

Routine SwordCastingManager::PutTogether() {
    SelectableFrame::Clear();
    ShowButtons({});
    swordPartSelector->SetSwitchable(false);
    Grids().SetAllGridCreatorShow(false, true);
    View().ClearFocus();
    co_await RealSeconds(SwordCastingCameraController::GlideSeconds);
    co_await Grids().Combine(SwordLayout::CombinedPositions(WorkshopSword().DataInUse(), swordCastingMode()));
    Grids().SetSplit(false);
}

// --- Whole parts

void SwordCastingManager::OnSelectedPartChanged(std::optional<SwordPartType> type) {
    if (!type) {
        if (currentSelectedGridCreator) Confirm();
    } else if (m_StartCasting) {
        SelectGrid(*type);
    } else {
        StartRoutine(OpenPartEdit(*type));
    }
}

Routine SwordCastingManager::OpenPartEdit(SwordPartType type) {
    ShowPreview(true);
    co_await OpenEdit();
    SelectGrid(type);
}

void SwordCastingManager::SelectGrid(SwordPartType type) {
    currentSelectedGridCreator = Grids().GridOf(type);
    swordItemViewer->ShowParts(type, WorkshopSword().swordPartItemIdDict[type]);
    View().FocusCubeGridCreator(currentSelectedGridCreator);
    ShowButtons({confirmButton, m_CancelButton});
    m_ZoomHint->SetActive(false);
}

void SwordCastingManager::TryPart(int partId) {
    SwordPartType type = TypeOfPart(partId);
    if (!currentSelectedGridCreator || currentSelectedGridCreator->partType != type) return;
    currentSelectedGridCreator->Fill(SwordPart::Find(partId)->configInfo.SwordPartInfo().blockInfos);
    currentSelectedGridCreator->SetAllGridShow(false, true);
    Sword& sword = WorkshopSword();
    sword.swordPartItemIdDict[type] = sword.data[type].swordPartItemId = partId;
    sword.RefreshTempProperty();
    View().FocusCubeGridCreator(currentSelectedGridCreator);
}

void SwordCastingManager::Confirm() {
    currentSelectedGridCreator = nullptr;
    WorkshopSword().RefreshProperty();
    swordPartSelector->ChooseNone();
    swordItemViewer->Hide(true);
    View().ClearFocus();
    ShowButtons({m_CombineButton});
    m_ZoomHint->SetActive(true);
}

Routine SwordCastingManager::Combine() {
    swordPartSelector->ChooseNone();
    TakeFromGrids();
    Sword::tempSwordDataJson = WorkshopSword().data.ToJson();
    Sword::ReloadPlayerSword(false);
    co_await PutTogether();
    ShowIdle();
}

// --- Freestyle

void SwordCastingManager::StartFreeStyleEdit() {
    if (!m_StartCasting) StartRoutine(OpenFreestyleEdit());
}

Routine SwordCastingManager::OpenFreestyleEdit() {
    swordPartSelector->object->SetActive(false);
    View().ResetCamera();
    View().SetCurrentCameraToFreestyleOrObserve(true);
    co_await OpenEdit();
    KorvaleSystem::ShowButtonBar(false);
    Grids().SetAllGridCreatorShow(true, false);
    swordItemViewer->ShowBlocks();
    brush->object->SetActive(true);
    ShowButtons({m_FreestyleSaveButton, m_CancelButton});
}

Routine SwordCastingManager::SaveFreestyle() {
    brush->object->SetActive(false);
    swordItemViewer->Hide(false);
    View().SetCurrentCameraToFreestyleOrObserve(false);
    TakeFromGrids();
    const bool isSaved = WorkshopSword().SaveCurrentFreestyleSwordData();
    if (isSaved) {
        // Should the game end before the next picture is taken, KeepPictures takes it.
        Files::Delete(SwordFiles::GetFreestyleSwordIconFullName(WorkshopSword().CurrentFreestyleName()));
        Sword::ReloadPlayerSword(true);
    }
    co_await PutTogether();
    if (isSaved) View().SaveScreenCaptureAsSwordPreviewImage(WorkshopSword().CurrentFreestyleName());
    ShowIdle();
}

void SwordCastingManager::AskToDiscard() {
    auto discard = [self = Ref(this)] {
        WorkshopSword().LoadData(true);
        self->ShowIdle();
    };
    std::string question =
        L10NManager::GetCurrentL10NContentByKey("SwordCasting.UI.FreeStyle.Unsave.Confirm.Content");
    ConfirmPanel::Ask(
        {.title = "SwordCasting.UI.FreeStyle.Unsave.Confirm.Title", .onConfirm = discard, .mustBeRead = true})
        ->SetContent(Format(question, WorkshopSword().CurrentFreestyleName()));
}
