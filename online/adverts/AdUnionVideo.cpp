#include "online/adverts/AdUnionVideo.h"

#include "engine/Log.h"
#include "engine/runtime/EndOfFrame.h"
#include "engine/services/BuildSettings.h"
#include "online/UmengManager.h"
#include "online/adverts/AdUnionQiroManager.h"
#include "online/platform/AdUnionContext.h"
#include "ui/hud/HintMessagePanel.h"

using namespace AdUnionContext;

AdUnionVideo::AdUnionVideo() {
    SetState(AdVideoLoadStatus::NotLoad);
    listener = Listen("com.mobQiro.adunion.listener.OnAuRewardVideoAdListener",
                      [this](const std::string& method, const Value::List& arguments) {
                          OnLibraryCall(method, arguments);
                      });
}

void AdUnionVideo::TryReload(bool isLoadManually) {
    constexpr float Patience = 10;   // real seconds, then the player may ask anew
    if (GetCurrentVideoLoadStatus() == AdVideoLoadStatus::IsLoading ||
        GetCurrentVideoLoadStatus() == AdVideoLoadStatus::HasLoaded)
        return;
    const std::string position = BuildSettings::Text("adVideoPosition");
    if (!AdUnionQiroManager::IsValidPositionId(position)) {
        Log::Error("无效的广告位ID：", position);
        return SetState(AdVideoLoadStatus::InvalidPositionId);
    }
    m_IsLoadManually = isLoadManually;
    SetState(AdVideoLoadStatus::IsLoading);
    videoAd = Bridge().New("com.mobQiro.adunion.AdUnionRewardVideo", {GetActivity(), position, listener});
    Timers::Cancel(longLoad);
    longLoad = Timers::AfterReal(Patience, [this] {
        if (GetCurrentVideoLoadStatus() == AdVideoLoadStatus::IsLoading)
            SetState(AdVideoLoadStatus::IsLoadingAndWaitForReloadManully);
    });
}

Task<bool> AdUnionVideo::Show(int kind) {
    if (GetCurrentVideoLoadStatus() == AdVideoLoadStatus::InvalidPositionId) {
        const bool hasWaited = co_await RewardedVideos::Show(kind);
        TryReload(false);
        co_return hasWaited;
    }
    if (hasShowed || !videoAd) co_return false;
    adVideoType = kind;
    hasShowed = true;
    isCompleted = false;
    Bridge().RunOnUiThread([video = videoAd, this] {
        if (Bridge().CallOn(video, "isReady").AsBool()) return void(Bridge().CallOn(video, "show"));
        LogUtils::print("请先初始化广告");
        EndOfFrameQueue::AddFromThread([this] { OnLibraryCall("onVideoAdClosed", {}); });
    });
    while (hasShowed) co_await NextFrame();
    co_await NextFrame();   // "closed" may come just before "complete"
    co_return isCompleted;
}

void AdUnionVideo::OnLibraryCall(const std::string& method, const Value::List& arguments) {
    if (method == "onVideoAdLoaded") {
        Log::Info("视频广告加载完成 ");
        SetState(AdVideoLoadStatus::HasLoaded);
    } else if (method == "onVideoAdShow" || method == "onVideoAdClicked") {
        if (method == "onVideoAdShow") Log::Info("视频广告显示并播放 ");
        UmengManager::SendEventVideoAd(method == "onVideoAdShow", static_cast<AdVideoType>(adVideoType));
    } else if (method == "onVideoAdComplete" || method == "onVideoAdClosed") {
        if (method == "onVideoAdComplete") Log::Info("视频播放完成 ");
        isCompleted |= method == "onVideoAdComplete";
        if (!std::exchange(hasShowed, false)) return;
        // Also one that was closed early or had expired is of no more use.
        SetState(AdVideoLoadStatus::NotLoad);
        TryReload(false);
    } else if (method == "onVideoAdFailed") {
        Log::Error("视频广告加载失败 ", TextAt(arguments, 0));
        hasShowed = false;
        if (std::exchange(m_IsLoadManually, false))
            HintMessagePanel::Instance()->ShowPopMessage("Hint.Advertisement.LoadFailed");
        FailLoading();
    }
}
