#pragma once

#include "engine/Component.h"

class Button;
class FansInfoPanel;
class FansItem;
class FansSlotPanel;
class Label;
class ScrollView;

// All fans, to choose one for a seat. Whoever is marked sits there on trial.
class FansViewer : public Component {
public:
    Ref<FansSlotPanel> fansSlotPanel;
    Ref<FansInfoPanel> fansInfoPanel;
    Ref<SceneObject> itemPrefab;
    Ref<ScrollView> scrollRect;   // its content has the entries' toggle group
    Ref<Label> directionLabel;
    Ref<Button> confirmButton, backButton, adUnlockButton;

    void Show(float fadeSeconds);
    void Hide(float fadeSeconds);
    const std::vector<Ref<FansItem>>& FansItems() const { return fansItems; }

    void OnFansItemPointerExit(Ref<FansItem> item);   // hides the details

    void OnCreate() override;
    void OnUpdate() override;

private:
    void AddItem(int fansId);
    void Init();
    void OnFansItemSelected(Ref<FansItem> item);
    void OnConfirm();
    void OnBack();
    void OnAdUnlock();
    bool TakesInput() const;

    std::vector<Ref<FansItem>> fansItems;
    Ref<FansItem> currentSelectedFansItem;
};
