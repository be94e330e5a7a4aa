#include "player/camera/CameraController.h"

#include "core/scene/CmCameraRef.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"
#include "engine/runtime/Guard.h"
#include "player/PlayerManager.h"
#include "player/camera/Normal3DCamera.h"
#include "player/camera/TpsCamera.h"
#include "player/camera/TransparentController.h"

REGISTER_COMPONENT(CameraController) {
    Field("NormalCamera", &CameraController::NormalCamera);
    Field("TpsCamera", &CameraController::TpsCamera);
    Field("BattleEndCamera", &CameraController::BattleEndCamera);
    Field("CloseUpCameras", &CameraController::CloseUpCameras);
    Field("screenCaptureCamera", &CameraController::screenCaptureCamera);
    Operation("DoShake", &CameraController::DoShake);
    Operation("StopShake", &CameraController::StopShake);
    Operation("ZoomInCameraShortTime", &CameraController::ZoomInCameraShortTime);
    Operation("ResetZoomCamera", &CameraController::ResetZoomCamera);
    Operation("SetNormalCamera", &CameraController::SetNormalCamera);
    Operation("SetTpsCamera", &CameraController::SetTpsCamera);
    Operation("SetBattleEndCamera", &CameraController::SetBattleEndCamera);
    Operation("ResetToNormal", &CameraController::ResetToNormal);
    Operation("ControlFocusBattleResultCamera", &CameraController::ControlFocusBattleResultCamera);
}

void CameraController::OnCreate() {
    instance = this;
    _cameraBrain = Get<CameraBrain>();
    _cmCameraControl = Get<CmCameraRef>();
    ResetZoomCamera();
    SetNormalCamera();
    if (!screenCaptureCamera) return;
    if (!screenCaptureCamera->Target()) screenCaptureCamera->UseTexture(800, 600);
    screenCaptureCamera->SetEnabled(false);
}

void CameraController::OnStart() {
    Ref<TransparentController> sight = Get<TransparentController>();
    if (sight && PlayerManager::instance) sight->targetObject = PlayerManager::instance->PlayerObject();
}

// --- Which camera is on

void CameraController::TurnOn(Ref<Component> chosen) {
    // Off before on, so that there is never a moment with two of them.
    for (const Ref<Component>& camera :
         {Ref<Component>(NormalCamera), Ref<Component>(TpsCamera), Ref<Component>(BattleEndCamera)}) {
        if (camera && camera != chosen) camera->SetEnabled(false);
    }
    if (chosen) chosen->SetEnabled(true);
}

void CameraController::SetNormalCamera() { TurnOn(NormalCamera); }
void CameraController::SetTpsCamera() { TurnOn(TpsCamera); }
void CameraController::SetBattleEndCamera() { TurnOn(BattleEndCamera); }

void CameraController::ChangeCameraType() {
    if (IsNormalCamera()) {
        SetTpsCamera();
    } else if (IsTpsCamera()) {
        SetNormalCamera();
    }
}

bool CameraController::IsNormalCamera() const { return NormalCamera && NormalCamera->IsEnabled(); }
bool CameraController::IsTpsCamera() const { return TpsCamera && TpsCamera->IsEnabled(); }

void CameraController::EndMovieCamera() {
    if (_cmCameraControl) _cmCameraControl->EndAllCmCamera();
}

void CameraController::ResetToNormal() {
    EndMovieCamera();
    SetNormalCamera();
}

void CameraController::ControlFocusBattleResultCamera(bool active) {
    Ref<VirtualCamera> camera = _cmCameraControl ? _cmCameraControl->FocusBattleResultCamera() : nullptr;
    if (camera) camera->SetEnabled(active);
}

Ref<VirtualCamera> CameraController::CurrentVirtualCam() const {
    return _cameraBrain ? _cameraBrain->Active() : nullptr;
}

// --- Close-ups

Ref<VirtualCamera> CameraController::CloseUp(int num) const {
    if (num >= 0 && num < static_cast<int>(CloseUpCameras.size()))
        return CloseUpCameras[static_cast<size_t>(num)];
    if (CloseUpCameras.empty()) return nullptr;   // the locker room has none
    Log::ErrorOnce("the camera rig has no close-up camera " + std::to_string(num));
    return nullptr;
}

static std::string EndOfCloseUp(int num) { return "CloseUp" + std::to_string(num); }

void CameraController::ZoomInCameraShortTime(int num, Ref<SceneObject> target, float zoomLastTime) {
    Ref<VirtualCamera> camera = CloseUp(num);
    if (!camera) return;
    camera->follow = target;
    camera->SetEnabled(true);
    const std::string end = EndOfCloseUp(num);
    StopRoutine(end);   // of an earlier one with this camera
    StartRoutine(CommonUtil::DelayDoAction(zoomLastTime, [camera] { camera->SetEnabled(false); }), end);
}

void CameraController::ZoomInCameraStillTargetShortTime(int num, Ref<SceneObject> target, Vec3 targetOffset,
                                                        Vec3 cameraOffset, float zoomLastTime,
                                                        std::function<void()> callback) {
    Ref<VirtualCamera> camera = CloseUp(num);
    if (!camera) return;
    StopRoutine(EndOfCloseUp(num));
    camera->follow = nullptr;   // a close-up before this one may have left somebody
    Vec3 aim = target->Position() + targetOffset;
    camera->object->SetPosition(aim + target->Root()->DirectionToWorld(cameraOffset));
    camera->object->LookAt(aim);
    camera->SetEnabled(true);
    if (callback) CommonUtil::DelaySecondDoAction(zoomLastTime, std::move(callback));
}

void CameraController::EndCloseUp(int num) {
    if (Ref<VirtualCamera> camera = CloseUp(num)) camera->SetEnabled(false);
}

void CameraController::ResetZoomCamera() {
    for (const Ref<VirtualCamera>& camera : CloseUpCameras) {
        if (camera) camera->SetEnabled(false);
    }
}

static CameraBlend* CloseUpBlend(CameraBrain& brain) { return brain.FindBlend("CM Normal", "CM Closeup1"); }

void CameraController::TempSetBlendWhenSwitchCamera(float blendTime, std::function<void()> callback) {
    if (!_cameraBrain) return;
    CameraBlend* closeUp = CloseUpBlend(*_cameraBrain);
    // While another override runs, its times are not the camera's own.
    if (blendOverrides++ == 0) {
        ownDefaultBlend = _cameraBrain->defaultBlend;
        ownCloseUpBlend = closeUp ? closeUp->seconds : 0;
    }
    _cameraBrain->defaultBlend = blendTime;
    if (closeUp) closeUp->seconds = blendTime;
    auto end = [this, callback = std::move(callback)] {
        if (callback) Guard::Run("the end of a camera change", callback);
        EndBlendOverride();
    };
    Timers::AfterReal(blendTime, std::move(end), Ref<Referable>(this));
}

void CameraController::EndBlendOverride() {
    if (--blendOverrides > 0 || !_cameraBrain) return;
    _cameraBrain->defaultBlend = ownDefaultBlend;
    if (CameraBlend* closeUp = CloseUpBlend(*_cameraBrain)) closeUp->seconds = ownCloseUpBlend;
}
