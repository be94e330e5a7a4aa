#include "social/KorvaleSystem.h"

#include "engine/services/Adverts.h"
#include "engine/services/Service.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "ui/framework/UIManager.h"
#include "ui/selection/SelectableFrame.h"
#include "ui/widgets/TabSwitcher.h"

REGISTER_COMPONENT(KorvaleSystem) {
    Field("dynamicUIRoot", &KorvaleSystem::dynamicUIRoot);
    Field("closeButton", &KorvaleSystem::closeButton);
    Field("tabSwitcher", &KorvaleSystem::tabSwitcher);
    Field("nativeAdContainer", &KorvaleSystem::nativeAdContainer);
    Operation("Show", &KorvaleSystem::Show);
}

static Ref<KorvaleSystem> instance;   // of the present scene

void KorvaleSystem::OnCreate() {
    instance = this;
    canShow = true;
    dynamicUIRoot->SetActive(false);
    closeButton->onClick.Add(this, &KorvaleSystem::Hide);
}

bool KorvaleSystem::IsShow() { return instance && instance->isShow; }
void KorvaleSystem::Open() {
    if (instance) instance->Show();
}
void KorvaleSystem::Close() {
    if (instance) instance->Hide();
}

void KorvaleSystem::SetCanHide(bool value) {
    if (!instance) return;
    instance->canHide = value;
    instance->closeButton->object->SetActive(value);
}

void KorvaleSystem::SetSwitchable(bool value) {
    if (instance && instance->tabSwitcher) instance->tabSwitcher->SetSwitchable(value);
}

void KorvaleSystem::ShowNativeAd() {
    if (!IsShow() || !instance->nativeAdContainer) return;
    Box place = instance->nativeAdContainer->ScreenBox();
    float height = Canvas::ScreenSize().y;   // adverts are placed from the top
    Service<Adverts>().ShowNative(Truncate(place.low.x), Truncate(height - place.high.y),
                                  Truncate(place.high.x), Truncate(height - place.low.y));
}

void KorvaleSystem::SetShown(bool value) {
    isShow = value;
    Ref<TouchControllerManager> touch = TouchControllerManager::instance;
    if (touch) touch->ShowTouchController(!value, false);
    PlayerInputManager::SetPlayerActionEnabled(!value);
    dynamicUIRoot->SetActive(value);
}

void KorvaleSystem::Show() {
    if (!canShow || isShow) return;
    shownAt = Time::Real();
    SetShown(true);
    if (tabSwitcher) tabSwitcher->RefreshTabIndex();
    OnOpened();
}

// The press that has opened it must not close it again.
void KorvaleSystem::Hide() {
    constexpr double shortestStay = 0.2;
    if (!isShow || !canHide || !Time::HasCome(Time::Real(), shownAt + shortestStay)) return;
    SetShown(false);
    OnClosed();
    SelectableFrame::Clear();
    Service<Adverts>().HideNative();
}

void KorvaleSystem::OnUpdate() {
    if (isShow) {
        PlayerInputManager::SetPlayerActionEnabled(false);   // a dialog that closes over it switches them on
        if (PlayerInputManager::GetButtonDown(InputConsts::UICancel) && !UIManager::FocusAtFrameStart())
            Hide();
    } else if (PlayerInputManager::GetButtonDown(InputConsts::Menu) && !UIManager::FocusAtFrameStart()) {
        Show();
    }
}
