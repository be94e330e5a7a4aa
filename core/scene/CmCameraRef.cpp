#include "core/scene/CmCameraRef.h"

#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "engine/cameras/VirtualCamera.h"

REGISTER_COMPONENT(CmCameraRef) {
    Field("FocusBattleResultCameraObj", &CmCameraRef::FocusBattleResultCameraObj);
}

void CmCameraRef::OnStart() {
    if (FocusBattleResultCameraObj) focusCamera = FocusBattleResultCameraObj->Get<VirtualCamera>();
    if (focusCamera || !AudienceManager::instance || !AudienceManager::instance->CommentaryDeskControl)
        return;
    // It is off until the battle has ended.
    focusCamera =
        AudienceManager::instance->CommentaryDeskControl->object->GetBelow<VirtualCamera>(Which::All);
    if (focusCamera) FocusBattleResultCameraObj = focusCamera->object;
}

void CmCameraRef::EndAllCmCamera() {
    if (focusCamera) focusCamera->SetEnabled(false);
}
