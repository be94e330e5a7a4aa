/*
 * Lists the owned parts of one type or all owned blocks, and lets the player pick one and upgrade
 * parts. Both ways in go through Open, which builds a cell for each item, and then Pick, which
 * turns on a cell's toggle. That toggle leads to OnItemSelected, where the choice is stored, the
 * backpack's marks, the cells and the upgrade button are brought up to date, and listeners are
 * told last. The backpack holds the real levels, marks and gold, so the cells are filled from it
 * again after each change. Showing blocks also switches off some of the list's input bindings,
 * which Hide and OnDestroy turn on again.
 */
#include "swordcasting/ui/SwordItemViewer.h"

#include "core/config/AudioEventDefine.h"
#include "core/save/CurrentPlot.h"
#include "engine/Templates.h"
#include "engine/data/Format.h"
#include "engine/graphics/models/Material.h"
#include "engine/input/Bindings.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/text/Label.h"
#include "player/input/InputConsts.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SwordBlock.h"
#include "swordcasting/ui/SwordUIItem.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/selection/ScrollRectElementLocator.h"

#include <algorithm>

REGISTER_COMPONENT(SwordItemViewer) {
    Field("parts", &SwordItemViewer::partsPanel);
    Field("blocks", &SwordItemViewer::blocksPanel);
    Field("partCell", &SwordItemViewer::partCell);
    Field("blockCell", &SwordItemViewer::blockCell);
    Field("title", &SwordItemViewer::m_TitleLabel);
    Field("description", &SwordItemViewer::m_TitleDescLabel);
    Field("blockName", &SwordItemViewer::blockNameLabel);
    Field("upgrade", &SwordItemViewer::upgradeButton);
    Field("price", &SwordItemViewer::goldLabel);
    Field("upgradeGlow", &SwordItemViewer::m_UpgradeButtonVfx);
}

namespace {

constexpr float ListFadeSeconds = 0.2f;
constexpr Vec2 ListWayIn{50, 0};

// While blocks are painted, what moves the brush must not move through the list as well.
void SetUIDPadEnabled(bool navigate) {
    using namespace InputConsts;
    for (auto [list, brush] : {std::pair{UIHorizontal, Block_Horizontal}, {UIVertical, Block_Vertical}}) {
        std::vector<Input::Binding> ofBrush = Input::Bindings(brush);
        for (const Input::Binding& binding : Input::AllBindings()) {
            bool isShared = std::ranges::count(ofBrush, binding.element, &Input::Binding::element) > 0;
            // Switching off touches just those bindings of the list whose element the brush uses
            // too; if both have the pad's cross and the list also has a stick, the stick goes on
            // working. Switching on takes all of the list's bindings, so it does not depend on
            // what the brush is bound to by then.
            if (binding.action == list && (isShared || navigate))
                Input::SetBindingEnabled(binding.id, navigate);
        }
    }
}

template <class Test>
std::vector<int> OwnedIds(Test isWanted) {
    std::vector<int> ids;
    for (const BackpackItemInfo& item : BackpackData::Instance().ItemInfos()) {
        if (isWanted(item)) ids.push_back(item.itemId);
    }
    // Sorted by id, so the list does not depend on the order in which the backpack keeps its
    // items.
    std::ranges::sort(ids);
    return ids;
}

// The sort key for blocks: saturation counts first, and hue decides between equals. It takes ids
// of blocks only, as the block that is found is used unchecked.
std::pair<float, float> SaturationAndHue(int blockId) {
    float hue = 0, saturation = 0, value = 0;
    SwordBlock::Find(blockId)->Look().color.ToHsv(hue, saturation, value);
    return {saturation, hue};
}

// Parts get better as the story goes on.
int HighestLevelNow() { return CurrentPlot().Chapter(); }

}   // namespace

void SwordItemViewer::OnCreate() {
    // The place at rest, to be read before the first slide moves the list away from it.
    m_ToAnchoredPos = Get<Rect>()->AnchoredPosition();
    upgradeButton->onClick.Add(this, &SwordItemViewer::OnUpgradeButtonClick);
}

// The bindings belong to the whole input, not to this list, and would stay off if it went away
// while blocks are shown.
void SwordItemViewer::OnDestroy() { SetUIDPadEnabled(true); }

// --- Showing and hiding

void SwordItemViewer::ShowParts(SwordPartType type, int partInUse) {
    auto isOfType = [type](const BackpackItemInfo& item) {
        return item.Type() == ItemType::SwordPart && TypeOfPart(item.itemId) == type;
    };
    Open(partsPanel, partCell, OwnedIds(isOfType));
    // If the part in use is not in the list, Pick turns on no toggle and nothing is refreshed.
    // Clearing the texts before it and refreshing the button after it keeps the previous item from
    // showing through.
    m_TitleLabel->SetText("");
    m_TitleDescLabel->SetText("");
    lastUsingId = partInUse;
    Pick(partInUse);
    RefreshUpgradeButtonStatus();
}

void SwordItemViewer::ShowBlocks() {
    std::vector<int> ids =
        OwnedIds([](const BackpackItemInfo& item) { return item.Type() == ItemType::SwordBlock; });
    // Greatest first, so strong colours lead and the greyest blocks come last. The sort is stable,
    // which leaves blocks of the same saturation and hue in the order of their ids.
    std::ranges::stable_sort(ids, std::greater(), SaturationAndHue);
    Open(blocksPanel, blockCell, ids);
    SetUIDPadEnabled(false);
    // Returns to the block picked last time if it is still owned, otherwise to the first one. With
    // no blocks nothing is picked.
    if (!ids.empty()) Pick(std::ranges::count(ids, lastBlockId) > 0 ? lastBlockId : ids.front());
}

void SwordItemViewer::Open(Ref<SceneObject> panel, Ref<SceneObject> cell, const std::vector<int>& itemIds) {
    object->SetActive(true);
    for (const Ref<SceneObject>& each : {partsPanel, blocksPanel}) each->SetActive(each == panel);
    CanvasGroup& group = CanvasGroup::Of(*object);
    group.interactable = true;
    // Only a list that was hidden slides in; changing its contents while it is open does not play
    // this again. Hide has cleared the flag even if it is still fading, so this branch also kills
    // that fade, whose end would switch the object off.
    if (!std::exchange(isShow, true)) {
        Tween::Kill(object);
        Tween::To(&group, &CanvasGroup::alpha, 1, ListFadeSeconds).From(0).RealTime().Id(object);
        Tween::To(Get<Rect>(), &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, m_ToAnchoredPos,
                  ListFadeSeconds)
            .From(m_ToAnchoredPos - ListWayIn)
            .RealTime()
            .Id(object);
    }

    Ref<ToggleGroup> content = panel->GetBelow<ToggleGroup>();
    // The old cells and the old choice go together. From here until a toggle goes on, selectedId
    // is 0 and stands for nothing picked.
    content->object->DestroyChildren();
    currentItems.clear();
    selectedId = 0;
    for (int id : itemIds) {
        Ref<SwordUIItem> item =
            currentItems.emplace_back(Instantiate<SwordUIItem>(cell, Ref(content->object)));
        item->SetInfo(*BackpackData::Instance().Find(id));
        item->Get<Toggle>()->SetGroup(content);
        // A toggle reports going off as well. That is ignored, since the choice moves with the one
        // that goes on.
        item->Get<Toggle>()->onChanged.Add(this, [this, id](bool on) {
            if (on) OnItemSelected(id);
        });
        // Picking a block that is already on changes no toggle, so clicks are passed on
        // separately.
        if (panel == blocksPanel) item->onClicked.Add(this, [this] { OnBlockClicked(); });
    }
}

void SwordItemViewer::Hide(bool isAnimated) {
    // Cleared at once and not at the end of the fade, so that the pad's button cannot upgrade
    // anything in a list on its way out.
    isShow = false;
    SetUIDPadEnabled(true);
    Tween::Kill(object);
    if (!isAnimated) return object->SetActive(false);
    CanvasGroup& group = CanvasGroup::Of(*object);
    group.interactable = false;
    Tween::To(Get<Rect>(), &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, m_ToAnchoredPos - ListWayIn,
              ListFadeSeconds)
        .RealTime()
        .Id(object);
    // The object has to stay active until the fade is over. Both tweens carry its id, so that Open
    // can stop them together.
    Tween::To(&group, &CanvasGroup::alpha, 0, ListFadeSeconds).RealTime().Id(object).OnComplete([this] {
        object->SetActive(false);
    });
}

// --- Picking

void SwordItemViewer::Pick(int itemId) {
    for (const Ref<SwordUIItem>& item : currentItems) {
        if (item->ItemId() != itemId) continue;
        // Turning the toggle on makes the choice through OnItemSelected, and Select puts the focus
        // on the same cell. An id that is not in the list does nothing.
        item->Get<Toggle>()->SetOn(true);
        item->Get<Toggle>()->Select();
    }
}

void SwordItemViewer::ResetToLastUsingPart() {
    // Goes through the toggle like a choice by hand, so the part is marked in use again and
    // listeners hear of it. While blocks are shown SelectedPart gives null and nothing happens.
    if (isShow && SelectedPart()) Pick(lastUsingId);
}

void SwordItemViewer::RefreshGamepadStatus() {
    // Puts the focus back on the picked cell. If nothing is picked it takes the first one, which
    // for parts also marks that part as in use.
    if (!currentItems.empty()) Pick(selectedId != 0 ? selectedId : currentItems.front()->ItemId());
}

void SwordItemViewer::OnItemSelected(int itemId) {
    // Set first, because SelectedPart and the refreshes below read it. The mark has to be in the
    // backpack before RefreshCells, as the cells show it from there.
    selectedId = itemId;
    if (SelectedPart()) {
        MarkInUse(itemId);
    } else {
        lastBlockId = itemId;
    }
    RefreshCells();
    RefreshUpgradeButtonStatus();
    OnSelectedItemChanged(itemId);
}

void SwordItemViewer::MarkInUse(int partId) {
    for (const Ref<SwordUIItem>& item : currentItems) {
        // The cells are all parts of one type, so this leaves one of that type marked at most and
        // does not touch the marks of other types.
        BackpackData::Instance().Find(item->ItemId())->itemInfo.isUsing = item->ItemId() == partId;
    }
}

void SwordItemViewer::RefreshCells() {
    for (const Ref<SwordUIItem>& item : currentItems) {
        const BackpackItemInfo& info = *BackpackData::Instance().Find(item->ItemId());
        item->SetInfo(info);
        if (info.itemId != selectedId) continue;
        if (auto list = item->object->GetAbove<ScrollRectElementLocator>()) list->LocateElement(item->object);
        (SelectedPart() ? m_TitleLabel : blockNameLabel)->SetText(info.GetName());
        m_TitleDescLabel->SetText(info.GetDescription());
    }
}

// --- Upgrading

BackpackItemInfo* SwordItemViewer::SelectedPart() const {
    // Looked up anew at each call, and also how the other methods tell a list of parts from one of
    // blocks.
    return KindOfItem(selectedId) == ItemType::SwordPart ? BackpackData::Instance().Find(selectedId)
                                                         : nullptr;
}

// It can be pressed also when it is of no use, and then says why.
void SwordItemViewer::RefreshUpgradeButtonStatus() {
    constexpr Color TooDear{1, 0.38f, 0.38f, 1};
    const BackpackItemInfo* part = SelectedPart();
    // A part at the highest level has no button at all; one held back by gold or by the story
    // keeps a dimmed one.
    upgradeButton->object->SetActive(part && part->itemInfo.level < ItemRepertory::SWORD_PART_MAX_LEVEL);
    if (!part) return;
    int price = UpgradePrice(part->itemInfo.level);
    bool canPay = BackpackData::Instance().Gold() >= price;
    goldLabel->SetText(Format("{0:N0}", price));
    goldLabel->color = canPay ? White : TooDear;
    // Level 2 costs 50 * 2 + 50 = 150. With 150 gold in chapter 3 the button is bright; with 149
    // it is dimmed and the price red; in chapter 2 it is dimmed though the price can be paid.
    bool isPossible = canPay && part->itemInfo.level < HighestLevelNow();
    CanvasGroup::Of(*upgradeButton->object).alpha = isPossible ? 1 : 0.6f;
    m_UpgradeButtonVfx->SetActive(isPossible);
}

void SwordItemViewer::OnUpgradeButtonClick() {
    BackpackItemInfo* part = SelectedPart();
    // The pad's button gets here without the button on screen, so its conditions are checked
    // again.
    if (!part || part->itemInfo.level >= ItemRepertory::SWORD_PART_MAX_LEVEL) return;
    Ref<HintMessagePanel> messages = HintMessagePanel::Instance();
    if (part->itemInfo.level >= HighestLevelNow()) {
        Sound::Post(AudioEventDefine::ERROR, AudioEventDefine::CommonObject());
        return messages->ShowPopMessage("SwordCasting.Hint.CantUpgrade");
    }
    BackpackData& backpack = BackpackData::Instance();
    // Taken before the level goes up: from level 1 to 2 costs 100, while the same call after the
    // step would give 150.
    int price = UpgradePrice(part->itemInfo.level);
    if (backpack.Gold() < price) return messages->ShowPopMessage("Hint.Upgrade.Failed");
    ++part->itemInfo.level;
    backpack.SetGold(backpack.Gold() - price);
    // Level and gold are both changed by now, so the cell shows the new level and the button the
    // next price against what is left.
    RefreshCells();
    RefreshUpgradeButtonStatus();
    OnUpgraded();
    Sound::Post("Play_Workshop_Upgrade", object);
    messages->ShowPopMessage("Hint.Upgrade.Success");
}

void SwordItemViewer::OnUpdate() {
    if (isShow && KorvaleSystem::HasInput() && Input::WentDown(InputConsts::ButtonY)) OnUpgradeButtonClick();
}
