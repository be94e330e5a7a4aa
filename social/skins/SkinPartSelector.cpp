/*
 * Runs the column of part types and opens the viewer for the chosen one. Turning on an entry's
 * toggle shows that type in the viewer, and the column then narrows; when the viewer hides, it
 * calls back and the column widens again. `highlighted` is the shared position for pointer, keys
 * and pad, and serves both as a part type and as an index into partTypeItems, so the entries must
 * stay in enum order. Layout and buttons follow from two states, viewer open and colour mode,
 * which RefreshUI reads afresh each time.
 */
#include "social/skins/SkinPartSelector.h"

#include "engine/Templates.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "frontend/ConfirmPanel.h"
#include "player/input/InputConsts.h"
#include "social/AppPage.h"
#include "social/KorvaleSystem.h"
#include "social/skins/SkinItems.h"
#include "social/skins/SkinPartViewer.h"
#include "social/skins/SkinReplacer.h"
#include "social/skins/SkinSystem.h"
#include "swordcasting/BackpackData.h"

#include <algorithm>

REGISTER_COMPONENT(SkinPartSelector) {
    Field("container", &SkinPartSelector::container);
    Field("itemPrefab", &SkinPartSelector::skinPartTypeItemPrefab);
    Field("skinReplacer", &SkinPartSelector::skinReplacer);
    Field("skinPartViewer", &SkinPartSelector::skinPartViewer);
    Field("skillInfoPanel", &SkinPartSelector::skillInfoPanel);
    Field("repaintButton", &SkinPartSelector::repaintButton);
    Field("completeButton", &SkinPartSelector::completeChangeColorButton);
}

void SkinPartSelector::OnCreate() {
    for (SkinPartType type : AllSkinPartTypes) {
        Ref<SkinPartTypeItem> item = Instantiate<SkinPartTypeItem>(skinPartTypeItemPrefab, container);
        item->skinPartType = type;
        item->Get<Toggle>()->SetGroup(container->Get<ToggleGroup>());
        item->Get<Toggle>()->onChanged.Add(this, [this, type](bool on) {
            // Turning off is ignored, since choosing another entry of the group also turns the
            // former one off.
            if (!on) return;
            highlighted = static_cast<int>(type);
            // The viewer must be open before the refresh, which takes the column's width from
            // IsShow.
            skinPartViewer->Show(type);
            RefreshUI();
        });
        partTypeItems.push_back(item);
    }
    repaintButton->onClick.Add(this, &SkinPartSelector::EnterColorMode);
    completeChangeColorButton->onClick.Add(AskToLeaveColorMode);
    skinReplacer->OnLoaded.Add(this, &SkinPartSelector::RefreshUI);
    BackpackData::OnNewItemDicChanged.Add(this, &SkinPartSelector::RefreshUI);
}

void SkinPartSelector::RefreshUI() {
    constexpr float Wide = 570, Narrow = 170;
    if (!IsRunning()) return;
    bool isWide = !skinPartViewer->IsShow(), paints = SkinSystem::IsColorMode();
    Get<Rect>()->SetWidth(isWide ? Wide : Narrow);
    for (const Ref<SkinPartTypeItem>& item : partTypeItems) {
        // A lookup with find leaves the dictionary as it is; operator[] would insert an entry for
        // a type that has nothing worn.
        auto worn = skinReplacer->currentUsingSkinPartDict.find(item->skinPartType);
        item->Show(worn == skinReplacer->currentUsingSkinPartDict.end() ? 0 : worn->second);
        item->descLayer->SetActive(isWide);
        // While the viewer is open the column gives up directional navigation, and Step changes
        // the part instead.
        item->Get<Toggle>()->navigation = isWide ? NavigationMode::Vertical : NavigationMode::None;
        item->object->SetActive(!paints || item->skinPartType != SkinPartType::Rena);
    }
    skillInfoPanel->SetActive(!paints);
    repaintButton->object->SetActive(isWide && !paints);
    completeChangeColorButton->object->SetActive(isWide && paints);
}

void SkinPartSelector::OnViewerHidden() {
    // With no toggle left on, pressing the part that was open before counts as a change again and
    // reopens the viewer.
    container->Get<ToggleGroup>()->TurnAllOff();
    RefreshUI();
}

void SkinPartSelector::Step(int step) {
    // In colour mode entry 0 is out of reach: from 1, a step of -1 stays at 1, while outside
    // colour mode it reaches 0. Both ends stop rather than wrap round.
    highlighted = std::clamp(highlighted + step, SkinSystem::IsColorMode() ? 1 : 0,
                             static_cast<int>(SkinPartType::Leg));
    Ref<Toggle> toggle = partTypeItems[static_cast<size_t>(highlighted)]->Get<Toggle>();
    if (skinPartViewer->IsShow()) {
        // With the viewer open a step switches it to the new part through the toggle's listener;
        // otherwise it only moves the selection.
        toggle->SetOn(true);
    } else {
        toggle->Select();
    }
}

void SkinPartSelector::EnterColorMode() {
    KorvaleSystem::OpenChangeSkinColorPanel(true);
    // The drone's entry is hidden in colour mode, so the highlight may not stay on it.
    highlighted = std::max(highlighted, static_cast<int>(SkinPartType::Head));
    RefreshUI();
}

void SkinPartSelector::AskToLeaveColorMode() {
    ConfirmPanel::Ask(
        {.content = "ConfirmPanel.CompleteChangeColor.Desc", .onConfirm = KorvaleSystem::Close});
}

void SkinPartSelector::OnUpdate() {
    for (const Ref<SkinPartTypeItem>& item : partTypeItems) {
        // A selection made by pointer or navigation is taken over first, so that the steps below
        // count from it.
        if (item->Get<Toggle>()->IsSelected()) highlighted = static_cast<int>(item->skinPartType);
    }
    if (AppPage::IsPressed(InputConsts::Next_Option)) NextOption();
    if (AppPage::IsPressed(InputConsts::Previous_Option)) PreviousOption();
    // An open viewer keeps the selection within its own list; holding it here as well would pull
    // it back to the column.
    if (skinPartViewer->IsShow()) return;
    AppPage::KeepSelection(*object, partTypeItems[static_cast<size_t>(highlighted)]->Get<Toggle>());
}
