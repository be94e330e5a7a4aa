#include "yard/YardFighter.h"

#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "player/input/PlayerInputManager.h"
#include "yard/YardBlade.h"
#include "yard/YardEffects.h"

REGISTER_COMPONENT(YardFighter) {
    Field("speed", &YardFighter::speed);
    Field("jumpSpeed", &YardFighter::jumpSpeed);
    Field("dashSpeed", &YardFighter::dashSpeed);
    Field("dashTime", &YardFighter::dashTime);
    Field("turnSpeed", &YardFighter::turnSpeed);
}

void YardFighter::OnStart() {
    body = Get<Body>();
    animator = object->GetBelow<Animator>();
    blade = object->GetBelow<YardBlade>();
}

bool YardFighter::IsOnGround() const {
    return body->velocity.y < 1 &&
           Physics::Raycast(Position() + Up * 0.2f, -Up, 0.35f, Layers::Mask({"Ground"}));
}

Vec3 YardFighter::WantedDirection() const {
    Vec2 stick = Input::Axes(InputConsts::Move_Horizontal, InputConsts::Move_Vertical);
    Ref<Camera> camera = Camera::Main();
    Vec3 forward = camera ? Normalized(Flat(camera->object->Forward())) : Forward;
    Vec3 direction = forward * stick.y + Cross(Up, forward) * stick.x;
    return Length(direction) > 1 ? Normalized(direction) : direction;
}

void YardFighter::OnUpdate() {
    if (Time::IsPaused()) return;
    bool isOnGround = IsOnGround();
    Vec3 direction = WantedDirection();

    if (Input::WentDown(InputConsts::Attack)) animator->SetTrigger("Attack");
    if (Input::WentDown(InputConsts::Jump) && isOnGround) {
        body->velocity.y = jumpSpeed;
        Sound::Post("Play_Player_Jump", object);
    }
    if (Input::WentDown(InputConsts::Dodge) && !isDashing) {
        StartRoutine(Dash(direction == Zero ? object->Forward() : Normalized(direction)));
    }
    if (isOnGround && !wasOnGround) YardEffects::Show("DustRing", Position());
    wasOnGround = isOnGround;

    // A blow roots the fighter; the strike itself carries it a little forward.
    walk = blade->IsStriking() ? object->Forward() * 2.0f : direction * speed;
    if (direction != Zero && !blade->IsStriking()) {
        Quat wanted = LookRotation(direction);
        object->SetRotation(TurnToward(object->Rotation(), wanted, turnSpeed * Time::Delta()));
    }
    animator->SetFloat("Speed", isOnGround ? Length(direction) : 0);
    animator->SetBool("InAir", !isOnGround);
}

void YardFighter::OnStep() {
    if (isDashing) return;
    body->velocity = {walk.x, body->velocity.y, walk.z};
}

Routine YardFighter::Dash(Vec3 direction) {
    isDashing = true;
    Sound::Post("Play_Player_Dash", object);
    YardEffects::Show("DashTrail", Position() + Up, 0.6f, object);
    object->SetForward(direction);
    for (float left = dashTime; left > 0; left -= Time::StepLength) {
        body->velocity = direction * dashSpeed;
        co_await PhysicsStep();
    }
    isDashing = false;
}
