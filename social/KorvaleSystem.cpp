#include "social/KorvaleSystem.h"

#include "core/save/CurrentPlot.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/Scenes.h"
#include "engine/graphics/Graphics.h"
#include "engine/services/Adverts.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "player/input/TouchControllerManager.h"
#include "social/AppPage.h"
#include "social/skins/SkinSystem.h"
#include "swordcasting/BackpackData.h"
#include "ui/framework/BaseUIForm.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/hud/HudHintManager.h"
#include "ui/newable/NewableItem.h"
#include "ui/selection/SelectableFrame.h"
#include "ui/widgets/TabSwitcher.h"

#include <algorithm>

REGISTER_ENUM(KorvaleSystemTab) {
    Member("Fans", KorvaleSystemTab::Fans);
    Member("Weapon", KorvaleSystemTab::Weapon);
    Member("Skin", KorvaleSystemTab::Skin);
    Member("Blog", KorvaleSystemTab::Blog);
    Member("Data", KorvaleSystemTab::Data);
    Member("System", KorvaleSystemTab::System);
}

REGISTER_RECORD(KorvalePage) {
    Field("page", &KorvalePage::page);
    Field("stage", &KorvalePage::stage);
}

REGISTER_COMPONENT(KorvaleSystem) {
    Order(-1);   // the press that closes a page must find the app still locked
    Field("dynamicUIRoot", &KorvaleSystem::dynamicUIRoot);
    Field("pagesRoot", &KorvaleSystem::pagesRoot);
    Field("objectRoot", &KorvaleSystem::objectRoot);
    Field("tabSwitcher", &KorvaleSystem::tabSwitcher);
    Field("pages", &KorvaleSystem::pages);
    Field("backdrop", &KorvaleSystem::backdrop);
    Field("bottomBar", &KorvaleSystem::bottomBar);
    Field("closeButton", &KorvaleSystem::closeButton);
    Field("chargeProgressbar", &KorvaleSystem::chargeProgressbar);
    Field("chargingInfoLabel", &KorvaleSystem::chargingInfoLabel);
    Field("nativeAdContainer", &KorvaleSystem::nativeAdContainer);
    Field("nativeAdBackground", &KorvaleSystem::nativeAdBackground);
    Field("korvaleHome", &KorvaleSystem::korvaleHome);
    Field("fansNewable", &KorvaleSystem::fansNewable);
    Field("swordNewableGroup", &KorvaleSystem::swordNewableGroup);
    Field("skinNewableGroup", &KorvaleSystem::skinNewableGroup);
    Field("blogNewable", &KorvaleSystem::blogNewable);
    Field("dataNewable", &KorvaleSystem::dataNewable);
    Field("openAudio", &KorvaleSystem::openAudio);
    Field("chargeStartAudio", &KorvaleSystem::chargeStartAudio);
    Field("chargeCompleteAudio", &KorvaleSystem::chargeCompleteAudio);
    Operation("Show", &KorvaleSystem::Show);
}

static Ref<KorvaleSystem> instance;   // of the present scene

void KorvaleSystem::OnCreate() {
    instance = this;
    canShow = true;
    for (const Ref<SceneObject>& root : {dynamicUIRoot, pagesRoot, objectRoot}) root->SetActive(false);
    closeButton->onClick.Add(this, &KorvaleSystem::Hide);
    tabSwitcher->onTabChanged.Add(this, &KorvaleSystem::ShowPage);
    blogNewable->SetCallback([] { CurrentPlot().hasNewBlog = false; });
    BackpackData::OnNewItemDicChanged.Add(this, [] {
        if (IsShow()) RefreshNewable(NewableRefreshFlags::Weapon | NewableRefreshFlags::Skin);
    });
}

bool KorvaleSystem::IsShow() { return instance && instance->isShow; }
int KorvaleSystem::PlotID() { return instance ? instance->plotID : 0; }
// A press that opens a form over the app, or closes it, is not for the app as well.
bool KorvaleSystem::HasInput() {
    return IsShow() && !UIManager::FocusAtFrameStart() && !UIManager::CurrentFocusPanel();
}

void KorvaleSystem::Open() {
    if (instance) instance->Show();
}

void KorvaleSystem::Open(KorvaleSystemTab entry, bool enterCharge) {
    constexpr float ChargeSeconds = 20;
    if (!instance) return;
    if (enterCharge) {
        instance->ShowAndCharge(ChargeSeconds);
    } else {
        instance->Show();
    }
    if (IsShow()) instance->tabSwitcher->Toggles().at(static_cast<size_t>(entry))->SetOn(true);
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
    if (instance) instance->tabSwitcher->SetSwitchable(value);
    // Something may have come while the tabs were locked.
    if (value) RefreshNewable(NewableRefreshFlags::All);
}

void KorvaleSystem::ShowButtonBar(bool show) {
    if (instance) instance->bottomBar->SetActive(show);
}

void KorvaleSystem::OpenChangeSkinColorPanel(bool open) {
    SkinSystem::currentSkinSystemMode = open ? SkinSystemMode::SkinColor : SkinSystemMode::SkinPart;
    if (instance) instance->tabSwitcher->object->SetActive(!open);
    ShowButtonBar(!open);
    if (open) Service<Analytics>().Send("OpenNanoPaint");
}

void KorvaleSystem::RefreshNewable(NewableRefreshFlags flags) {
    if (!instance || !HasCurrentPlot()) return;
    auto mark = [flags](NewableRefreshFlags flag, const Ref<NewableBase>& badge, bool isNew) {
        if (static_cast<int>(flags) & static_cast<int>(flag)) badge->SetIsNew(isNew);
    };
    auto anyNew = [](const OrderedMap<int, bool>& marks) {
        return std::ranges::any_of(marks, [](const auto& entry) { return entry.second; });
    };
    const GamePlotData& plot = CurrentPlot();
    mark(NewableRefreshFlags::Fans, instance->fansNewable, anyNew(plot.newUnlockedFansIdDict));
    const BackpackData& backpack = BackpackData::Instance();
    mark(NewableRefreshFlags::Weapon, instance->swordNewableGroup,
         backpack.CheckParticularCatagoryNewItem(ItemType::SwordPart));
    mark(NewableRefreshFlags::Skin, instance->skinNewableGroup,
         backpack.CheckParticularCatagoryNewItem(ItemType::SkinPart));
    mark(NewableRefreshFlags::Blog, instance->blogNewable, plot.hasNewBlog);
    mark(NewableRefreshFlags::Data, instance->dataNewable, anyNew(plot.newUnlockedDataIdDict));
}

void KorvaleSystem::ShowNativeAd() {
    if (!IsShow() || instance->tabSwitcher->CurrentTabIndex() < static_cast<int>(KorvaleSystemTab::Data))
        return;
    AppPage::ShowNativeAdIn(*instance->nativeAdContainer);
}

void KorvaleSystem::ShowOrHideKorvaleHome(bool show) {
    if (korvaleHome) korvaleHome->SetAnchoredPosition({korvaleHome->AnchoredPosition().x, show ? 0 : 100});
}

void KorvaleSystem::SetShown(bool value) {
    isShow = value;
    changedAt = Time::Real();
    Ref<TouchControllerManager> touch = TouchControllerManager::instance;
    if (touch) touch->ShowTouchController(!value, false);
    if (HudHintManager::instance) HudHintManager::instance->SetVisible(!value);
    ShowOrHideKorvaleHome(!value);
    if (mainCamera) mainCamera->SetActive(!value);
    PlayerInputManager::SetPlayerActionEnabled(!value);
    dynamicUIRoot->SetActive(value);
}

void KorvaleSystem::FreezeRoom() {
    mainCamera = Scenes::FindByTag("MainCamera");
    backdrop->SetTexture(Graphics::FreezeScene());
}

void KorvaleSystem::UnlockTabs(int plotIndex) {
    constexpr int LockedUntil[] = {12, 22, 30};   // fans, weapon, skin
    for (size_t tab = 0; tab < std::size(LockedUntil); ++tab) {
        tabSwitcher->Toggles()[tab]->SetInteractable(plotIndex > LockedUntil[tab]);
    }
    tabSwitcher->RefreshTabIndex();
}

void KorvaleSystem::ShowPage(int tab) {
    auto show = [](const KorvalePage& one, bool shown) {
        if (one.stage) one.stage->SetActive(shown);
        one.page->SetActive(shown);
    };
    // The old page lets go of what it has locked before the new one comes.
    const KorvalePage& chosen = pages.at(static_cast<size_t>(tab));
    for (const KorvalePage& other : pages) {
        if (&other != &chosen) show(other, false);
    }
    SelectableFrame::Clear();
    show(chosen, true);
    backdrop->object->SetActive(!chosen.stage);
}

void KorvaleSystem::Show() {
    if (!canShow || isShow) return;
    chargeProgressbar->object->SetActive(false);
    CanvasGroup::Of(*dynamicUIRoot).interactable = true;
    SetCanHide(true);
    FreezeRoom();
    SetShown(true);
    int plotIndex = HasCurrentPlot() ? CurrentPlot().StoryPlotIndex() : 0;
    plotID = GamePlotData::ChapterOf(plotIndex);
    OnPlotIDChanged(plotID);
    // The pages come last, so that none wakes whose tab is still locked.
    UnlockTabs(plotIndex);
    objectRoot->SetActive(true);
    pagesRoot->SetActive(true);
    OnOpened();
    bool readsFeed = tabSwitcher->CurrentTabIndex() == static_cast<int>(KorvaleSystemTab::Blog);
    if (readsFeed && HasCurrentPlot()) CurrentPlot().hasNewBlog = false;
    RefreshNewable(NewableRefreshFlags::All);
    Sound::Post(openAudio, object);
}

void KorvaleSystem::ShowAndCharge(float chargeDuration) {
    Show();
    if (!isCharging) StartRoutine(Charge(chargeDuration));
}

Routine KorvaleSystem::Charge(float duration) {
    isCharging = true;
    CanvasGroup::Of(*closeButton->object).alpha = 0.35f;
    chargingInfoLabel->SetKey("Korvale.Labels.Charging");
    chargeProgressbar->object->SetActive(true);
    chargeProgressbar->SetValue(0);
    int hum = Sound::Post(chargeStartAudio, object);
    Tween::To(chargeProgressbar, &Slider::Value, &Slider::SetValue, 1, duration)
        .Ease(Ease::Linear)
        .RealTime();
    co_await RealSeconds(duration);
    Sound::Stop(hum);
    chargingInfoLabel->SetKey("Korvale.Labels.Charged");
    Sound::Post(chargeCompleteAudio, object);
    co_await RealSeconds(1);
    chargeProgressbar->object->SetActive(false);
    CanvasGroup::Of(*closeButton->object).alpha = 1;
    isCharging = false;
}

void KorvaleSystem::Hide() {
    constexpr double ShortestStay = 0.2;   // the press that has opened it must not close it again
    if (!isShow || !canHide) return;
    if (isCharging) return HintMessagePanel::Instance()->ShowPopMessage("Korvale.Buttons.WaitForCharge");
    if (!Time::HasCome(Time::Real(), changedAt + ShortestStay)) return;
    pagesRoot->SetActive(false);
    objectRoot->SetActive(false);
    SetShown(false);
    backdrop->SetTexture(nullptr);
    OnClosed();
    SelectableFrame::Clear();
    Service<Adverts>().CloseNativeAd();
}

void KorvaleSystem::OnUpdate() {
    constexpr double DoubleTap = 0.4;   // the menu button lies below the one that closes the app
    if (!isShow) {
        if (UIManager::FocusAtFrameStart())
            changedAt = Time::Real();   // whoever closes a form may press twice
        // The talk that a chapter begins with would come over it.
        const bool isFree =
            PlayerInputManager::PlayerActionEnabled() && !SceneSwitchManager::IsLoadingScene();
        if (isFree && PlayerInputManager::GetButtonDown(InputConsts::Menu) &&
            Time::HasCome(Time::Real(), changedAt + DoubleTap))
            Show();
        return;
    }
    PlayerInputManager::SetPlayerActionEnabled(false);   // a dialog that closes over it switches them on
    Ref<BaseUIForm> dialog = UIManager::CurrentFocusPanel();
    CanvasGroup::Of(*dynamicUIRoot).interactable = !dialog || dialog->object->IsBelow(object);
    nativeAdBackground->SetActive(Service<Adverts>().isCurrentAdUnionNativeShowing());
    if (HasInput() && PlayerInputManager::GetButtonDown(InputConsts::UICancel)) Hide();
}
