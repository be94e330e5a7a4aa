#pragma once

#include "engine/Value.h"
#include "engine/services/Adverts.h"

#include <optional>

class NativeObject;

// The publisher's adverts that pay nothing. The game shows only native ones, in the shop and in the app.
class AdUnionAdverts : public Adverts {
public:
    void LoadNewNativeAd();

    void ShowNativeAd(int left, int top, int right, int bottom) override;
    void HideNativeAd() override;
    void CloseNativeAd() override;
    bool isCurrentAdUnionNativeShowing() override { return isShowing; }
    void ShowBanner() override;
    void HideBanner() override;
    void ShowInterstitial() override;
    void ShowSplash() override;

private:
    void OnNativeCall(const std::string& method, const Value::List& arguments);
    void PlaceNative();

    Value nativeListener, nativeView, bannerView;
    std::optional<Value::List> wantedMargins;   // of one that shall show once it has loaded
    bool shouldShow = false;                    // not one that the player has closed
    bool isShowing = false;
    bool isInShop = false;
};
