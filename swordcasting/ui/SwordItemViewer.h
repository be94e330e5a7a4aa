#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "swordcasting/items/BackpackItemInfo.h"

class Button;
class Label;
class Rect;
class SwordUIItem;

// The workshop's list of what the player owns: the parts of one type, which he can upgrade here, or all blocks.
class SwordItemViewer : public Component {
public:
    Ref<SceneObject> partsPanel, blocksPanel;   // each with a scroll view and a toggle group on its content
    Ref<SceneObject> partCell, blockCell;       // templates
    Ref<Label> m_TitleLabel, m_TitleDescLabel, blockNameLabel;
    Ref<Button> upgradeButton;
    Ref<Label> goldLabel;
    Ref<SceneObject> m_UpgradeButtonVfx;   // while it can be done

    Event<int> OnSelectedItemChanged;   // with the item's id
    Event<> OnBlockClicked;             // also one that is picked already
    Event<> OnUpgraded;

    bool IsShow() const { return isShow; }
    void ShowParts(SwordPartType type, int partInUse);
    void ShowBlocks();
    void Hide(bool isAnimated);
    void ResetToLastUsingPart();   // the one that was in use when the list was shown
    void RefreshGamepadStatus();
    void OnUpgradeButtonClick();

    static int UpgradePrice(int level) { return 50 * level + 50; }

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Open(Ref<SceneObject> panel, Ref<SceneObject> cell, const std::vector<int>& itemIds);
    void Pick(int itemId);
    void OnItemSelected(int itemId);
    void MarkInUse(int partId);
    void RefreshCells();
    void RefreshUpgradeButtonStatus();
    BackpackItemInfo* SelectedPart() const;   // none while blocks are shown

    bool isShow = false;
    Vec2 m_ToAnchoredPos{0};
    std::vector<Ref<SwordUIItem>> currentItems;
    int selectedId = 0, lastUsingId = 0, lastBlockId = 0;
};
