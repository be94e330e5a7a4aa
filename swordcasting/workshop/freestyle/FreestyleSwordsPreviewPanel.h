#pragma once

#include "swordcasting/workshop/freestyle/WorkshopDialog.h"

class Button;
class InputField;
class Rect;
class SwordDataItem;

// All freestyle swords with their pictures. Beside the one that is chosen a small window offers to load, rename or
// delete it.
class FreestyleSwordsPreviewPanel : public WorkshopDialog {
public:
    Ref<SceneObject> m_SwordDataItemPrefab, m_SwordDataItemContainer;
    Ref<Button> closeButton;
    Ref<SceneObject> m_PopWindow;
    Ref<Rect> m_PopWindowTransform;
    Ref<Button> m_PopWindowBackgroundButton, m_LoadButton, m_RenameButton, m_DeleteButton;
    Ref<SceneObject> m_RenamePanel;
    Ref<InputField> m_InputField;
    Ref<Button> m_RenameConfirmButton, m_RenameCancelButton;

    void LoadSwordData();

    void OnAwake() override;
    void OnEnable() override;

private:
    void Choose(Ref<SwordDataItem> item);
    void RefreshRenameButton();
    void PlacePopWindow(const Rect& beside);
    void Load();
    void AskForName();
    void Rename();
    void AskToDelete();

    std::string chosenName;
};
