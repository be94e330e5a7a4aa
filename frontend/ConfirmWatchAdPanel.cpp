#include "frontend/ConfirmWatchAdPanel.h"

#include "core/config/L10NManager.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"

#include <utility>

REGISTER_COMPONENT(ConfirmWatchAdPanel) {
    Field("confirmButtonIcon", &ConfirmWatchAdPanel::confirmButtonIcon);
    Field("countDownText", &ConfirmWatchAdPanel::countDownText);
}

using State = RewardedVideos::State;

ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetAdVideoType(AdVideoType adVideoType) {
    videoType = adVideoType;
    return *this;
}
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetAdConfirmCallBack(std::function<void()> completeCallback) {
    onWatched = std::move(completeCallback);
    return *this;
}
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetShowConfirmButtonIcon() {
    confirmButtonIcon->object->SetActive(true);
    return *this;
}
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetCountDown(int countdown) {
    countDownText->object->SetActive(true);
    StartRoutine(CountDown(countdown), "CountDown");
    return *this;
}

void ConfirmWatchAdPanel::OnShow() {
    ConfirmPanel::OnShow();
    confirmButtonIcon->object->SetActive(false);
    countDownText->object->SetActive(false);
    isWatching = false;
    RewardedVideos& videos = Service<RewardedVideos>();
    FollowState(videos.CurrentState());
    subscription = videos.StateChanged.Add(this, &ConfirmWatchAdPanel::FollowState);
}

void ConfirmWatchAdPanel::OnHide() {
    Service<RewardedVideos>().StateChanged.Remove(subscription);
    StopRoutine("CountDown");
    onWatched = nullptr;
    ConfirmPanel::OnHide();
}

void ConfirmWatchAdPanel::FollowState(State state) {
    const char* keys[] = {"", "ConfirmPanel.WatchAd.Loading", "ConfirmPanel.WatchAd.Reload",
                          "ConfirmPanel.WatchAd.Confirm", "ConfirmPanel.WatchAd.Confirm"};
    if (state == State::NotLoaded) return;
    SetConfirmButtonText(L10NManager::GetCurrentL10NContentByKey(keys[static_cast<int>(state)]));
    confirmButton->SetInteractable(state != State::Loading);
}

Routine ConfirmWatchAdPanel::CountDown(int seconds) {
    for (; seconds > 0; --seconds) {
        countDownText->SetText(std::to_string(seconds));
        co_await Seconds(1);
    }
    cancelButton->Click();
}

void ConfirmWatchAdPanel::OnConfirmButtonClicked() {
    State state = Service<RewardedVideos>().CurrentState();
    if (state == State::NotLoaded || state == State::LoadingForLong) {
        Service<RewardedVideos>().Load();
    } else if (state != State::Loading && !isWatching) {
        StartRoutine(Watch());
    }
}

// Without a provider of videos the reward comes after a wait.
Routine ConfirmWatchAdPanel::Watch() {
    isWatching = true;
    StopRoutine("CountDown");
    countDownText->object->SetActive(false);
    confirmButton->SetInteractable(false);
    cancelButton->SetInteractable(false);
    bool isEarned = co_await Service<RewardedVideos>().Show(static_cast<int>(videoType));
    isWatching = false;
    confirmButton->SetInteractable(true);
    cancelButton->SetInteractable(true);
    if (!isEarned) co_return;
    std::function<void()> reward = std::exchange(onWatched, nullptr);
    ConfirmPanel::OnConfirmButtonClicked();
    if (reward) reward();
}
