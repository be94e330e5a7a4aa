#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"
#include "engine/tween/Tween.h"

#include <functional>
#include <vector>

class Camera;
class CameraBrain;
class CmCameraRef;
class Normal3DCamera;
class TpsCamera;
class VirtualCamera;

// The camera rig of a scene with the player in it: which camera is on, close-ups and shakes. On the object of
// the main camera. Whatever is missing in a scene is left out.
class CameraController : public Component {
public:
    // What a picture for the save or the social app is taken of.
    enum class CameraAimingType { Main = 0, Interactive = 1, Player = 2, Boss = 3 };

    static inline Ref<CameraController> instance;   // of the scene

    Ref<Normal3DCamera> NormalCamera;
    Ref<::TpsCamera> TpsCamera;
    Ref<VirtualCamera> BattleEndCamera;
    // 0: in general; 1: hits and still shots; 2: the bosses and the player, for whoever aims
    std::vector<Ref<VirtualCamera>> CloseUpCameras;
    Ref<Camera> screenCaptureCamera;   // off except while a picture is taken

    // --- Shakes: one at a time, of the camera that is shown when the delay is over. A weaker one than the
    // present one is refused unless forced. Scaled seconds.
    void DoShake(float shakeSize = 0.1f, float lastTime = 0.1f, float shakeFrequency = 5,
                 bool forceShake = false, bool fadeOut = true, float fadeOutTime = 0.2f,
                 float startDelay = 0);
    void StopShake();
    static void SetShake(Ref<VirtualCamera> camera, float size, float frequency);

    // --- Close-ups
    // Follows the target for some scaled seconds.
    void ZoomInCameraShortTime(int num, Ref<SceneObject> target, float zoomLastTime = 0);
    // Stands still, along the axes of the target's root, and stays on. The callback comes after real seconds.
    void ZoomInCameraStillTargetShortTime(int num, Ref<SceneObject> target, Vec3 targetOffset,
                                          Vec3 cameraOffset, float zoomLastTime = 0,
                                          std::function<void()> callback = {});
    // Changes of cameras take this long, for as long; real seconds.
    void TempSetBlendWhenSwitchCamera(float blendTime, std::function<void()> callback = {});
    void EndCloseUp(int num);   // before its time
    void ResetZoomCamera();     // all of them

    // --- Which camera is on
    void SetNormalCamera();
    void SetTpsCamera();
    void SetBattleEndCamera();
    void ChangeCameraType();   // from the normal one to the aiming one and back
    bool IsNormalCamera() const;
    bool IsTpsCamera() const;
    void EndMovieCamera();
    void ResetToNormal();
    void ControlFocusBattleResultCamera(bool active);
    Ref<VirtualCamera> CurrentVirtualCam() const;   // absent while another kind is shown

    // The offset goes along the axes of what the camera starts from, then it looks at `targetAimingPosition`.
    // Zero vectors stand for the usual place of the type.
    void SetScreenCaptureCameraPositionAndRotation(CameraAimingType cameraType, Vec3 cameraPositionOffset,
                                                   Vec3 targetAimingPosition);

    void OnCreate() override;
    void OnStart() override;

private:
    void TurnOn(Ref<Component> chosen);
    Ref<VirtualCamera> CloseUp(int num) const;
    Routine ShakeAction(float amplitude, float lastTime, float frequency, bool fadeOut, float fadeOutTime,
                        float startDelay);
    void EndBlendOverride();

    Ref<CameraBrain> _cameraBrain;
    Ref<CmCameraRef> _cmCameraControl;

    RoutineHandle m_ShakeAction;
    Tween m_FadeOutTweener;
    float _lastShakeSize = 0;   // as asked for; 0 when none runs
    Ref<VirtualCamera> _lastShakeCamera;

    int blendOverrides = 0;                           // that run
    float ownDefaultBlend = 0, ownCloseUpBlend = 0;   // seconds, while any runs
};
