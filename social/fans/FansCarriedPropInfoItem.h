#pragma once

#include "engine/tween/Tween.h"

class AudienceBase;
class Camera;
class RawImage;
class Label;

// Shows what a fan in the stands will throw, and how many are left. It stays on the screen, points at the fan,
// and fades where it would cover the player.
class FansCarriedPropInfoItem : public Component {
public:
    static constexpr int DEFAULT_PROP_MIN_COUNT = 200;   // so many count as endless

    Ref<Label> countLabel;
    Ref<RawImage> iconImage;
    Ref<SceneObject> frameInside, frameOutside;   // rings that turn
    Ref<SceneObject> frameDirection;              // the arrow, which points up

    Ref<AudienceBase> TargetFans() const { return targetFans; }
    void SetTargetFans(Ref<AudienceBase> fan);   // hidden for one who carries nothing
    bool HasEnabled() const { return hasEnabled; }

    void ShowPanel();
    void HidePanel();
    void HidePanelImmediately();
    void StartPropModelRotation();
    void StopPropModelRotation();

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnLateUpdate() override;

private:
    void ShowProp();
    Vec2 OnPanel(const Camera& camera, const Vec3& point, bool keepInSight) const;
    void Place(const Camera& camera);
    void FadeTo(float alpha, float seconds);

    Ref<AudienceBase> targetFans;
    Ref<SceneObject> shownProp;
    Ref<SceneObject> stage, model;   // where its picture is taken
    Vec3 anchor{0}, fansChest{0};    // in the world, at the fan's seat
    Tween fade;
    float wantedAlpha = 0;
    bool hasEnabled = false;
};
