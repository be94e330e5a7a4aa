#include "online/adverts/AdUnionAdverts.h"

#include "engine/Log.h"
#include "engine/services/BuildSettings.h"
#include "online/UmengManager.h"
#include "online/platform/AdUnionContext.h"
#include "social/KorvaleSystem.h"

using namespace AdUnionContext;

namespace {

constexpr int MATCH_PARENT = -1, WRAP_CONTENT = -2, GRAVITY_BOTTOM = 80;
[[maybe_unused]] constexpr int GRAVITY_CENTER = 17, GRAVITY_TOP = 48;
const std::string AdListeners = "com.mobQiro.adunion.listener.";

void RemoveView(const Value& view) {
    if (!view.IsNone())
        Bridge().RunOnUiThread([view] { Bridge().CallOn(GetRootLayout(), "removeView", {view}); });
}

}   // namespace

// --- Native

void AdUnionAdverts::LoadNewNativeAd() {
    if (nativeListener.IsNone()) {
        nativeListener = Listen(AdListeners + "AuNativeAdListener",
                                [this](const std::string& method, const Value::List& arguments) {
                                    OnNativeCall(method, arguments);
                                });
    }
    shouldShow = true;
    const Value size =
        AsValue(Bridge().New("com.mobQiro.adunion.model.NativeAdSize", {MATCH_PARENT, WRAP_CONTENT}));
    Bridge().New("com.mobQiro.adunion.AdUnionNative",
                 {GetActivity(), BuildSettings::Text("adNativePosition"), size, nativeListener});
}

void AdUnionAdverts::ShowNativeAd(int left, int top, int right, int bottom) {
    if (nativeListener.IsNone()) LoadNewNativeAd();
    wantedMargins = Value::List{left, top, right, bottom};
    isInShop = !KorvaleSystem::IsShow();
    PlaceNative();
}

void AdUnionAdverts::PlaceNative() {
    if (!wantedMargins || nativeView.IsNone() || isShowing || !shouldShow) return;
    isShowing = true;
    Bridge().RunOnUiThread([view = nativeView, margins = *wantedMargins] {
        Ref<NativeObject> root = GetRootLayout();
        if (Bridge().CallOn(root, "indexOfChild", {view}).AsInt() >= 1)
            Bridge().CallOn(root, "removeView", {view});
        Ref<NativeObject> layout =
            Bridge().New("android.widget.RelativeLayout$LayoutParams", {MATCH_PARENT, WRAP_CONTENT});
        Bridge().CallOn(layout, "setMargins", margins);
        Bridge().CallOn(AsObject(view), "setLayoutParams", {AsValue(layout)});
        Bridge().CallOn(root, "addView", {view});
    });
}

void AdUnionAdverts::HideNativeAd() {
    wantedMargins.reset();
    if (std::exchange(isShowing, false)) RemoveView(nativeView);
}

void AdUnionAdverts::CloseNativeAd() {
    HideNativeAd();
    nativeView = {};
    LoadNewNativeAd();
}

void AdUnionAdverts::OnNativeCall(const std::string& method, const Value::List& arguments) {
    if (method == "onNativeAdLoaded") {
        Log::Info("原生广告加载成功");
        nativeView = arguments.at(0);
        PlaceNative();
    } else if (method == "onNativeAdError") {
        Log::Error("原生广告加载失败：", TextAt(arguments, 0));
    } else if (method == "onNativeAdClosed") {
        HideNativeAd();
        shouldShow = false;
    } else if (method == "onNativeAdExposure" || method == "onNativeAdClicked") {
        UmengManager::SendEventNativeAd(method == "onNativeAdClicked", isInShop);
    }
}

// --- The other kinds

void AdUnionAdverts::ShowBanner() {
    Log::Info("loadBanner---");
    const Value listener = Listen(AdListeners + "OnAuBannerAdListener", [this](const std::string& method,
                                                                               const Value::List& arguments) {
        if (method == "onBannerFailed") Log::Info("Banner onBannerLoadFailed:", TextAt(arguments, 0));
        if (method == "onBannerClosed") {
            Log::Info("close Banner");
            HideBanner();
        }
        if (method != "onBannerLoaded") return;
        Log::Info("Banner loaded");
        bannerView = arguments.at(0);
        Bridge().RunOnUiThread([view = bannerView] {
            Ref<NativeObject> layout = Bridge().New("android.widget.FrameLayout$LayoutParams",
                                                    {MATCH_PARENT, WRAP_CONTENT, GRAVITY_BOTTOM});
            Bridge().CallOn(GetRootLayout(), "addView", {view, AsValue(layout)});
        });
    });
    Bridge().CallOn(Bridge().New("com.mobQiro.adunion.AdUnionBanner",
                                 {GetActivity(), BuildSettings::Text("adBannerPosition"), listener}),
                    "loadAd");
}

void AdUnionAdverts::HideBanner() { RemoveView(std::exchange(bannerView, {})); }

void AdUnionAdverts::ShowInterstitial() {
    auto advert = std::make_shared<Ref<NativeObject>>();
    const Value listener =
        Listen(AdListeners + "OnAuInterstitialAdListener",
               [advert](const std::string& method, const Value::List& arguments) {
                   if (method == "onInterstitialLoadFailed")
                       Log::Info("interstitial onInterstitialLoadFailed---：", TextAt(arguments, 0));
                   if (method == "onInterstitialClosed") Log::Info("close interstitial");
                   if (method != "onInterstitialLoaded") return;
                   Log::Info("interstitial loaded---");
                   ToastUtils::showToast("插屏广告加载完毕");
                   Bridge().RunOnUiThread([advert] { Bridge().CallOn(*advert, "show"); });
               });
    *advert = Bridge().New("com.mobQiro.adunion.AdUnionInterstitial",
                           {GetActivity(), BuildSettings::Text("adInterstitialPosition"), listener});
}

void AdUnionAdverts::ShowSplash() {
    const Value frame = AsValue(Bridge().New("android.widget.FrameLayout", {GetActivity()}));
    // Dismissed, failed or clicked: it goes.
    const Value listener =
        Listen(AdListeners + "OnAuSplashAdListener", [frame](const std::string&, const Value::List&) {
            Log::Info("splash clo loaded");
            RemoveView(frame);
        });
    const Value::List arguments{GetActivity(), frame, BuildSettings::Text("adSplashPosition"), listener};
    Bridge().RunOnUiThread([frame, arguments] {
        Bridge().CallOn(GetRootLayout(), "addView", {frame});
        Bridge().CallOn(Bridge().New("com.mobQiro.adunion.AdUnionSplash"), "loadSplashAd", arguments);
    });
}
