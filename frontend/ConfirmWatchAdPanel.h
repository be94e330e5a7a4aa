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

// The dialog that offers a reward for watching a video. Its confirm button says whether there is one.
//
//     ConfirmWatchAdPanel::Offer(AdVideoType::Voucher, GiveVoucher, {.content = "Shop.Video.Text"});
class ConfirmWatchAdPanel : public ConfirmPanel {
public:
    Ref<Image> confirmButtonIcon;
    Ref<Label> countDownText;
    Ref<Button> closeButton;   // leaves without an answer

    // None when the dialog can't be loaded. The buttons of the question say "watch" and "cancel" unless they
    // have texts of their own.
    static Ref<ConfirmWatchAdPanel> Offer(AdVideoType type, std::function<void()> reward, Question question);

    ConfirmWatchAdPanel& SetAdVideoType(AdVideoType adVideoType);
    ConfirmWatchAdPanel& SetAdConfirmCallBack(std::function<void()> completeCallback);   // watched to the end
    ConfirmWatchAdPanel& SetShowConfirmButtonIcon();
    ConfirmWatchAdPanel& SetShowCloseButton();
    ConfirmWatchAdPanel& SetCountDown(int countdown);   // seconds until it is cancelled
    ConfirmWatchAdPanel& SetConfirmButtonInteractable(bool enable);
    // Whoever has confirmed while a video was loading no longer waits for it.
    ConfirmWatchAdPanel& SetHasCancelled(bool cancelled);

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnCancel() override;
    void OnConfirmButtonClicked() override;

private:
    void FollowState(AdVideoLoadStatus state);
    void OnLoadFailed();
    Routine CountDown(int seconds);
    Routine WaitAndWatch();
    Routine Watch();
    void SetWatching(bool value);

    AdVideoType videoType = AdVideoType::Voucher;
    std::function<void()> onWatched;
    bool isWatching = false, hasCancelled = false;
    int secondsToChoose = 0;
};
