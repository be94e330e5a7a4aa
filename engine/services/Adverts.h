#pragma once

// Adverts that stand beside or between the game's own pictures. The stand-in has none to show and keeps
// nobody waiting.
class Adverts {
public:
    virtual ~Adverts() = default;
    // With so many pixels between it and each side of the screen; shows as soon as one is loaded.
    virtual void ShowNativeAd(int /*left*/, int /*top*/, int /*right*/, int /*bottom*/) {}
    virtual void HideNativeAd() {}
    virtual void CloseNativeAd() {}   // hides it for good, and loads another
    virtual bool isCurrentAdUnionNativeShowing() { return false; }
    virtual void ShowBanner() {}
    virtual void HideBanner() {}
    virtual void ShowInterstitial() {}
    virtual void ShowSplash() {}
};
