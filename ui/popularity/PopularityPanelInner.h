#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"

class Animator;
class CanvasGroup;
class Image;
class Label;
class Slider;

// The show's meter in the battle HUD: the bar of popularity, a thumbs-up for each level, and what those add to the
// attack. It hides itself where there is no audience.
class PopularityPanelInner : public Component {
public:
    Ref<Slider> PopularitySlider;
    Ref<SceneObject> BuffItemPrefab, BuffItemContent;   // an icon, and the row of them
    int NomralLimitCount = 23;                          // so many fit in before they move closer
    Ref<Label> AtkRewardPercentText;
    Ref<Image> LerpFlashCanvas;            // over the bar when it is spent
    Ref<SceneObject> PopularityChargeFx;   // meanwhile
    Ref<SceneObject> FlyFx;                // from the player to the newest icon
    Ref<CanvasGroup> FullFlashCanvas;      // blinks while the bar is full
    // They shake and glow while a request has granted an extra level.
    Ref<SceneObject> PerformanceSkillTrans, lightEffect;
    Ref<Animator> PopularityHighLightAnimator;   // "HighLight" while the bar rises

    int BuffLevel() const { return BuffItemContent->ChildCount(); }
    void SetFxStartPos(const Vec3& worldPosition);
    void OnChargeEnd(bool isFromGoodItem);

    void OnStart() override;
    void OnLateUpdate() override;

private:
    void UiAnimationInit();
    void OnPopularityChange(float changeCount);
    void SpecialUpdate(bool isFromGoodItem);
    void UpdateRewardText();
    void AddBuffIcon();
    void UpdateContentLayout();
    void FlashAndDrain();
    void UpdateHighlight();
    void ShowFullPower();
    void EndHighlight();
    void SetRising(bool isRising);

    float lerpPopValue = 0;   // of all levels and the bar together
    int lerpPopLevel = 0;     // that the icons stand for
    float highLightRestTime = 0;
    bool highLightState = false, fullHighlighted = false, extraFull = false;
    Vec3 flyFxHome{0}, hintHome{0};
    Tween drain;
};
