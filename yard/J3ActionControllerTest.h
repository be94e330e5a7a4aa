#pragma once

#include "engine/Component.h"

class Animator;
class Body;

// Tries the moves of a figure that is no unit, with keys and mouse: space jumps, the mouse buttons strike and
// dash, F performs. The states of its animator say when it may move and jump.
class J3ActionControllerTest : public Component {
public:
    static Ref<J3ActionControllerTest> Instance();   // on the object "J3(1)"

    float j3Height = 0.1f;            // how far below it there may be ground
    Ref<SceneObject> rootTransform;   // with the animator
    bool isJumpable = true, isMovable = true;

    void SetIsMovable(bool value) { isMovable = value; }
    void SetIsJumpable(bool value) { isJumpable = value; }
    void DashAction() { StartRoutine(Dash()); }
    void ResetAnimTrigger(const std::string& triggerName);

    void OnStart() override;
    void OnUpdate() override;

private:
    Routine Dash();
    void Walk();
    void PassOnOrders();
    void CheckGround();

    Ref<Animator> animator;
    Ref<Body> body;
};
