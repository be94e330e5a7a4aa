#include "social/blog/MicroblogPostPanel.h"

#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "core/startup/AchievementManager.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "social/AppPage.h"
#include "social/KorvaleSystem.h"
#include "social/blog/MicroblogConfig.h"
#include "social/blog/MicroblogSystem.h"
#include "ui/framework/ReadingTime.h"

REGISTER_COMPONENT(MicroblogPostingItem) {
    Field("title", &MicroblogPostingItem::title);
    Field("content", &MicroblogPostingItem::content);
    Field("picture", &MicroblogPostingItem::contentImage);
}

REGISTER_COMPONENT(MicroblogPostPanel) {
    Field("optionPrefab", &MicroblogPostPanel::optionPrefab);
    Field("content", &MicroblogPostPanel::contentTrans);
    Field("buttons", &MicroblogPostPanel::buttons);
    Field("setButton", &MicroblogPostPanel::setButton);
    Field("cancelButton", &MicroblogPostPanel::cancelButton);
}

static constexpr float OptionGrowsFor = 0.5f;

void MicroblogPostingItem::SetData(int id, const std::string& titleKey, int fans) {
    microblogId = id;
    addFansCount = fans;
    const MicroblogConfig* post = MicroblogSystem::GetMicroblogConfigByMicroblogId(id);
    title->SetText(L10NManager::GetCurrentL10NContentByKey(titleKey));
    content->SetText(post ? post->Content() : "");
    Sprite picture = post ? post->Picture() : Sprite();
    contentImage->sprite = picture ? picture : Sprite("Microblog/weibo");
}

void MicroblogPostPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    setButton->onClick.Add(this, &MicroblogPostPanel::OnSetButtonClick);
    cancelButton->onClick.Add(this, &MicroblogPostPanel::Close);
}

void MicroblogPostPanel::OnShow() {
    BaseUIForm::OnShow();
    PlayerInputManager::SetPlayerActionEnabled(false);
    isPublished = false;
    contentTrans->DestroyChildren();
    buttons->SetActive(false);
}

void MicroblogPostPanel::OnHide() {
    BaseUIForm::OnHide();
    StopAllRoutines();
    PlayerInputManager::SetPlayerActionEnabled(true);
}

void MicroblogPostPanel::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    if (!isPublished) return;
    // In this order: the card of a fan who joins now would keep the app shut.
    KorvaleSystem::Open(KorvaleSystemTab::Blog, false);
    KorvaleSystem::AddFans(fansWon, true);
}

void MicroblogPostPanel::Offer(const MicroblogPrepostButton::PrepostMicroblogInfo& post) {
    StartRoutine(GenerateAvailableMicroblogItems(post));
}

Routine MicroblogPostPanel::GenerateAvailableMicroblogItems(
    MicroblogPrepostButton::PrepostMicroblogInfo post) {
    co_await Until([this] { return !IsPlayingAnimation(); });
    AddOption(post.microblogId1, post.microblogTitle1, post.microblogAddFansCount1)->SetOn(true);
    co_await RealSeconds(OptionGrowsFor);
    if (post.microblogId2 != 0) {
        AddOption(post.microblogId2, post.microblogTitle2, post.microblogAddFansCount2);
        co_await RealSeconds(OptionGrowsFor);
    }
    buttons->SetActive(true);
    ReadingTime::Of(*buttons).Begin();   // a post can't be taken back
}

Ref<Toggle> MicroblogPostPanel::AddOption(int id, const std::string& titleKey, int fans) {
    Ref<MicroblogPostingItem> option = Instantiate<MicroblogPostingItem>(optionPrefab, contentTrans);
    option->SetData(id, titleKey, fans);
    option->Get<Toggle>()->SetGroup(contentTrans->Get<ToggleGroup>());
    Tween::ScaleTo(option->object, 1.0f, OptionGrowsFor).From(Vec3(0)).RealTime();
    return option->Get<Toggle>();
}

void MicroblogPostPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (HasFocus())
        AppPage::KeepSelection(*contentTrans, contentTrans->Get<ToggleGroup>()->GetCurrentSelectToggle());
}

void MicroblogPostPanel::OnSubmit() {
    if (buttons->IsActive()) setButton->Click();
}

void MicroblogPostPanel::OnSetButtonClick() {
    Ref<Toggle> chosen = contentTrans->Get<ToggleGroup>()->GetCurrentSelectToggle();
    if (!chosen || std::exchange(isPublished, true)) return;
    Ref<MicroblogPostingItem> option = chosen->Get<MicroblogPostingItem>();
    CurrentPlot().AddMicroblogIDToList(option->microblogId);
    AchievementManager::CheckAndUnlockAchievement(AchievementManager::FIRST_MICROBLOG,
                                                  AchievementManager::AchievementType::Instant);
    int fans = option->addFansCount, spread = Truncate(static_cast<float>(fans) * 0.05f);
    fansWon = spread > 0 ? Random::Range(fans - spread, fans + spread) : fans;
    Close();
}
