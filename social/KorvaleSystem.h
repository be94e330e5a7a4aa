#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "social/FansData.h"

class Button;
class Rect;
class TabSwitcher;

// The social app on the player's phone, opened with the Menu action. While it is shown the player takes no
// input and the on-screen controls are hidden.
class KorvaleSystem : public Component {
public:
    Ref<SceneObject> dynamicUIRoot;   // all that shows only while the app does
    Ref<Button> closeButton;
    Ref<TabSwitcher> tabSwitcher;   // may be missing
    Ref<Rect> nativeAdContainer;    // may be missing

    static inline bool canShow = true;
    static inline Event<> OnOpened, OnClosed;

    static bool IsShow();
    static void Open();
    static void Close();
    // Pages of the app keep it open, and its tabs as they are.
    static void SetCanHide(bool value);
    static void SetSwitchable(bool value);
    static void ShowNativeAd();

    // Fans come, or go when `count` is below 0.
    static void AddFans(int count, bool showMessage);
    static inline Event<const FansData&> OnFansDataChanged;
    static inline const ResetAtStop reset{canShow, OnOpened, OnClosed, OnFansDataChanged};
    // The player's place among the famous.
    static int GetRankByFansCount(int fansCount);
    static std::string GetCurrentRankDisplayString();

    void Show();
    void Hide();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void SetShown(bool value);
    bool isShow = false;
    bool canHide = true;
    double shownAt = 0;   // real time
};
