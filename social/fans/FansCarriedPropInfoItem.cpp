#include "social/fans/FansCarriedPropInfoItem.h"

#include "arena/audience/AudienceBase.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtensions.h"
#include "engine/Layers.h"
#include "engine/Templates.h"
#include "engine/graphics/Bounds.h"
#include "engine/graphics/Camera.h"
#include "engine/tween/Ease.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "player/input/TouchControllerManager.h"
#include "ui/markers/HudCorners.h"
#include "ui/widgets/PictureStage.h"

REGISTER_COMPONENT(FansCarriedPropInfoItem) {
    Field("count", &FansCarriedPropInfoItem::countLabel);
    Field("icon", &FansCarriedPropInfoItem::iconImage);
    Field("frameInside", &FansCarriedPropInfoItem::frameInside);
    Field("frameOutside", &FansCarriedPropInfoItem::frameOutside);
    Field("arrow", &FansCarriedPropInfoItem::frameDirection);
}

static constexpr float MarkerReach = 150;   // in the form's units

void FansCarriedPropInfoItem::SetTargetFans(Ref<AudienceBase> fan) {
    targetFans = fan && fan->fansConfig.carriedProp ? fan : nullptr;
    object->SetActive(bool(targetFans));
    if (!targetFans) return;
    float height = 2 * EngineExtensions::GetBounds(fan->object).extent.y;
    anchor = fan->Position() + Up * (height + 2.5f);
    fansChest = fan->Position() + Up * (0.7f * height);
    ShowProp();
}

void FansCarriedPropInfoItem::ShowProp() {
    constexpr int Pixels = 125;
    OnDestroy();
    shownProp = targetFans->fansConfig.carriedProp;
    Ref<SceneObject> original = shownProp ? shownProp->FindChild("Model") : nullptr;
    iconImage->SetEnabled(bool(original));
    if (!original) return;
    stage = NewPictureStage();
    model = Instantiate(original, stage->Position(), NoRotation, stage);
    model->SetLayerIncludeChildren(Layers::Number("UI"));
    float radius =
        glm::length(EngineExtensions::GetBounds(model).extent);   // so that it fits however it turns
    iconImage->SetTexture(
        CommonUtil::GenerateRenderTextureByModel(model, stage, Pixels, Pixels, false, radius, true));
    stage->GetBelow<Camera>()->orthographicSize = radius;
    StartPropModelRotation();
}

void FansCarriedPropInfoItem::StartPropModelRotation() {
    if (!model) return;
    StopPropModelRotation();
    model->SetLocalEuler({0, -30, 0});
    Tween::RotateLocalTo(model, {0, 30, 0}, 2).Ease(Ease::Linear).Loops(Endless, Loop::ToAndFro);
}

void FansCarriedPropInfoItem::StopPropModelRotation() {
    if (model) Tween::Kill(model);
}

// Nothing is filmed for a hidden marker.
void FansCarriedPropInfoItem::OnEnable() {
    if (stage) stage->SetActive(true);
}

void FansCarriedPropInfoItem::OnDisable() {
    if (stage) stage->SetActive(false);
}

void FansCarriedPropInfoItem::OnDestroy() {
    if (stage) stage->Destroy();
}

void FansCarriedPropInfoItem::ShowPanel() {
    hasEnabled = true;
    if (targetFans) FadeTo(1, 0.5f);
}

void FansCarriedPropInfoItem::HidePanel() {
    hasEnabled = false;
    FadeTo(0, 0.5f);
}

void FansCarriedPropInfoItem::HidePanelImmediately() {
    fade.Kill();
    CanvasGroup::Of(*object).alpha = wantedAlpha = 0;
    object->SetActive(false);
}

void FansCarriedPropInfoItem::FadeTo(float alpha, float seconds) {
    fade.Kill();
    wantedAlpha = alpha;
    if (alpha > 0) object->SetActive(true);
    fade = Tween::To(Ref(&CanvasGroup::Of(*object)), &CanvasGroup::alpha, alpha, seconds);
    if (alpha == 0) fade.OnComplete([this] { object->SetActive(false); });
}

// On a touch screen the lower corners belong to the thumbs. Both in parts of the screen.
static float HeightOfThumbs(float x) {
    constexpr float Height = 0.52f, MiddleOfGap = 0.46f, HalfGap = 0.1f, Slope = 6;
    Ref<TouchControllerManager> touch = TouchControllerManager::instance;
    Ref<Rect> stick = touch ? touch->GetMoveJoystickRectTransform() : nullptr;
    if (!stick || !stick->IsRunning()) return 0;
    return Clamp((std::abs(x - MiddleOfGap) - HalfGap) * Slope, 0, Height);
}

Vec2 FansCarriedPropInfoItem::OnPanel(const Camera& camera, const Vec3& point, bool keepInSight) const {
    constexpr Vec2 Lowest{0.075f, 0.125f}, Highest{0.925f, 0.84f};   // below the boss's bar
    Vec3 seen = camera.ToViewport(point);
    // What lies behind the camera comes out mirrored; the fan sits below the picture then.
    Vec2 place = seen.z > 0 ? Vec2(seen) : Vec2(1 - seen.x, -0.5f);
    if (keepInSight)
        place = glm::clamp(place, {Lowest.x, std::max(Lowest.y, HeightOfThumbs(place.x))}, Highest);
    const Rect& panel = *Get<Rect>()->Above();
    Vec2 onPanel = panel.FromScreen(UI::FromViewport(place));
    return keepInSight ? HudCorners::Beside(onPanel, panel) : onPanel;
}

void FansCarriedPropInfoItem::Place(const Camera& camera) {
    Vec2 place = OnPanel(camera, anchor, true);
    Get<Rect>()->SetAnchoredPosition(place);
    Vec2 toFan = OnPanel(camera, fansChest, false) - place;
    frameDirection->SetActive(glm::length(toFan) >= MarkerReach);
    frameDirection->SetLocalEuler({0, 0, glm::degrees(std::atan2(-toFan.x, toFan.y))});

    Ref<SceneObject> player = PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
    if (!hasEnabled || !player) return;
    bool coversPlayer = glm::distance(OnPanel(camera, player->Position() + Up, false), place) < MarkerReach;
    float alpha = coversPlayer ? 0.1f : 1;
    if (alpha != wantedAlpha) FadeTo(alpha, 0.25f);
}

void FansCarriedPropInfoItem::OnLateUpdate() {
    if (!targetFans) return;
    int left = targetFans->FansCarriedPropLeftCount();
    countLabel->SetText(left < DEFAULT_PROP_MIN_COUNT ? std::to_string(left) : "");
    if (!(shownProp == targetFans->fansConfig.carriedProp)) ShowProp();
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    frameInside->Rotate({0, 0, 1.25f});
    frameOutside->Rotate({0, 0, -1});
    Place(*camera);
}
