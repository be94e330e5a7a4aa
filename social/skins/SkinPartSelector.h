#pragma once

#include "engine/Component.h"

class Button;
class SkinPartTypeItem;
class SkinPartViewer;
class SkinReplacer;

// The column of the body's parts: wide with what is worn, narrow while the viewer lies beside it.
class SkinPartSelector : public Component {
public:
    Ref<SceneObject> container;   // with the items' toggle group
    Ref<SceneObject> skinPartTypeItemPrefab;
    Ref<SkinReplacer> skinReplacer;
    Ref<SkinPartViewer> skinPartViewer;
    Ref<SceneObject> skillInfoPanel;
    Ref<Button> repaintButton, completeChangeColorButton;   // into colour mode and out of it

    const std::vector<Ref<SkinPartTypeItem>>& PartTypeItems() const { return partTypeItems; }
    void RefreshUI();
    void OnViewerHidden();
    void NextOption() { Step(1); }
    void PreviousOption() { Step(-1); }

    void OnCreate() override;
    void OnEnable() override { RefreshUI(); }
    void OnUpdate() override;

private:
    void Step(int step);
    void EnterColorMode();
    static void AskToLeaveColorMode();

    std::vector<Ref<SkinPartTypeItem>> partTypeItems;   // in the order of the types
    int highlighted = 1;
};
