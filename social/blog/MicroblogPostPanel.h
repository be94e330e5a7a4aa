#pragma once

#include "social/MicroblogPrepostButton.h"
#include "ui/framework/BaseUIForm.h"

class Button;
class Image;
class Label;
class Toggle;

// A ready-made post to choose; stands beside a toggle.
class MicroblogPostingItem : public Component {
public:
    Ref<Label> title, content;
    Ref<Image> contentImage;
    int microblogId = 0;
    int addFansCount = 0;

    void SetData(int id, const std::string& titleKey, int fans);
};

// Offers one or two posts. Publishing one wins fans and opens the feed; cancelling loses it.
class MicroblogPostPanel : public BaseUIForm {
public:
    Ref<SceneObject> optionPrefab;
    Ref<SceneObject> contentTrans;   // with the options' toggle group
    Ref<SceneObject> buttons;        // come when the options are there
    Ref<Button> setButton, cancelButton;

    void Offer(const MicroblogPrepostButton::PrepostMicroblogInfo& post);
    void OnSetButtonClick();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnHideAnimationEnd() override;
    void OnSubmit() override;
    void OnUpdate() override;

private:
    Routine GenerateAvailableMicroblogItems(MicroblogPrepostButton::PrepostMicroblogInfo post);
    Ref<Toggle> AddOption(int id, const std::string& titleKey, int fans);

    bool isPublished = false;
    int fansWon = 0;
};
