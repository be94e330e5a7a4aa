#include "engine/Component.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIHandlers.h"
#include "player/input/PlayerInputManager.h"

// On the free part of the outfit page: a drag over it, or the right stick, turns the model.
class SkinModelController : public Component, public DragHandler {
public:
    Ref<SceneObject> model;
    Ref<SceneObject> rena;     // floats up and down beside it
    float rotateSpeed = 150;   // degrees a second
    float dragTurn = 0.4f;     // degrees a unit of the canvas

    void OnStart() override {
        constexpr float Rise = 0.1f, Seconds = 1;
        Tween::MoveLocalTo(rena, rena->LocalPosition() + Up * Rise, Seconds)
            .Ease(Ease::InOutQuad)
            .Loops(Endless, Loop::ToAndFro)
            .RealTime();
    }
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
    Field("rena", &SkinModelController::rena);
    Field("rotateSpeed", &SkinModelController::rotateSpeed);
    Field("dragTurn", &SkinModelController::dragTurn);
}
