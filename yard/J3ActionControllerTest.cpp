#include "yard/J3ActionControllerTest.h"

#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "engine/input/Keys.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "player/input/PlayerInputManager.h"

#include <cmath>

REGISTER_COMPONENT(J3ActionControllerTest) {
    Field("j3Height", &J3ActionControllerTest::j3Height);
    Field("rootTransform", &J3ActionControllerTest::rootTransform);
    Operation("ResetAnimTrigger", &J3ActionControllerTest::ResetAnimTrigger);
}

Ref<J3ActionControllerTest> J3ActionControllerTest::Instance() {
    Ref<SceneObject> figure = Scenes::FindByName("J3(1)");
    if (figure) Log::Info(figure->Name());
    return PartOf<J3ActionControllerTest>(figure.Get());
}

void J3ActionControllerTest::OnStart() {
    animator = rootTransform->Get<Animator>();
    body = Get<Body>();
}

// Each frame rather than each physics step, which would miss one press in six.
void J3ActionControllerTest::OnUpdate() {
    if (isJumpable && Input::WentDown(Input::Key::Space)) {
        animator->SetTrigger("Input_Jump");
        body->velocity = Up * 12.0f;
    }
    animator->SetFloat("State_RigSpdY", body->velocity.y);
    if (isMovable) Walk();
    PassOnOrders();
    CheckGround();
}

void J3ActionControllerTest::Walk() {
    constexpr float Speed = 10, CameraYaw = 45, AtRest = 135;
    Vec2 input = PlayerInputManager::GetAxis2D(InputConsts::Move_Horizontal, InputConsts::Move_Vertical);
    Vec3 way{input.x, 0, input.y};
    bool walks = way != Zero;
    float yaw = walks ? CameraYaw + 45 * std::round(SignedAngle(Forward, way) / 45) : AtRest;
    object->SetEuler({0, yaw, 0});
    animator->SetFloat("Input_Move", walks ? 1 : 0);
    object->SetPosition(Position() + object->Forward() * (Speed * Length(way) * Time::Delta()));
}

void J3ActionControllerTest::PassOnOrders() {
    const std::pair<Input::Element, const char*> orders[] = {{Input::MouseElement::Left, "Input_Atk"},
                                                             {Input::MouseElement::Right, "Input_Dash"},
                                                             {Input::Key::F, "Input_Performance"}};
    for (const auto& [button, trigger] : orders) {
        if (!Input::WentDown(button)) continue;
        Log::Info(trigger);
        animator->SetTrigger(trigger);
    }
    if (Input::WentDown(Input::Key::Digit0)) animator->Play("SinperSkill");
}

void J3ActionControllerTest::CheckGround() {
    isJumpable = bool(Physics::Raycast(Position(), -Up, j3Height));
    animator->SetBool("State_OnGround", isJumpable);
}

Routine J3ActionControllerTest::Dash() {
    constexpr float Speed = 20, Duration = 0.25f;
    for (float time = 0; time < Duration; time += Time::Delta()) {
        object->SetPosition(Position() + object->Forward() * (Speed * Time::Delta()));
        co_await NextFrame();
    }
}

void J3ActionControllerTest::ResetAnimTrigger(const std::string& triggerName) {
    animator->ResetTrigger(triggerName);
}
