/*
 * Lists the owned parts of one type, or its colours in colour mode, and tries the chosen one on
 * the model. Two dictionaries of the SkinReplacer carry the state: previewSkinPartDict holds what
 * the model shows, currentUsingSkinPartDict what is really worn. Choosing an entry changes the
 * preview; OnConfirm writes it to the backpack and reloads, while OnCancel puts the worn parts
 * back on the model. Both end in Hide, which drops temporary items and tells the selector to
 * widen.
 */
#include "social/skins/SkinPartViewer.h"

#include "core/config/AudioEventDefine.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "social/AppPage.h"
#include "social/KorvaleSystem.h"
#include "social/skins/Skin.h"
#include "social/skins/SkinConfig.h"
#include "social/skins/SkinItems.h"
#include "social/skins/SkinPartSelector.h"
#include "social/skins/SkinReplacer.h"
#include "social/skins/SkinSkillInfoPanel.h"
#include "social/skins/SkinSystem.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/selection/ScrollRectElementLocator.h"

#include <algorithm>

REGISTER_COMPONENT(SkinPartViewer) {
    Field("selector", &SkinPartViewer::selector);
    Field("skinReplacer", &SkinPartViewer::skinReplacer);
    Field("skillInfoPanel", &SkinPartViewer::skillInfoPanel);
    Field("list", &SkinPartViewer::list);
    Field("partItemPrefab", &SkinPartViewer::partItemPrefab);
    Field("colorItemPrefab", &SkinPartViewer::colorItemPrefab);
    Field("styleIcon", &SkinPartViewer::styleIcon);
    Field("title", &SkinPartViewer::passiveSkillType);
    Field("description", &SkinPartViewer::passiveSkillDesc);
    Field("infoBar", &SkinPartViewer::infoBar);
    Field("nanoPaintCount", &SkinPartViewer::nanoPaintCountText);
    Field("dailyRewardButton", &SkinPartViewer::dailyRewardButton);
    Field("confirmButton", &SkinPartViewer::confirmButton);
    Field("cancelButton", &SkinPartViewer::cancelButton);
}

static constexpr float ViewerSlidesFor = 0.2f;
static constexpr Vec2 ViewerSlidesBy{50, 0};

void SkinPartViewer::OnCreate() {
    // The position set in the layout is where the viewer rests when open. It is remembered before
    // the viewer moves 50 units to the left to its hidden place.
    toAnchoredPos = Get<Rect>()->AnchoredPosition();
    Get<Rect>()->SetAnchoredPosition(toAnchoredPos - ViewerSlidesBy);
    confirmButton->onClick.Add(this, &SkinPartViewer::OnConfirm);
    cancelButton->onClick.Add(this, &SkinPartViewer::OnCancel);
    dailyRewardButton->onClick.Add(this, &SkinPartViewer::OnDailyRewardButtonClick);
    BackpackData::OnItemInfosChanged.Add(this,
                                         [this](const std::vector<BackpackItemInfo>&) { RefreshInfoBar(); });
}

// --- Coming and going

void SkinPartViewer::Slide() {
    // While the viewer is open, the surrounding system can neither switch pages nor be hidden, so
    // a choice has to be confirmed or cancelled first.
    KorvaleSystem::SetSwitchable(!isShow);
    KorvaleSystem::SetCanHide(!isShow);
    AppPage::Fade(object, isShow, ViewerSlidesFor);
    Ref<Rect> rect = Get<Rect>();
    // A slide still under way is stopped, or two tweens would pull the same position in opposite
    // directions.
    Tween::Kill(rect);
    Vec2 end = isShow ? toAnchoredPos : toAnchoredPos - ViewerSlidesBy;
    Tween::To(rect, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, end, ViewerSlidesFor).RealTime();
}

void SkinPartViewer::Show(SkinPartType type) {
    shownType = type;
    // OnUpdate skips input in this frame, so the press that opened the viewer doesn't also confirm
    // it.
    shownInFrame = Time::Frame();
    // It slides only when it was closed. Moving on to another part just rebuilds the list in
    // place.
    if (!std::exchange(isShow, true)) Slide();
    list->Content().object->DestroyChildren();
    list->SetContentPosition({0, 0});
    infoBar->SetActive(SkinSystem::IsColorMode());
    if (SkinSystem::IsColorMode()) {
        ListColors();
    } else {
        ListParts();
    }
    RefreshInfoBar();
    ShowChoice();
}

void SkinPartViewer::Hide() {
    isShow = false;
    // Parts repainted for the preview were added as temporary items and must not outlast the
    // viewer.
    BackpackData::Instance().ClearTemp();
    Slide();
    skinReplacer->RefreshPassiveSkillInfos();
    skillInfoPanel->RefreshUI();
    // This comes after isShow is cleared, because the selector reads it to choose its width.
    selector->OnViewerHidden();
}

// --- The list

void SkinPartViewer::ListParts() {
    std::vector<int> owned;
    for (const BackpackItemInfo& item : BackpackData::Instance().ItemInfos()) {
        if (Skin::IsPartID(item.itemId) && Skin::PartTypeOf(item.itemId) == shownType)
            owned.push_back(item.itemId);
    }
    // Ids sort by suit, then colour, so the colours of one suit stand together: 40112, 40132,
    // 40212.
    std::ranges::sort(owned);
    for (int id : owned) {
        Ref<SkinPartItem> item = Instantiate<SkinPartItem>(partItemPrefab, Ref(list->Content().object));
        item->Show(id);
        AddEntry(item->Get<Toggle>(), id);
    }
}

void SkinPartViewer::ListColors() {
    for (SkinColor color : AllSkinColors) {
        Ref<SkinColorItem> item = Instantiate<SkinColorItem>(colorItemPrefab, Ref(list->Content().object));
        // Each colour is derived from the worn part, not the previewed one, so the suit stays the
        // same for the whole list.
        item->ResetData(skinReplacer->currentUsingSkinPartDict[shownType], color);
        AddEntry(item->Get<Toggle>(), item->skinId);
    }
}

void SkinPartViewer::AddEntry(Ref<Toggle> toggle, int partId) {
    toggle->SetGroup(list->Content().Get<ToggleGroup>());
    if (skinReplacer->previewSkinPartDict[shownType] == partId) {
        // The current entry is turned on silently and before the listener is added, so opening the
        // list doesn't count as a choice.
        toggle->SetOnSilently(true);
        list->Get<ScrollRectElementLocator>()->LocateElement(toggle->object);
    }
    toggle->onChanged.Add(this, [this, partId](bool on) {
        if (on) OnItemSelected(partId);
    });
}

void SkinPartViewer::OnItemSelected(int partId) {
    if (SkinSystem::IsColorMode()) {
        BackpackItemInfo repainted = ItemRepertory::GetBackpackItemInfoById(partId);
        // An id of 0 means that no item could be made for this colour. The preview then stays as
        // it was.
        if (repainted.itemId == 0) return HintMessagePanel::Instance()->ShowPopMessage("Hint.FailToGenerate");
        // The repainted part may not be owned yet, so it enters the backpack only as a temporary
        // item. A locked colour can be tried on as well; the lock matters on confirmation.
        BackpackData::Instance().AddTemp(repainted);
        Sound::Post("Play_UI_NewSkin", AudioEventDefine::CommonObject());
    }
    // The model plays the animation named after the part type, but only if the part was really
    // changed and isn't the drone.
    if (skinReplacer->ChangePart(partId, shownType) && shownType != SkinPartType::Rena) {
        skinReplacer->object->GetBelow<Animator>()->Play(
            Type::Of<SkinPartType>().EnumName(static_cast<int>(shownType)));
    }
    ShowChoice();
}

void SkinPartViewer::ShowChoice() {
    // The mark follows the preview, so it moves with each choice before anything is confirmed.
    int chosen = skinReplacer->previewSkinPartDict[shownType];
    for (const Ref<SkinPartItem>& item : list->object->GetAllBelow<SkinPartItem>()) {
        item->usingObject->SetActive(item->skinId == chosen);
    }
    // The suit is used without a check, so the preview must hold a valid part id for the shown
    // type.
    Ref<Skin> suit = SkinConfig::GetSkinOfPart(chosen);
    SkinPassiveSkillType style = suit->skinPassiveSkillType;
    bool isDrone = shownType == SkinPartType::Rena;
    ShowStyleIcon(*styleIcon, style);
    // A drone is presented by its own name and description, the other parts by their style.
    passiveSkillType->SetText(isDrone ? suit->GetName() : Skin::GetPassiveSkillName(style));
    passiveSkillDesc->SetText(isDrone ? suit->GetDescription() : Skin::GetPassiveSkillDescription(style));
    skinReplacer->RefreshPassiveSkillInfos();
    skillInfoPanel->RefreshUI();
}

// --- The answer

// A part in a new colour takes the place of the old one.
bool SkinPartViewer::ExchangeRepaintedParts() {
    BackpackData& backpack = BackpackData::Instance();
    // All parts are checked before any is exchanged, so one locked colour refuses the whole set
    // and leaves the backpack untouched.
    for (const auto& [type, id] : skinReplacer->previewSkinPartDict) {
        if (backpack.HasItem(id) || GameSaveDataManager::Instance().CheckSkinColorHasUnlocked(id)) continue;
        HintMessagePanel::Instance()->ShowPopMessage("Hint.Unlock.NanoPaint.HasNotUnlock");
        return false;
    }
    for (const auto& [type, id] : skinReplacer->previewSkinPartDict) {
        if (backpack.HasItem(id)) continue;
        // If 40112 is worn and 40132 previewed, one 40112 is removed and one 40132 added. Parts
        // already owned were skipped above and cost nothing.
        backpack.Remove(skinReplacer->currentUsingSkinPartDict[type], 1);
        backpack.Add(id, 1, true, false);
    }
    return true;
}

void SkinPartViewer::OnConfirm() {
    // The exchange has to come before the loop below, which marks only parts that are in the
    // backpack by then.
    if (!isShow || (SkinSystem::IsColorMode() && !ExchangeRepaintedParts())) return;
    BackpackData& backpack = BackpackData::Instance();
    for (const BackpackItemInfo& item : backpack.ItemInfos()) {
        if (!Skin::IsPartID(item.itemId)) continue;
        // Every owned part gets its flag written, true or false, so the part worn before loses its
        // mark in the same pass.
        bool isWorn = skinReplacer->previewSkinPartDict[Skin::PartTypeOf(item.itemId)] == item.itemId;
        backpack.Find(item.itemId)->itemInfo.isUsing = isWorn;
    }
    // There may be no player at the moment. The model on the page reloads either way, and what was
    // the preview becomes what is worn.
    if (Ref<SkinReplacer> player = PlayerUnit::skinReplacer()) player->LoadData();
    skinReplacer->LoadData();
    Hide();
}

void SkinPartViewer::OnCancel() {
    if (!isShow) return;
    // All types are put back, not just the shown one, since several parts may have been tried on
    // before cancelling.
    for (const auto& [type, id] : skinReplacer->currentUsingSkinPartDict) skinReplacer->ChangePart(id, type);
    Hide();
}

// On a colour that is still locked, the pad's and the keys' "yes" is the way to its unlock button.
void SkinPartViewer::OnSubmit() {
    // With the reward button selected, the press belongs to that button and must not confirm the
    // outfit too.
    if (dailyRewardButton->IsSelected()) return;
    Ref<Toggle> chosen = list->Content().Get<ToggleGroup>()->GetCurrentSelectToggle();
    Ref<SkinColorItem> color = chosen ? chosen->Get<SkinColorItem>() : nullptr;
    // Without paint the unlock button can't be pressed, so the press goes on to OnConfirm, which
    // refuses the locked colour with a hint.
    if (color && !color->IsUnlocked() && color->unlockButton->IsInteractable()) return color->AskToUnlock();
    OnConfirm();
}

void SkinPartViewer::OnUpdate() {
    if (!isShow) return;
    // Not while it slides: the pad's frame would stay behind.
    bool isInPlace = CanvasGroup::Of(*object).takesPointer;
    if (isInPlace)
        AppPage::KeepSelection(*object, list->Content().Get<ToggleGroup>()->GetCurrentSelectToggle());
    if (Time::Frame() == shownInFrame) return;
    if (AppPage::IsPressed(InputConsts::UISubmit)) OnSubmit();
    if (AppPage::IsPressed(InputConsts::UICancel)) OnCancel();
}

// --- Paint

void SkinPartViewer::RefreshInfoBar() {
    if (!isShow) return;
    nanoPaintCountText->SetText(
        "x" + std::to_string(BackpackData::Instance().GetItemCount(BackpackData::NANO_PAINT_ID)));
    bool isAvailable = GameSaveDataManager::Instance().CheckDailyNanoPaintRewardAvailable();
    // The button is only dimmed, not disabled, so a press can still explain why there is no
    // reward.
    CanvasGroup::Of(*dailyRewardButton->object).alpha = isAvailable ? 1 : 0.4f;
}

void SkinPartViewer::OnDailyRewardButtonClick() {
    if (!GameSaveDataManager::Instance().CheckDailyNanoPaintRewardAvailable()) {
        return HintMessagePanel::Instance()->ShowPopMessage("Hint.Disable.DailyNanoPaintReward");
    }
    // The paint is given in this callback, not on the press itself. The day's reward is marked as
    // used first, so a refresh caused by the new paint already dims the button.
    auto reward = [] {
        GameSaveDataManager::Instance().UpdateDailyNanoPaintReward();
        BackpackData::Instance().Add(BackpackData::NANO_PAINT_ID, 5, true, false);
    };
    ConfirmWatchAdPanel::Offer(AdVideoType::DailyReward, reward,
                               {.content = "ConfirmPanel.WatchAd.GetNanoPaint.Desc"});
}
