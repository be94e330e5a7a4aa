#include "arena/commentary/forms/CommentatorSelectPanel.h"

#include "arena/commentary/forms/CommentatorItem.h"
#include "arena/commentary/forms/CommentatorUnlockPanel.h"
#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/Lists.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/input/Input.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"
#include "ui/selection/ScrollRectElementLocator.h"

REGISTER_COMPONENT(CommentatorSelectPanel) {
    Field("content", &CommentatorSelectPanel::m_ItemContent);
    Field("randomItem", &CommentatorSelectPanel::m_RandomItem);
    Field("unlockItem", &CommentatorSelectPanel::m_UnlockItem);
    Field("defaultTemplate", &CommentatorSelectPanel::m_DefaultInfoPrefab);
    Field("itemTemplate", &CommentatorSelectPanel::m_InfoPrefab);
    Field("confirmButton", &CommentatorSelectPanel::confirmButton);
    Field("cancelButton", &CommentatorSelectPanel::cancelButton);
    Field("list", &CommentatorSelectPanel::m_ElementLocator);
}

// A temporary save where the form is tried out without a game.
static GamePlotData& SavedCommentators() {
    GameSaveDataManager::Instance().AutoGenerateTempSaveData();
    return CurrentPlot();
}

// --- The list

void CommentatorSelectPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    ListenTo(m_RandomItem);
    ListenTo(m_UnlockItem);
    for (int id : CommentatorManager::GetAllCommentatorsId()) AddItem(id);
    m_UnlockItem->object->MoveToBack();

    confirmButton->onClick.Add(this, &CommentatorSelectPanel::OnSubmit);
    cancelButton->onClick.Add(this, &CommentatorSelectPanel::OnCancel);
    CommentatorManager::UnlockCommentatorSuccessfullyEvent.Add(this, &CommentatorSelectPanel::RefreshUI);
    Input::ControllerChanged.Add(this, [this](Input::Controller) {
        if (HasFocus() && PlayerInputManager::UsesSelection()) ReSelectItem();
    });
}

void CommentatorSelectPanel::AddItem(int id) {
    const CommentatorInfo& info = CommentatorManager::GetCommentatorInfoById(id);
    if (info.isDefault && m_DefaultItem) return;
    auto item =
        Instantiate<CommentatorItem>(info.isDefault ? m_DefaultInfoPrefab : m_InfoPrefab, m_ItemContent);
    item->SetInfo(info);
    if (info.isDefault) m_DefaultItem = item->Get<DefaultCommentatorItem>();
    m_CommentatorItemList.push_back(item);
    ListenTo(item);
}

void CommentatorSelectPanel::ListenTo(Ref<CommentatorItem> item) {
    item->GetToggle()->SetGroup(m_ItemContent->Get<ToggleGroup>());
    item->GetToggle()->onChanged.Add(this, [this, item](bool isOn) {
        if (isOn) OnChosen(item);
    });
}

void CommentatorSelectPanel::OnChosen(Ref<CommentatorItem> item) {
    constexpr float Room = 280;
    m_CurrentSelectedItem = item;
    m_ElementLocator->LocateElement(item->object, false, Room);
    if (item != m_UnlockItem || PlayerInputManager::UsesSelection()) return;
    UIManager::Instance()->ShowUIForm<CommentatorUnlockPanel>();
    // Back to the one in use, so that the next tap is a choice again. Later: the entries are still changing.
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (!self) return;
        self->m_CurrentSelectedItem = nullptr;
        self->RefreshUI();
    });
}

void CommentatorSelectPanel::RefreshUI() {
    const GamePlotData& saved = SavedCommentators();
    m_DefaultItem->SetConfig(saved.commentatorSubId);
    Ref<CommentatorItem> inUse = m_RandomItem;
    for (const Ref<CommentatorItem>& item : m_CommentatorItemList) {
        bool isInUse = item->Info()->id == saved.commentatorId;
        item->object->SetActive(Contains(saved.unlockedCommentatorIDList, item->Info()->id));
        item->currentCommentatingFlag->SetActive(isInUse);
        if (isInUse) inUse = item;
    }
    m_RandomItem->currentCommentatingFlag->SetActive(inUse == m_RandomItem);
    if (!m_CurrentSelectedItem) m_CurrentSelectedItem = inUse;
    ReSelectItem();
}

void CommentatorSelectPanel::ReSelectItem() {
    if (!m_CurrentSelectedItem) return;
    Ref<Toggle> toggle = m_CurrentSelectedItem->GetToggle();
    toggle->SetOn(true);
    firstSelectObject = lastSelectObject = toggle->object;
    if (toggle->IsInteractable()) toggle->Select();   // not from under the code pad
}

// --- Coming and going

void CommentatorSelectPanel::OnShow() {
    BaseUIForm::OnShow();
    RefreshUI();
    Service<Analytics>().Send("OpenSelectCommentator");
}

void CommentatorSelectPanel::OnHide() {
    BaseUIForm::OnHide();
    m_CurrentSelectedItem = nullptr;
}

void CommentatorSelectPanel::OnSubmit() {
    if (!m_CurrentSelectedItem) return;
    if (m_CurrentSelectedItem == m_UnlockItem) {
        UIManager::Instance()->ShowUIForm<CommentatorUnlockPanel>();
        return;
    }
    GamePlotData& saved = SavedCommentators();
    const CommentatorInfo* chosen = m_CurrentSelectedItem->Info();
    saved.commentatorId = chosen ? chosen->id : CommentatorManager::RANDOM_ID;
    saved.commentatorSubId = m_DefaultItem->Info()->id;
    CommentatorManager::SetCurrentCommentator(saved.commentatorId);
    RefreshUI();
}

// The language that was switched to is kept all the same.
void CommentatorSelectPanel::OnCancel() {
    GamePlotData& saved = SavedCommentators();
    saved.commentatorSubId = m_DefaultItem->Info()->id;
    if (CommentatorManager::CheckIsDefaultGroupCommentator(saved.commentatorId))
        saved.commentatorId = saved.commentatorSubId;
    CommentatorManager::SetCurrentCommentator(saved.commentatorId);
    Close();
}
