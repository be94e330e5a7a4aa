#pragma once

#include "arena/CommentatorManager.h"
#include "engine/ui/UIHandlers.h"

class Button;
class Label;
class ScenePicture;
class Toggle;

// The picture, name and description of a commentator.
class CommentatorCard : public Component {
public:
    Ref<ScenePicture> m_IconImage;
    Ref<Label> m_NameLabel, m_DescLabel;

    void Show(const CommentatorInfo& info);

    void OnEnable() override;

private:
    const CommentatorInfo* shown = nullptr;
};

// An entry of the list of commentators, beside its toggle.
class CommentatorItem : public Component, public SelectionHandler {
public:
    Ref<SceneObject> currentCommentatingFlag;   // may be absent

    Ref<Toggle> GetToggle() const;
    const CommentatorInfo* Info() const { return m_Info; }   // none for those that stand for nobody
    void SetInfo(const CommentatorInfo& info);
    virtual void RefreshUI();

    void OnSelect() override;
    void OnDisable() override;

private:
    const CommentatorInfo* m_Info = nullptr;
};

// One entry for all of the default group, with a switch for the language.
class DefaultCommentatorItem : public CommentatorItem {
public:
    Ref<Button> m_UpButton, m_DownButton;
    Ref<Label> m_LanguageText;

    void SetConfig(int currentID);   // the first of the group for an id that is not of it
    void RefreshUI() override;

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Step(int by);
};
