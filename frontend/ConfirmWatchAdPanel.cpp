#include "frontend/ConfirmWatchAdPanel.h"

#include "core/config/L10NManager.h"
#include "engine/Log.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "online/adverts/AdUnionQiroManager.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"

#include <utility>

REGISTER_ENUM(AdVideoType) {
    const char* names[] = {"Voucher",   "Diriva",          "UnlockFan",         "DailyReward",
                           "Revive",    "ShopMembership",  "UnlockCommentator", "FansGift",
                           "SwordPart", "WeakenChallenge", "DailyChallenge"};
    for (int i = 0; i < std::ssize(names); ++i) Member(names[i], static_cast<AdVideoType>(i));
}

REGISTER_COMPONENT(ConfirmWatchAdPanel) {
    Field("confirmButtonIcon", &ConfirmWatchAdPanel::confirmButtonIcon);
    Field("countDownText", &ConfirmWatchAdPanel::countDownText);
    Field("closeButton", &ConfirmWatchAdPanel::closeButton);
}

static constexpr const char* WatchKey = "ConfirmPanel.WatchAd.Confirm";
static constexpr const char* CancelKey = "ConfirmPanel.WatchAd.Cancel";

static std::string TextOf(const char* key) { return L10NManager::GetCurrentL10NContentByKey(key); }

Ref<ConfirmWatchAdPanel> ConfirmWatchAdPanel::Offer(AdVideoType type, std::function<void()> reward,
                                                    Question question) {
    Ref<ConfirmWatchAdPanel> panel = UIManager::Instance()->ShowUIForm<ConfirmWatchAdPanel>();
    if (!panel) return nullptr;
    const Question usual;
    bool saysWatch = question.confirm == usual.confirm;
    if (saysWatch) question.confirm = WatchKey;
    if (question.title.empty()) question.title = "ConfirmPanel.WatchAd.Title";
    if (question.cancel == usual.cancel) question.cancel = CancelKey;
    question.mustBeRead = true;   // a video takes half a minute
    panel->Fill(std::move(question));
    panel->SetAdVideoType(type).SetAdConfirmCallBack(std::move(reward)).SetShowConfirmButtonIcon();
    if (saysWatch) panel->FollowState(Service<RewardedVideos>().GetCurrentVideoLoadStatus());
    return panel;
}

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
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetShowCloseButton() {
    closeButton->object->SetActive(true);
    return *this;
}
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetCountDown(int countdown) {
    secondsToChoose = countdown;
    countDownText->object->SetActive(true);
    StopRoutine("CountDown");
    StartRoutine(CountDown(countdown), "CountDown");
    return *this;
}
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetConfirmButtonInteractable(bool enable) {
    confirmButton->SetInteractable(enable);
    return *this;
}

ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetHasCancelled(bool cancelled) {
    hasCancelled = cancelled;
    return *this;
}

// --- Showing and hiding

void ConfirmWatchAdPanel::OnAwake() {
    ConfirmPanel::OnAwake();
    closeButton->onClick.Add(this, &ConfirmWatchAdPanel::Close);
    // Whoever a phone calls away may choose when he is back.
    Service<Device>().WentToBackground.Add(this, [this] {
        if (IsShow() && countDownText->object->IsActive()) SetCountDown(secondsToChoose);
    });
}

void ConfirmWatchAdPanel::OnShow() {
    ConfirmPanel::OnShow();
    confirmButtonIcon->object->SetActive(false);
    countDownText->object->SetActive(false);
    closeButton->object->SetActive(false);
    SetWatching(false);
    SetHasCancelled(false);
    RewardedVideos& videos = Service<RewardedVideos>();
    FollowState(videos.GetCurrentVideoLoadStatus());
    videos.onCurrentVideoLoadStatusChanged.Add(this, &ConfirmWatchAdPanel::FollowState);
    videos.LoadFailed.Add(this, &ConfirmWatchAdPanel::OnLoadFailed);
}

// What still runs belongs to this showing: it must not answer the next one.
void ConfirmWatchAdPanel::OnHide() {
    RewardedVideos& videos = Service<RewardedVideos>();
    videos.onCurrentVideoLoadStatusChanged.Remove(this, &ConfirmWatchAdPanel::FollowState);
    videos.LoadFailed.Remove(this, &ConfirmWatchAdPanel::OnLoadFailed);
    StopRoutine("CountDown");
    StopRoutine("Watch");
    SetHasCancelled(true);
    onWatched = nullptr;
    ConfirmPanel::OnHide();
}

Routine ConfirmWatchAdPanel::CountDown(int seconds) {
    for (; seconds > 0; --seconds) {
        countDownText->SetText(std::to_string(seconds));
        co_await Seconds(1);
    }
    OnCancelButtonClicked();
}

// --- The video

void ConfirmWatchAdPanel::FollowState(AdVideoLoadStatus state) {
    const char* keys[] = {"", "ConfirmPanel.WatchAd.Loading", "ConfirmPanel.WatchAd.Reload", WatchKey,
                          WatchKey};
    if (state == AdVideoLoadStatus::NotLoad || isWatching) return;
    SetConfirmButtonText(TextOf(keys[static_cast<int>(state)]));
    SetConfirmButtonInteractable(state != AdVideoLoadStatus::IsLoading);
}

void ConfirmWatchAdPanel::OnLoadFailed() {
    SetHasCancelled(true);
    SetConfirmButtonInteractable(true).SetShowConfirmButtonIcon();
    SetConfirmButtonText(TextOf(WatchKey)).SetCancelButtonText(TextOf(CancelKey));
}

void ConfirmWatchAdPanel::OnConfirmButtonClicked() {
    AdVideoLoadStatus state = Service<RewardedVideos>().GetCurrentVideoLoadStatus();
    if (state == AdVideoLoadStatus::NotLoad || state == AdVideoLoadStatus::IsLoadingAndWaitForReloadManully) {
        Service<RewardedVideos>().LoadNewVideoAd();
    } else if (state == AdVideoLoadStatus::IsLoading) {
        FollowState(state);
        SetHasCancelled(false);
        StartRoutine(WaitAndWatch(), "Watch");
    } else if (!isWatching && AdUnionQiroManager::MayPlayVideoAd(videoType)) {
        StartRoutine(Watch(), "Watch");
    }
}

void ConfirmWatchAdPanel::OnCancel() {
    if (!isWatching) ConfirmPanel::OnCancel();
}

void ConfirmWatchAdPanel::SetWatching(bool value) {
    isWatching = value;
    confirmButton->SetInteractable(!value);
    cancelButton->SetInteractable(!value);
    closeButton->SetInteractable(!value);
}

Routine ConfirmWatchAdPanel::WaitAndWatch() {
    co_await Until([this] {
        return hasCancelled ||
               Service<RewardedVideos>().GetCurrentVideoLoadStatus() != AdVideoLoadStatus::IsLoading;
    });
    if (!hasCancelled) OnConfirmButtonClicked();
}

// The dialog stays until the video is over: who breaks it off may still choose. Without a provider of videos
// the reward comes after a wait.
Routine ConfirmWatchAdPanel::Watch() {
    RewardedVideos& videos = Service<RewardedVideos>();
    if (videos.GetCurrentVideoLoadStatus() == AdVideoLoadStatus::InvalidPositionId) {
        std::string explanation = TextOf("ConfirmPanel.WatchAd.InvalidPositionId");
        HintMessagePanel::Instance()->ShowPopMessage(explanation);
        SetContent(explanation);   // it outlasts the message
        Log::Warning("无效的广告位ID，等待15秒后获取奖励");
    }
    StopRoutine("CountDown");
    countDownText->object->SetActive(false);
    SetWatching(true);
    bool isEarned = co_await AdUnionQiroManager::PlayVideoAd(videoType);
    SetWatching(false);
    FollowState(videos.GetCurrentVideoLoadStatus());
    if (!isEarned) co_return;
    std::function<void()> reward = std::exchange(onWatched, nullptr);
    ConfirmPanel::OnConfirmButtonClicked();
    if (reward) reward();
}
