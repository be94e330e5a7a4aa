#include "player/camera/AudienceCamController.h"

#include "engine/graphics/Camera.h"
#include "engine/ui/drawing/RawImage.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(AudienceCamController) {
    Operation("LookAtAudience", &AudienceCamController::LookAtAudience);
    Operation("Stop", &AudienceCamController::Stop);
}

void AudienceCamController::OnCreate() {
    instance = this;
    cam = Get<Camera>();
    cam->UseTexture(848, 468);
    cam->SetEnabled(false);
}

bool AudienceCamController::LookAtAudience(Ref<SceneObject> audience, AudienceCamPosition audienceCamPosition,
                                           float time, float forwardOffset, float upOffset,
                                           float targetUpOffset) {
    if (!isEnabled || !audience) return false;
    isLookSb = true;
    timer = time;
    object->SetPosition(audience->Position() + audience->Forward() * forwardOffset +
                        audience->Up() * upOffset);
    object->LookAt(audience->Position() + Up * targetUpOffset);
    cam->SetEnabled(true);
    if (Ref<AudienceCutCamPanel> panel = UIManager::Instance()->ShowUIForm<AudienceCutCamPanel>()) {
        panel->SetPosition(audienceCamPosition);
        panel->picture->SetTexture(cam->Target());
    }
    return true;
}

void AudienceCamController::OnUpdate() {
    if (!isLookSb) return;
    timer -= Time::Delta();
    if (timer <= 0) Stop();
}

void AudienceCamController::Stop() {
    Ref<UIManager> forms = UIManager::Instance();
    forms->CloseUIForm<AudienceCutCamPanel>();
    // A form doesn't close while it appears, so the next frames ask again.
    isLookSb = forms->IsPanelShow<AudienceCutCamPanel>();
    timer = 0;
    cam->SetEnabled(isLookSb);
}
