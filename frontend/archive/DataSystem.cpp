/*
 * Builds the archive page and moves it between its tabs and the entries of one type. OnCreate
 * makes a row for each entry and a tab for each type found; later steps only switch these on and
 * off. Turning a tab on leads to SelectType, which shows the unlocked rows and turns on the first,
 * and that in turn leads to SelectEntry, which fills in the text. SetShowItems keeps the page and
 * the surrounding app in step, so each change of level goes through it.
 */
#include "frontend/archive/DataSystem.h"

#include "core/config/AudioEventDefine.h"
#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/services/Adverts.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/text/Label.h"
#include "frontend/archive/DataItems.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/newable/NewableGroup.h"
#include "ui/newable/NewableItem.h"
#include "ui/selection/ScrollRectElementLocator.h"

#include <algorithm>

REGISTER_COMPONENT(DataSystem) {
    Field("types", &DataSystem::typeItemContainer);
    Field("entries", &DataSystem::dataItemContainer);
    Field("tab", &DataSystem::dataTypeItemPrefab);
    Field("row", &DataSystem::dataItemPrefab);
    Field("title", &DataSystem::titleLabel);
    Field("text", &DataSystem::contentLabel);
    Field("list", &DataSystem::elementLocator);
    Field("back", &DataSystem::backButton);
    Field("none", &DataSystem::noneItemObject);
}

const std::vector<MatchData>& DataSystem::Datas() {
    static std::vector<MatchData> datas;
    static const ResetAtStop reset{datas};
    // The table is read at the first call and kept until the reset empties it, after which the
    // next call reads it again.
    if (datas.empty()) datas = MatchData::ReadTable();
    return datas;
}

static void AnnounceEntry(int id) {
    auto entry = std::ranges::find(DataSystem::Datas(), id, &MatchData::id);
    // An id missing from the table gives neither hint nor sound. A missing hint panel drops only
    // the hint.
    if (entry == DataSystem::Datas().end()) return;
    if (Ref<HintMessagePanel> hints = HintMessagePanel::Instance())
        hints->ShowPopMessage(UI::TextOf("Hint.Unlcok.NewData") + entry->GetName());
    Sound::Post("Play_UI_NewFile", AudioEventDefine::CommonObject());
}

void DataSystem::UnlockData(int id, bool showHint) {
    // An entry unlocked a second time is not marked as new or announced again, but the marks are
    // still refreshed.
    if (AddOnce(CurrentPlot().unlockedDataIds, id)) {
        CurrentPlot().newUnlockedDataIdDict[id] = true;
        if (showHint) AnnounceEntry(id);
    }
    KorvaleSystem::RefreshNewable(NewableRefreshFlags::Data);
}

// --- The page is built

void DataSystem::OnCreate() {
    for (const MatchData& data : Datas()) {
        AddRow(data);
        // Tabs appear in the order in which their types first occur in the table: types 2, 0, 2, 1
        // give the tabs 2, 0, 1.
        if (std::ranges::none_of(m_DataTypeItems, [&](const auto& tab) { return tab->Type() == data.type; }))
            AddTab(data.type);
    }
    // Needs all rows and tabs to exist, since each tab gathers the marks of the rows of its type.
    LinkNewMarks();
    Input::ControllerChanged.Add(this, [this](Input::Controller) { RefreshGamepad(); });
    backButton->onClick.Add(this, &DataSystem::GoBack);
}

void DataSystem::AddRow(const MatchData& data) {
    auto row = Instantiate<DataItem>(dataItemPrefab, dataItemContainer);
    row->SetData(data);
    row->Get<Toggle>()->SetGroup(dataItemContainer->Get<ToggleGroup>());
    // Turning a toggle off also reports a change, so only the turning on is acted upon. Otherwise
    // clearing the group would select the row being left.
    row->Get<Toggle>()->onChanged.Add(this, [this, row](bool on) {
        if (on) SelectEntry(row);
    });
    m_DataItems.push_back(row);
}

void DataSystem::AddTab(MatchDataType type) {
    auto tab = Instantiate<DataTypeItem>(dataTypeItemPrefab, typeItemContainer);
    tab->SetType(type);
    tab->Get<Toggle>()->SetGroup(typeItemContainer->Get<ToggleGroup>());
    tab->Get<Toggle>()->onChanged.Add(this, [this, tab](bool on) {
        if (on) SelectType(tab);
    });
    m_DataTypeItems.push_back(tab);
}

// The mark of the page itself is on the app's tab, which reads it from the save.
void DataSystem::LinkNewMarks() {
    for (const Ref<DataTypeItem>& tab : m_DataTypeItems) {
        std::vector<Ref<NewableBase>> marks;
        for (const Ref<DataItem>& row : m_DataItems) {
            if (row->Data().type == tab->Type()) marks.push_back(row->Get<NewableItem>());
        }
        tab->Get<NewableGroup>()->AddSubNewables(marks);
    }
}

// --- Its two levels

void DataSystem::OnEnable() {
    for (const Ref<DataItem>& row : m_DataItems) row->RefreshNewMark();
    SetShowItems(false);
    m_CurrentSelectedTypeItem = nullptr;
    // Selection and advert wait one frame. By then the page may be gone, hidden or already showing
    // entries, so each of these is checked first.
    Timers::AfterFrames(1, [self = Ref(this)] {
        if (!self || !self->object->IsActiveInHierarchy() || self->m_ShowItems) return;
        self->RefreshGamepad();
        KorvaleSystem::ShowNativeAd();
    });
}

void DataSystem::OnDisable() {
    // Going back to the tabs also lets the app close and switch again. This is skipped when the
    // page itself is being destroyed.
    if (m_ShowItems && !IsDestroyed()) SetShowItems(false);
    Service<Adverts>().HideNativeAd();
}

void DataSystem::SetShowItems(bool value) {
    m_ShowItems = value;
    backButton->object->SetActive(value);
    KorvaleSystem::SetCanHide(!value);
    KorvaleSystem::SetSwitchable(!value);
    // Without navigation on the tabs, directional input cannot move the selection onto them while
    // entries are open.
    for (const Ref<DataTypeItem>& tab : m_DataTypeItems)
        tab->Get<Toggle>()->navigation = value ? NavigationMode::None : NavigationMode::Vertical;
    // Opening stops here because SelectType has already chosen the rows to show. The rest clears
    // the entry level, and turning all tabs off lets the same tab report a change when it is
    // chosen again.
    if (value) return;
    for (const Ref<DataItem>& row : m_DataItems) row->object->SetActive(false);
    SelectEntry(nullptr);
    typeItemContainer->Get<ToggleGroup>()->TurnAllOff();
    noneItemObject->SetActive(false);
}

void DataSystem::SelectType(Ref<DataTypeItem> tab) {
    m_CurrentSelectedTypeItem = tab;
    SelectEntry(nullptr);
    for (const Ref<DataItem>& row : m_DataItems)
        row->object->SetActive(row->Data().type == tab->Type() && !row->IsLocked());
    SetShowItems(true);
    // The group is cleared so that turning on the first row reports a change even if that row was
    // on before. FirstShownRow goes by active objects, so it must follow the loop that sets them.
    dataItemContainer->Get<ToggleGroup>()->TurnAllOff();
    Ref<DataItem> first = FirstShownRow();
    // A type whose entries are all locked still opens, with only this object in place of a list.
    noneItemObject->SetActive(!first);
    if (!first) return;
    elementLocator->LocateToTop();
    first->Get<Toggle>()->SetOn(true);
    first->Get<Toggle>()->Select();
}

void DataSystem::SelectEntry(Ref<DataItem> row) {
    m_CurrentSelectedItem = row;
    titleLabel->SetText(row ? row->Data().GetName() : "");
    contentLabel->SetText(row ? row->Data().GetContent() : "");
    if (!row) return;
    // Reached only with a real entry; clearing the text leaves the advert alone.
    Service<Adverts>().HideNativeAd();
    if (PlayerInputManager::UseGamepad()) elementLocator->LocateElement(row->object);
}

Ref<DataItem> DataSystem::FirstShownRow() const {
    auto row = std::ranges::find_if(m_DataItems, [](const auto& item) { return item->object->IsActive(); });
    return row == m_DataItems.end() ? nullptr : *row;
}

// --- Input

void DataSystem::OnUpdate() {
    if (!KorvaleSystem::HasInput()) return;
    if (m_ShowItems && PlayerInputManager::GetButtonDown(InputConsts::UICancel)) GoBack();
    if (PlayerInputManager::GetButtonDown(InputConsts::Next_Option)) NextOption();
    if (PlayerInputManager::GetButtonDown(InputConsts::Previous_Option)) PreviousOption();
}

void DataSystem::StepType(int step) {
    // Before a first tab is chosen there is nothing to step from. Stepping does not wrap: with
    // three tabs, a step of 1 from index 2 gives 3 and is dropped.
    if (!m_CurrentSelectedTypeItem) return;
    auto wanted =
        std::ranges::find(m_DataTypeItems, m_CurrentSelectedTypeItem) - m_DataTypeItems.begin() + step;
    if (wanted < 0 || wanted >= std::ssize(m_DataTypeItems)) return;
    m_DataTypeItems[static_cast<size_t>(wanted)]->Get<Toggle>()->SetOn(true);
}

void DataSystem::GoBack() {
    SetShowItems(false);
    // SetShowItems turned the tab off but left this reference, so the selection returns to the tab
    // the player came from.
    if (m_CurrentSelectedTypeItem) m_CurrentSelectedTypeItem->Get<Toggle>()->Select();
}

void DataSystem::RefreshGamepad() {
    if (!PlayerInputManager::UseGamepad() || !object->IsActiveInHierarchy() || m_DataTypeItems.empty())
        return;
    Ref<Component> wanted = m_CurrentSelectedTypeItem ? m_CurrentSelectedTypeItem : m_DataTypeItems.front();
    // Among the entries the current one is wanted, or else the first shown. With an empty list
    // both are missing and the selection stays as it was.
    if (m_ShowItems) wanted = m_CurrentSelectedItem ? m_CurrentSelectedItem : FirstShownRow();
    if (wanted) UI::Select(wanted->object);
}
