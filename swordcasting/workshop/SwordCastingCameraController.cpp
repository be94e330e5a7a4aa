#include "swordcasting/workshop/SwordCastingCameraController.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "player/input/InputConsts.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/sword/SwordFiles.h"
#include "swordcasting/workshop/grids/CubeGridCreator.h"

#include <algorithm>

REGISTER_RECORD(WorkshopView) {
    Field("center", &WorkshopView::center);
    Field("yaw", &WorkshopView::yaw);
    Field("pitch", &WorkshopView::pitch);
    Field("distance", &WorkshopView::distance);
}

REGISTER_COMPONENT(SwordCastingCameraController) {
    using Self = SwordCastingCameraController;
    Field("observeView", &Self::initialObserveView);
    Field("freestyleCenter", &Self::freestyleCenter);
    Field("freestyleSize", &Self::freestyleSize);
    Field("rotateSpeed", &Self::rotateSpeed);
    Field("previewCamera", &Self::previewCamera);
}

static int FocusLayer() { return Layers::Number("Focus"); }

void SwordCastingCameraController::OnCreate() {
    MonoSingleton::OnCreate();
    camera = Get<Camera>();
    m_InitCameraCullingMask = camera->mask;
    previewCamera->UseTexture(640, 320);
}

void SwordCastingCameraController::OnEnable() {
    isFreestyle = false;
    ClearFocus();
    shown = observeView;
    Place();
}

void SwordCastingCameraController::OnDisable() { UseTouchGesture(false); }

void SwordCastingCameraController::UseTouchGesture(bool use) { Input::SetGestures(use); }

// --- Views

static constexpr float SmallestSize = 3, LargestSize = 20;   // of the view from above

WorkshopView* SwordCastingCameraController::Current() {
    return isFreestyle ? &freestyleView : focused ? &focusView : &observeView;
}

// The view from above has a distance too, so that the camera can glide to it.
float SwordCastingCameraController::SizePerDistance() const {
    return std::tan(camera->fieldOfView / 2 * DegToRad);
}

// On a tablet the grids need a wider view to fit between what stands at the sides.
static float Widening(const Camera& camera) {
    constexpr float Sides = 0.45f, Usual = 16 / 9.0f;   // in heights of the screen
    return std::max(1.0f, (Usual - Sides) / std::max(camera.Aspect() - Sides, 0.5f));
}

void SwordCastingCameraController::ResetCamera() {
    observeView = initialObserveView;
    const float size = freestyleSize * Widening(*camera);
    freestyleView = {freestyleCenter, -90, 90, size / SizePerDistance()};   // the tip is to the right
}

void SwordCastingCameraController::SetCurrentCameraToFreestyleOrObserve(bool freestyle) {
    isFreestyle = freestyle;
}

void SwordCastingCameraController::FocusCubeGridCreator(Ref<CubeGridCreator> creator) {
    constexpr float Nearest = 20, DistancePerBlock = 1.4f;
    if (!focused) {
        focusView = observeView;
        isolating = StartRoutine(IsolateFocus());
    } else {
        focused->object->SetLayerIncludeChildren(Layers::Default);
    }
    focused = creator;
    focused->object->SetLayerIncludeChildren(FocusLayer());
    focusView.center = object->Parent()->ToLocal(creator->GetFocusCenter());
    focusView.distance = Nearest + DistancePerBlock * 2 * Length(creator->ModelBounds().extent);
}

Routine SwordCastingCameraController::IsolateFocus() {
    co_await RealSeconds(0.5f);
    camera->mask = {0};
    camera->mask.Add(FocusLayer());
}

void SwordCastingCameraController::ClearFocus() {
    StopRoutine(isolating);
    if (focused) focused->object->SetLayerIncludeChildren(Layers::Default);
    focused = nullptr;
    camera->mask = m_InitCameraCullingMask;
    ResetCamera();
}

// --- The player's hand

void SwordCastingCameraController::Zoom(float pinch) {
    constexpr float ScaleSpeed = 0.5f;
    constexpr float Nearest = 10, Farthest = 80;
    if (pinch == 1) return;
    float& distance = Current()->distance;
    distance *= (1 - Clamp(pinch, 0, 2)) * ScaleSpeed + 1;
    distance = isFreestyle
                   ? Clamp(distance * SizePerDistance(), SmallestSize, LargestSize * Widening(*camera)) /
                         SizePerDistance()
                   : Clamp(distance, Nearest, Farthest);
}

void SwordCastingCameraController::Pan(const Vec2& pixels) {
    constexpr float SteepestPitch = 57;
    constexpr Vec3 Reach{14, 0, 26};   // the grids can't be lost
    WorkshopView& view = *Current();
    if (!isFreestyle) {
        view.yaw += rotateSpeed * pixels.x;
        view.pitch = Clamp(view.pitch - rotateSpeed * pixels.y, -SteepestPitch, SteepestPitch);
    } else if (pixels != Vec2(0)) {
        Vec3 before = view.center;
        view.center = glm::clamp(before + Flat(PointOnGrids({0, 0}) - PointOnGrids(pixels)), -Reach, Reach);
        shown.center += view.center - before;   // it sticks to the finger
    }
}

void SwordCastingCameraController::KeepInSight(const Vec3& worldPoint) {
    constexpr float Border = 0.2f;   // of the screen
    Vec2 place(camera->ToViewport(worldPoint));
    Vec2 inside = glm::clamp(place, Vec2(Border, Border / 4), Vec2(1 - Border / 2, 1 - Border / 2));
    Pan((inside - place) * camera->TargetSize());
}

// How far the middle between them has moved.
static Vec2 PanOfTwoFingers() {
    std::vector<Input::Pointer> fingers = Input::Pointers();
    std::erase_if(fingers, [](const Input::Pointer& pointer) { return !pointer.isTouch || pointer.isTaken; });
    return fingers.size() == 2 ? (fingers[0].movement + fingers[1].movement) / 2.0f : Vec2(0);
}

void SwordCastingCameraController::ReadGestures() {
    constexpr float StickPixels = 500, ShoulderZoom = 2;   // a second
    if (!KorvaleSystem::HasInput()) return;
    float seconds = Time::UnscaledDelta();
    // Over a list the wheel turns that.
    if (!UI::IsMouseOverUI()) Zoom(Input::PinchFactor());
    Vec2 stick = Input::Axes(InputConsts::Rotate_Horizonal, InputConsts::Rotate_Vertical);
    Vec2 drag = isFingerTaken ? Vec2(0) : Input::Pan();
    if (isFreestyle) drag += PanOfTwoFingers();
    Pan(drag - stick * StickPixels * seconds);
    if (isFreestyle) {
        int nearer = Input::IsHeld(InputConsts::Next_Tab) - Input::IsHeld(InputConsts::Previous_Tab);
        Zoom(1 + static_cast<float>(nearer) * ShoulderZoom * seconds);
    }
}

Vec3 SwordCastingCameraController::PointOnGrids(const Vec2& screenPoint) const {
    ViewRay ray = camera->RayThrough(screenPoint);
    return ray.origin + ray.direction * ((object->Parent()->Position().y - ray.origin.y) / ray.direction.y);
}

// --- Each frame

void SwordCastingCameraController::OnLateUpdate() {
    ReadGestures();
    const WorkshopView& wanted = *Current();
    float share = 1 - std::exp(-3 * Time::UnscaledDelta() / GlideSeconds);
    shown.center = Lerp(shown.center, wanted.center, share);
    shown.yaw += AngleBetween(shown.yaw, wanted.yaw) * share;
    shown.pitch = Lerp(shown.pitch, wanted.pitch, share);
    shown.distance = Lerp(shown.distance, wanted.distance, share);
    Place();
}

void SwordCastingCameraController::Place() {
    Quat rotation = FromEuler({shown.pitch, shown.yaw, 0});
    object->SetLocalPose(shown.center - rotation * Forward * shown.distance, rotation, One);
    // From straight above, flat grids look the same with and without perspective.
    camera->orthographic = shown.pitch > 89;
    camera->orthographicSize = shown.distance * SizePerDistance();
}

void SwordCastingCameraController::SaveScreenCaptureAsSwordPreviewImage(const std::string& swordName) {
    previewCamera->DrawNow();
    previewCamera->Target()->Read().Save(SwordFiles::GetFreestyleSwordIconFullName(swordName));
}
