#pragma once

#include "engine/Component.h"

class VirtualCamera;

// Knows the camera that frames the result of a battle: the named one, otherwise that of the commentary desk.
class CmCameraRef : public Component {
public:
    Ref<SceneObject> FocusBattleResultCameraObj;

    Ref<VirtualCamera> FocusBattleResultCamera() const { return focusCamera; }
    void EndAllCmCamera();

    void OnStart() override;

private:
    Ref<VirtualCamera> focusCamera;
};
