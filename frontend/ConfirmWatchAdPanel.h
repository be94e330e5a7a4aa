#pragma once

#include "engine/services/RewardedVideos.h"
#include "frontend/ConfirmPanel.h"

// What a video is watched for.
enum class AdVideoType {
    Voucher = 0,
    Diriva = 1,
    UnlockFan = 2,
    DailyReward = 3,
    Revive = 4,
    ShopMembership = 5,
    UnlockCommentator = 6,
    FansGift = 7,
    SwordPart = 8,
    WeakenChallenge = 9,
    DailyChallenge = 10,
};

// The dialog that offers a reward for watching a video.
class ConfirmWatchAdPanel : public ConfirmPanel {
public:
    Ref<Image> confirmButtonIcon;
    Ref<Label> countDownText;

    ConfirmWatchAdPanel& SetAdVideoType(AdVideoType adVideoType);
    ConfirmWatchAdPanel& SetAdConfirmCallBack(std::function<void()> completeCallback);   // watched to the end
    ConfirmWatchAdPanel& SetShowConfirmButtonIcon();
    ConfirmWatchAdPanel& SetCountDown(int countdown);   // seconds until it is cancelled

    void OnShow() override;
    void OnHide() override;
    void OnConfirmButtonClicked() override;

private:
    void FollowState(RewardedVideos::State state);
    Routine CountDown(int seconds);
    Routine Watch();

    AdVideoType videoType = AdVideoType::Voucher;
    std::function<void()> onWatched;
    int subscription = 0;
    bool isWatching = false;
};
