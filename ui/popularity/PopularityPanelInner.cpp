/*
 * Drives the meter from the audience's events and from a total that is followed frame by frame.
 * The total counts whole levels and the bar as one number, and the bar shows what is left after
 * lerpPopLevel full bars. When levels are gained or spent, SpecialUpdate jumps to the new total,
 * matches the icons to it and leads to the spark's flight, after which hidden icons fade in. The
 * highlight runs apart from this: a gain starts a short timer, and each late update turns the
 * timer and the audience's power level into animations.
 */
#include "ui/popularity/PopularityPanelInner.h"

#include "arena/audience/AudienceManager.h"
#include "core/util/EngineExtensions.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/tween/Ease.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/layouts/GridLayout.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "ui/popularity/PopularityWidgets.h"

REGISTER_COMPONENT(PopularityPanelInner) {
    Field("bar", &PopularityPanelInner::PopularitySlider);
    Field("icon", &PopularityPanelInner::BuffItemPrefab);
    Field("icons", &PopularityPanelInner::BuffItemContent);
    Field("iconSlots", &PopularityPanelInner::NomralLimitCount);
    Field("reward", &PopularityPanelInner::AtkRewardPercentText);
    Field("flash", &PopularityPanelInner::LerpFlashCanvas);
    Field("chargeFx", &PopularityPanelInner::PopularityChargeFx);
    Field("flyFx", &PopularityPanelInner::FlyFx);
    Field("fullFrame", &PopularityPanelInner::FullFlashCanvas);
    Field("hint", &PopularityPanelInner::PerformanceSkillTrans);
    Field("hintGlow", &PopularityPanelInner::lightEffect);
    Field("animator", &PopularityPanelInner::PopularityHighLightAnimator);
}

// If a full bar were 100, level 2 with 30 in the bar would give 230, so the number goes on rising
// where a new level empties the bar.
static float TotalPopularity(const AudienceManager& audience) {
    return audience.Popularity() + static_cast<float>(audience.PopLevel()) * AudienceManager::PopularityMax;
}

// Not when it is created: the HUD is there before the audience.
void PopularityPanelInner::OnStart() {
    Ref<AudienceManager> audience = AudienceManager::instance;
    // Leaves before subscribing; the other methods that follow the audience's events can then
    // count on an instance.
    if (!audience) return object->SetActive(false);
    PopularitySlider->SetRange(0, AudienceManager::PopularityMax);
    PopularitySlider->SetValue(0);
    LerpFlashCanvas->SetFill(0);
    BuffItemContent->DestroyChildren();
    audience->OnPopularityChangeEvent.Add(this, &PopularityPanelInner::OnPopularityChange);
    audience->OnPopularitySpecialClear.Add(this, &PopularityPanelInner::SpecialUpdate);
    UpdateRewardText();
    UiAnimationInit();
}

// Has to run before the spark first flies and the hint first shakes, since both are put back to
// the places noted here.
void PopularityPanelInner::UiAnimationInit() {
    flyFxHome = FlyFx->LocalPosition();
    hintHome = PerformanceSkillTrans->LocalPosition();
    lightEffect->SetActive(false);
    FullFlashCanvas->object->SetActive(false);
}

void PopularityPanelInner::OnLateUpdate() {
    constexpr float Pace = 5;
    if (!AudienceManager::instance) return;
    // Closes a part of the gap in each frame: at 0.02 s it is a tenth, so 200 on the way to 230
    // becomes 203.
    lerpPopValue = Lerp(lerpPopValue, TotalPopularity(*AudienceManager::instance), Time::Delta() * Pace);
    // The slider's maximum is PopularityMax, the same unit as in the total: with 100, a value of
    // 230 and two levels leave 30.
    PopularitySlider->SetValue(lerpPopValue - PopularitySlider->Max() * static_cast<float>(lerpPopLevel));
    UpdateHighlight();
}

// --- Highlights

void PopularityPanelInner::OnPopularityChange(float changeCount) {
    // A further gain starts the half second again rather than adding to it. A loss sets 0, so the
    // next update may end the highlight.
    highLightRestTime = changeCount > 0 ? 0.5f : 0;
}

void PopularityPanelInner::UpdateHighlight() {
    highLightRestTime -= Time::Delta();
    // Power comes first, so a timer that runs out can't end the highlight while it lasts. The
    // flags in the other branches make each start and end happen once, not in every frame.
    if (AudienceManager::instance->PopularityPowerLevel() > 0) {
        ShowFullPower();
    } else if (highLightRestTime <= 0 && (highLightState || fullHighlighted)) {
        EndHighlight();
    } else if (highLightRestTime > 0 && !highLightState) {
        SetRising(true);
    }
}

void PopularityPanelInner::ShowFullPower() {
    // This runs in every frame of full power; exchange returns the old flag, so the endless
    // blinking is started only once.
    if (!std::exchange(fullHighlighted, true)) {
        FullFlashCanvas->object->SetActive(true);
        FullFlashCanvas->alpha = 1;
        Tween::To(FullFlashCanvas, &CanvasGroup::alpha, 0.5f, 0.2f).Loops(Endless, Loop::ToAndFro);
    }
    // The extra level has a flag of its own because it may be granted when the frame is blinking
    // already. Once begun, shaking and glow last until EndHighlight.
    if (extraFull || !AudienceManager::instance->IsPopularityPowerHasExtraLevel) return;
    extraFull = true;
    lightEffect->SetActive(true);
    Tween::ShakePosition(PerformanceSkillTrans, 0.5f, {.strength = 8, .vibrato = 15, .fadeOut = false})
        .Loops(Endless, Loop::ToAndFro);
}

void PopularityPanelInner::EndHighlight() {
    fullHighlighted = extraFull = false;
    SetRising(false);
    Tween::Kill(FullFlashCanvas);
    FullFlashCanvas->object->SetActive(false);
    lightEffect->SetActive(false);
    Tween::Kill(PerformanceSkillTrans);
    // A shake stopped midway leaves the hint off its place.
    PerformanceSkillTrans->SetLocalPosition(hintHome);
}

void PopularityPanelInner::SetRising(bool isRising) {
    highLightState = isRising;
    PopularityHighLightAnimator->SetBool("HighLight", isRising);
}

// --- Levels

void PopularityPanelInner::SpecialUpdate(bool isFromGoodItem) {
    const AudienceManager& audience = *AudienceManager::instance;
    // Value and level jump together. If only the level changed, the bar would be worked out from a
    // total that belongs to the old level.
    lerpPopValue = TotalPopularity(audience);
    // One icon for each level gained: from 1 to 3 this adds two.
    for (; lerpPopLevel < audience.PopLevel(); ++lerpPopLevel) AddBuffIcon();
    for (; lerpPopLevel > audience.PopLevel(); --lerpPopLevel) BuffItemContent->Child(0)->Destroy();
    if (!isFromGoodItem) return FlashAndDrain();
    Timers::After(
        0.3, [this] { OnChargeEnd(true); }, this);
}

void PopularityPanelInner::FlashAndDrain() {
    // An earlier drain would go on changing the same strip.
    drain.Kill();
    LerpFlashCanvas->SetAlpha(0);
    // The slider still stands where the last late update left it, as SpecialUpdate changes only
    // the value behind it. The strip therefore starts as long as the bar was before it was spent.
    LerpFlashCanvas->SetFill(PopularitySlider->Part());
    PopularityChargeFx->SetActive(true);
    Ref<Image> strip = LerpFlashCanvas;
    // Blinks, then empties the strip in half a second, then sends the spark. Alpha is set to 1 in
    // between, because the blinking need not end on a visible strip.
    drain = Tween::Sequence()
                .Then(Tween::Value(0.0f, 1.0f, 0.08f, [strip](float alpha) { strip->SetAlpha(alpha); })
                          .Loops(6, Loop::ToAndFro)
                          .Target(strip))
                .Then([strip] { strip->SetAlpha(1); })
                .Then(Tween::To(strip, &Image::Fill, &Image::SetFill, 0, 0.5f))
                .Then([self = Ref(this)] {
                    // The panel may be gone when the strip has emptied.
                    if (!self) return;
                    self->PopularityChargeFx->SetActive(false);
                    self->OnChargeEnd(false);
                });
}

// It shows when the spark has flown there.
void PopularityPanelInner::AddBuffIcon() {
    // Though hidden, the icon is a child of the row already, so BuffLevel, the spacing and the
    // spark's target take it into account.
    Instantiate<PopularityBuffItemUi>(BuffItemPrefab, BuffItemContent)->Hide();
    UpdateRewardText();
    UpdateContentLayout();
}

void PopularityPanelInner::UpdateRewardText() {
    const AudienceManager& audience = *AudienceManager::instance;
    // The roll starts from the reward of one level less, worked out anew and not read from the
    // label: at 0.25 a level, level 3 starts from 50. At level 0 the max keeps the start at 0.
    float before = audience.PopLevRewardAtkPercent * static_cast<float>(std::max(audience.PopLevel() - 1, 0));
    EngineExtensions::DONumber(AtkRewardPercentText, Truncate(before * 100),
                               Truncate(audience.CurrentPoplevelAtkRewardPercent() * 100), 1, "{0}%");
}

void PopularityPanelInner::UpdateContentLayout() {
    // A single icon needs no spacing. From two on there are at least two columns, so cells - 1
    // below is not zero, whatever the limit.
    if (BuffLevel() == 1) return;
    Ref<GridLayout> row = BuffItemContent->Get<GridLayout>();
    row->columns = std::max(NomralLimitCount, BuffLevel());
    auto cells = static_cast<float>(row->columns);
    // Spreads the cells over the full width. In a row 460 wide with cells of 20, 23 columns get a
    // gap of 0, and 24 get 20 / 23 less than that, so the icons overlap a little.
    row->spacing = {(row->Get<Rect>()->Size().x - row->cell.x * cells) / (cells - 1), 0};
}

void PopularityPanelInner::SetFxStartPos(const Vec3& worldPosition) {
    // Without a main camera the spark leaves from where it is.
    if (Ref<Camera> camera = Camera::Main())
        FlyFx->Get<Rect>()->SetScreenPosition(camera->ToScreen(worldPosition));
}

void PopularityPanelInner::OnChargeEnd(bool isFromGoodItem) {
    // With no icon there is no target: the index below would be -1.
    if (BuffLevel() == 0) return;
    Ref<SceneObject> player = PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
    // Must come before the spark is switched on, since the handler of a finished flight switches
    // it off and sends it home.
    Tween::Complete(FlyFx);
    FlyFx->SetActive(true);
    // Only a good item lets the spark start at the player, with 1.2 s for the way. Otherwise it
    // starts from its home and takes 0.3 s.
    if (isFromGoodItem && player) SetFxStartPos(player->Position());
    Tween::MoveTo(FlyFx, BuffItemContent->Child(BuffLevel() - 1)->Position(), isFromGoodItem ? 1.2f : 0.3f)
        .Ease(Ease::InQuint)
        .OnComplete([this] {
            FlyFx->SetActive(false);
            FlyFx->SetLocalPosition(flyFxHome);
            // Goes through all icons because several may have been added before one flight; Show
            // passes over those already visible.
            for (const Ref<PopularityBuffItemUi>& icon : BuffItemContent->GetAllBelow<PopularityBuffItemUi>())
                icon->Show();
        });
}
