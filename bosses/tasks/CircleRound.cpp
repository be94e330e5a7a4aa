#include "core/config/BattleFieldSize.h"
#include "engine/animation/Animator.h"
#include "engine/trees/TreeTask.h"

// Walks toward, away from or around a target for a time, or until it is near it. It stays on the ground, however high the
// target is, and inside the fence.
//
//     { "CircleRound": { "target": "player", "direction": "Left", "speed": 5, "time": 2, "turnSpeed": 8 } }
class CircleRound : public TreeTask {
public:
    enum class Direction { Forward = 0, Back = 1, Left = 2, Right = 3 };

    Ref<SceneObject> target;
    Direction moveDirection = Direction::Forward;
    float moveSpeed = 0, moveTime = 0;
    bool rotateToForward = true;   // faces the way it goes
    float rotateSpeed = 0;         // shares of the way a second
    float stopThreshold = 0.5f;

    void OnStart() override {
        m_Timer = 0;
        SetMoving(true);
    }
    TreeStatus OnUpdate() override;
    void OnEnd() override { SetMoving(false); }

private:
    Vec3 Move(const Vec3& toTarget);   // gives the direction in which it went
    void SetMoving(bool value) {
        if (Ref<Animator> animator = object->GetBelow<Animator>()) animator->SetBool("Moving", value);
    }

    float m_Timer = 0;
};

using CircleDirection = CircleRound::Direction;
REGISTER_ENUM(CircleDirection) {
    Member("Forward", CircleDirection::Forward);
    Member("Back", CircleDirection::Back);
    Member("Left", CircleDirection::Left);
    Member("Right", CircleDirection::Right);
}

REGISTER_RECORD(CircleRound) {
    Field("target", &CircleRound::target);
    Field("direction", &CircleRound::moveDirection);
    Field("speed", &CircleRound::moveSpeed);
    Field("time", &CircleRound::moveTime);
    Field("turns", &CircleRound::rotateToForward);
    Field("turnSpeed", &CircleRound::rotateSpeed);
    Field("near", &CircleRound::stopThreshold);
}

Vec3 CircleRound::Move(const Vec3& toTarget) {
    const Vec3 toward = Normalized(toTarget);
    const float way = moveSpeed * Time::Delta();
    const Vec3 here = object->Position();
    if (moveDirection == Direction::Forward || moveDirection == Direction::Back) {
        Vec3 direction = moveDirection == Direction::Forward ? toward : -toward;
        object->SetPosition(BattleFieldSize::WalkInside(here, direction * way));
        return direction;
    }
    const float side = moveDirection == Direction::Left ? 1 : -1;
    if (toTarget != Zero)
        object->RotateAround(target->Position(), Up, side * way / Length(toTarget) * RadToDeg);
    object->SetPosition(BattleFieldSize::WalkInside(here, object->Position() - here));
    return Vec3(-toward.z, 0, toward.x) * side;
}

TreeStatus CircleRound::OnUpdate() {
    if (!target) return Failure;
    const Vec3 toTarget = Flat(target->Position() - object->Position());
    const Vec3 direction = Move(toTarget);
    if (rotateToForward && direction != Zero) {
        object->SetRotation(
            Nlerp(object->Rotation(), LookRotation(direction), Clamp01(Time::Delta() * rotateSpeed)));
    }
    if (m_Timer >= moveTime || Length(toTarget) <= std::abs(stopThreshold)) return Success;
    m_Timer += Time::Delta();
    return Running;
}
