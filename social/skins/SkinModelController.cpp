#include "engine/Component.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIHandlers.h"
#include "player/input/PlayerInputManager.h"

// On the free part of the outfit page: a drag over it, or the right stick, turns the model.
class SkinModelController : public Component, public DragHandler {
public:
    Ref<SceneObject> model;
    float rotateSpeed = 150;   // degrees a second
    float dragTurn = 0.4f;     // degrees a unit of the canvas

    void OnDrag(const PointerEvent& event) override {
        model->Rotate({0, -event.movement.x / Canvas::ScaleFactor() * dragTurn, 0});
    }
    void OnUpdate() override {
        float stick = PlayerInputManager::GetAxis(InputConsts::Rotate_Horizonal);
        model->Rotate({0, -stick * rotateSpeed * Time::UnscaledDelta(), 0});
    }
};

REGISTER_COMPONENT(SkinModelController) {
    Field("model", &SkinModelController::model);
    Field("rotateSpeed", &SkinModelController::rotateSpeed);
    Field("dragTurn", &SkinModelController::dragTurn);
}
