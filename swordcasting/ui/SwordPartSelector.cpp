/*
 * Runs the column in which a type of part is chosen, and swaps it for the freestyle buttons in the
 * other mode. A toggle leads to OnToggled, which compares the group's state with the stored
 * choice, widens or narrows the column and starts a routine that reports the choice. Clicks and
 * keys take this same path once a type is chosen; before that, the keys only move the focus.
 * ChooseNone resets all of it without a report. The entries are refreshed when the sword or the
 * backpack's new marks change, but only while the column is visible.
 */
#include "swordcasting/ui/SwordPartSelector.h"

#include "engine/Templates.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/Sword.h"
#include "swordcasting/ui/SwordPartTypeItem.h"
#include "swordcasting/workshop/freestyle/SwordFreeStyleFunctionalitySelector.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(SwordPartSelector) {
    Field("entries", &SwordPartSelector::m_ToggleGroup);
    Field("entry", &SwordPartSelector::partTypeItemPrefab);
    Field("freestyle", &SwordPartSelector::swordFreeStyleFunctionalitySelector);
    Field("wideWidth", &SwordPartSelector::wideWidth);
    Field("narrowWidth", &SwordPartSelector::narrowWidth);
}

static constexpr float ColumnSeconds = 0.2f;

void SwordPartSelector::OnCreate() {
    for (SwordPartType type : SwordPartTypes) {
        auto item = partTypeItems.emplace_back(
            Instantiate<SwordPartTypeItem>(partTypeItemPrefab, Ref(m_ToggleGroup->object)));
        item->SetPartType(type);
        item->Get<Toggle>()->SetGroup(m_ToggleGroup);
        item->Get<Toggle>()->onChanged.Add(this, [this](bool) { OnToggled(); });
        // Remembers where the focus was, so that Step and RefreshGamepadStatus can go on from
        // there. The type's value serves as index into partTypeItems, so SwordPartTypes has to
        // list the types in the order of their values, from 0.
        item->Get<SelectableFrame>()->beforeSelectAction.Add(
            this, [this, type](auto) { highlighted = static_cast<int>(type); });
    }
    // Takes any arguments, as the two events pass different ones and neither is needed.
    auto refresh = [this](const auto&...) { RefreshSwordPartTypeItemsInfo(); };
    CubeGridManager::Instance()->sword->OnSwordPropertyChanged.Add(this, refresh);
    BackpackData::OnNewItemDicChanged.Add(this, refresh);
}

void SwordPartSelector::Show(SwordCastingMode mode) {
    // Has to come before the refresh at the end, which does nothing while the object is inactive.
    object->SetActive(true);
    m_ToggleGroup->object->SetActive(mode == SwordCastingMode::SwordPart);
    swordFreeStyleFunctionalitySelector->object->SetActive(mode == SwordCastingMode::SwordBlock);
    SetSwitchable(true);
    ChooseNone();
    RefreshSwordPartTypeItemsInfo();
}

void SwordPartSelector::RefreshSwordPartTypeItemsInfo() {
    if (!object->IsActiveInHierarchy()) return;
    for (const Ref<SwordPartTypeItem>& item : partTypeItems) {
        item->ShowPart(CubeGridManager::Instance()->sword->swordPartItemIdDict[item->PartType()]);
        if (m_Switchable) item->RefreshNewMark();   // a disabled entry would lose its mark
    }
}

void SwordPartSelector::SetSwitchable(bool value) {
    m_Switchable = value;
    for (const Ref<SwordPartTypeItem>& item : partTypeItems) item->Get<Toggle>()->SetInteractable(value);
}

// --- Choosing

void SwordPartSelector::ChooseNone() {
    StopAllRoutines();
    // Cleared before the toggles go off, so that OnToggled finds no difference and reports
    // nothing. A report still waiting is stopped above.
    chosen.reset();
    m_ToggleGroup->TurnAllOff();
    SetTypeItemsDescriptionActive(true, ColumnSeconds);
}

void SwordPartSelector::OnToggled() {
    std::optional<SwordPartType> now;
    if (Ref<Toggle> on = m_ToggleGroup->GetCurrentSelectToggle())
        now = on->Get<SwordPartTypeItem>()->PartType();
    // Several toggles can report one change; once the new state is stored, the rest end here.
    if (now == chosen) return;
    // From one type to another the column is narrow already, so nothing moves and the report does
    // not wait. From or to no choice it takes 0.2 seconds, the same as the tween.
    float seconds = now && chosen ? 0 : ColumnSeconds;
    if (seconds > 0) SetTypeItemsDescriptionActive(!now, seconds);
    chosen = now;
    // Of several quick changes only the last is reported.
    StopAllRoutines();
    StartRoutine(Report(now, seconds));
}

Routine SwordPartSelector::Report(std::optional<SwordPartType> type, float afterSeconds) {
    if (afterSeconds > 0) co_await RealSeconds(afterSeconds);
    OnSelectedPartChanged(type);
}

void SwordPartSelector::SetTypeItemsDescriptionActive(bool active, float seconds) {
    for (const Ref<SwordPartTypeItem>& item : partTypeItems) {
        item->SetDescriptionActive(active, seconds);
        // In the narrow column Step moves the choice itself, so the focus must not wander between
        // entries on its own.
        item->Get<Toggle>()->navigation = active ? NavigationMode::Vertical : NavigationMode::None;
    }
    Ref<Rect> column = m_ToggleGroup->Get<Rect>();
    Tween::Kill(column);
    Tween::To(
        column, [](Rect& rect) { return rect.Size().x; }, &Rect::SetWidth, active ? wideWidth : narrowWidth,
        seconds)
        .RealTime();
}

// --- Pad and keys

void SwordPartSelector::Step(int entries) {
    // Counts from the chosen entry, or else from the focused one. The ends do not wrap: from entry
    // 7 of eight, one further is 8 and is refused.
    int target = (chosen ? static_cast<int>(*chosen) : highlighted) + entries;
    if (!m_Switchable || target < 0 || target >= std::ssize(partTypeItems)) return;
    highlighted = target;
    Ref<Toggle> toggle = partTypeItems[static_cast<size_t>(target)]->Get<Toggle>();
    // With a type chosen the neighbour is chosen at once; otherwise it only gets the focus.
    chosen ? toggle->SetOn(true) : toggle->Select();
}

void SwordPartSelector::OnUpdate() {
    if (!KorvaleSystem::HasInput() || !m_ToggleGroup->object->IsActive()) return;
    if (PlayerInputManager::GetButtonDown(InputConsts::Next_Option)) NextOption();
    if (PlayerInputManager::GetButtonDown(InputConsts::Previous_Option)) PreviousOption();
}

void SwordPartSelector::RefreshGamepadStatus() {
    // While switching is off the entries cannot be used, so the focus is left where it is.
    if (!object->IsActive() || !m_Switchable) return;
    if (!m_ToggleGroup->object->IsActive()) return swordFreeStyleFunctionalitySelector->ReFocus();
    if (!chosen) partTypeItems[static_cast<size_t>(highlighted)]->Get<Toggle>()->Select();
}
