#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "social/FansData.h"

class Button;
class Label;
class NewableBase;
class NewableItem;
class RawImage;
class Rect;
class Slider;
class TabSwitcher;

enum class KorvaleSystemTab { Fans = 0, Weapon = 1, Skin = 2, Blog = 3, Data = 4, System = 5 };

enum class NewableRefreshFlags { Fans = 1, Weapon = 2, Skin = 4, Blog = 8, Data = 16, All = -1 };
constexpr NewableRefreshFlags operator|(NewableRefreshFlags a, NewableRefreshFlags b) {
    return static_cast<NewableRefreshFlags>(static_cast<int>(a) | static_cast<int>(b));
}

// What a tab shows. A stage has a camera of its own, which takes the place of the blurred room.
struct KorvalePage {
    Ref<SceneObject> page;
    Ref<SceneObject> stage;   // may be missing
};

// The social app on the player's phone, opened with the Menu action. While it is shown the room is a still
// picture, the player takes no input and the on-screen controls are hidden.
class KorvaleSystem : public Component {
public:
    Ref<SceneObject> dynamicUIRoot, pagesRoot, objectRoot;   // active only while the app is shown
    Ref<TabSwitcher> tabSwitcher;
    std::vector<KorvalePage> pages;   // in the order of the tabs
    Ref<RawImage> backdrop;
    Ref<SceneObject> bottomBar;
    Ref<Button> closeButton;
    Ref<Slider> chargeProgressbar;
    Ref<Label> chargingInfoLabel;
    Ref<Rect> nativeAdContainer;
    Ref<SceneObject> nativeAdBackground;
    Ref<Rect> korvaleHome;   // the button of the room that opens the app; may be missing
    Ref<NewableBase> fansNewable, swordNewableGroup, skinNewableGroup, dataNewable;
    Ref<NewableItem> blogNewable;
    std::string openAudio, chargeStartAudio, chargeCompleteAudio;

    static inline bool canShow = true;
    static inline Event<> OnOpened, OnClosed;
    static inline Event<int> OnPlotIDChanged;   // with the chapter, at every opening

    static bool IsShow();
    // It is shown and no dialog lies over it: only then may a page read presses.
    static bool HasInput();
    static void Open();
    static void Open(KorvaleSystemTab entry, bool enterCharge);
    static void Close();
    // Pages of the app keep it open, and its tabs as they are.
    static void SetCanHide(bool value);
    static void SetSwitchable(bool value);
    static void ShowButtonBar(bool show);
    static void OpenChangeSkinColorPanel(bool open);
    static void RefreshNewable(NewableRefreshFlags flags);
    static void ShowNativeAd();
    static int PlotID();

    // Fans come, or go when `count` is below 0.
    static void AddFans(int count, bool showMessage);
    static void SetFansCount(int count);
    static inline Event<const FansData&> OnFansDataChanged;
    static inline const ResetAtStop reset{canShow, OnOpened, OnClosed, OnPlotIDChanged, OnFansDataChanged};
    // The player's place among the famous.
    static int GetRankByFansCount(int fansCount);
    static std::string GetCurrentRankDisplayString();

    void Show();
    void ShowAndCharge(float chargeDuration);   // it can't be closed until J3 is charged
    void Hide();
    void ShowOrHideKorvaleHome(bool show);

    void OnCreate() override;
    void OnUpdate() override;

private:
    void SetShown(bool value);
    void FreezeRoom();
    void UnlockTabs(int plotIndex);
    void ShowPage(int tab);
    Routine Charge(float duration);

    Ref<SceneObject> mainCamera;
    bool isShow = false;
    bool canHide = true;
    bool isCharging = false;
    int plotID = 0;
    double changedAt = -1;   // real time; when it was last shown or hidden
};
