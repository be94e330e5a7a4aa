#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class CommentatorItem;
class DefaultCommentatorItem;
class ScrollRectElementLocator;

// Lets the player choose who comments on the battles.
class CommentatorSelectPanel : public BaseUIForm {
public:
    Ref<SceneObject> m_ItemContent;   // with the toggle group
    Ref<CommentatorItem> m_RandomItem, m_UnlockItem;
    Ref<SceneObject> m_DefaultInfoPrefab, m_InfoPrefab;
    Ref<Button> confirmButton, cancelButton;
    Ref<ScrollRectElementLocator> m_ElementLocator;

    void ReSelectItem();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnSubmit() override;
    void OnCancel() override;

private:
    void AddItem(int id);
    void ListenTo(Ref<CommentatorItem> item);
    void OnChosen(Ref<CommentatorItem> item);
    void RefreshUI();

    std::vector<Ref<CommentatorItem>> m_CommentatorItemList;   // of those that stand for somebody
    Ref<DefaultCommentatorItem> m_DefaultItem;
    Ref<CommentatorItem> m_CurrentSelectedItem;
};
