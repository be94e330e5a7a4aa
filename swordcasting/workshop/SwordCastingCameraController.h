#pragma once

#include "engine/Layers.h"
#include "swordcasting/SceneSingleton.h"

class Camera;
class CubeGridCreator;

// Where the workshop's camera stands: on a sphere around a point.
struct WorkshopView {
    Vec3 center{0};             // seen from the camera's parent
    float yaw = 0, pitch = 0;   // degrees
    float distance = 50;
};

// Moves the camera on its object between three views: the whole sword, one part alone, and the grids from straight
// above, without perspective, for painting. Dragging or the right stick turns the first two and slides the third;
// a pinch or the wheel zooms.
class SwordCastingCameraController : public SwordCasting::MonoSingleton<SwordCastingCameraController> {
public:
    static constexpr float GlideSeconds = 0.25f;

    WorkshopView initialObserveView;
    Vec3 freestyleCenter{0};
    float freestyleSize = 15;    // half the height that is seen
    float rotateSpeed = 0.4f;    // degrees a pixel
    Ref<Camera> previewCamera;   // films the whole sword

    void UseTouchGesture(bool use);
    bool isFingerTaken = false;   // it paints, and only two of them move the view
    void ResetCamera();
    void SetCurrentCameraToFreestyleOrObserve(bool freestyle);
    // Half a second after the first, nothing but the part is drawn.
    void FocusCubeGridCreator(Ref<CubeGridCreator> creator);
    void ClearFocus();

    void Zoom(float pinch);   // above 1 comes nearer
    void Pan(const Vec2& pixels);
    void KeepInSight(const Vec3& worldPoint);   // for painting
    const WorkshopView& WantedView() const {
        return *const_cast<SwordCastingCameraController*>(this)->Current();
    }
    // Where a place on the screen lies on top of the grids.
    Vec3 PointOnGrids(const Vec2& screenPoint) const;

    void SaveScreenCaptureAsSwordPreviewImage(const std::string& swordName);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    WorkshopView* Current();
    void ReadGestures();
    void Place();
    float SizePerDistance() const;
    Routine IsolateFocus();

    Ref<Camera> camera;
    WorkshopView observeView, focusView, freestyleView, shown;
    bool isFreestyle = false;
    Ref<CubeGridCreator> focused;
    LayerMask m_InitCameraCullingMask;
    RoutineHandle isolating;
};
