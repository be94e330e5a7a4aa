#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;
class ChallengeMatchProgressSlider;
class ChallengeMatchTypeItem;
class ChallengeMatchTypeSelector;
class Label;
class RawImage;

// The menu of the challenge matches, opened at the cup of the rest room.
class ChallengeMatchPanel : public BaseUIForm {
public:
    Ref<ChallengeMatchTypeSelector> typeSelector;
    Ref<ChallengeMatchProgressSlider> progressSlider;
    Ref<Label> titleLabel, descLabel, rewardGoldLabel, rewardItemNameLabel, rewardItemDescLabel;
    Ref<RawImage> rewardModel;
    Ref<Button> startButton, getRewardButton;
    Ref<SceneObject> rewardTakenMarker;

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;

private:
    void RefreshUI(Ref<ChallengeMatchTypeItem> series);
    void ShowReward(const ChallengeMatchTypeItem& series);
    void StartChallenge();
    void GetReward();
};
