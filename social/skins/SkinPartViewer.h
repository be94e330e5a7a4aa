#pragma once

#include "engine/Component.h"
#include "social/skins/SkinTypes.h"

class Button;
class Image;
class Label;
class ScrollView;
class SkinColorItem;
class SkinPartSelector;
class SkinReplacer;
class SkinSkillInfoPanel;
class Toggle;

// Lists the owned parts of one type, or in colour mode the worn part's five colours. The model tries on what is
// marked; the backpack and the player hear of it only when it is confirmed.
class SkinPartViewer : public Component {
public:
    Ref<SkinPartSelector> selector;
    Ref<SkinReplacer> skinReplacer;
    Ref<SkinSkillInfoPanel> skillInfoPanel;
    Ref<ScrollView> list;   // its content has the entries' toggle group
    Ref<SceneObject> partItemPrefab, colorItemPrefab;
    Ref<Image> styleIcon;
    Ref<Label> passiveSkillType, passiveSkillDesc;
    Ref<SceneObject> infoBar;   // of colour mode
    Ref<Label> nanoPaintCountText;
    Ref<Button> dailyRewardButton, confirmButton, cancelButton;

    bool IsShow() const { return isShow; }
    void Show(SkinPartType type);
    void OnConfirm();
    void OnCancel();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Hide();
    void Slide();
    void ListParts();
    void ListColors();
    void AddEntry(Ref<Toggle> toggle, int partId);
    void OnItemSelected(int partId);
    void ShowChoice();
    bool ExchangeRepaintedParts();
    void OnSubmit();
    void RefreshInfoBar();
    void OnDailyRewardButtonClick();

    SkinPartType shownType = SkinPartType::Head;
    Vec2 toAnchoredPos{0};
    long shownInFrame = 0;
    bool isShow = false;
};
