#include "bosses/cube/BossCubeLazer.h"

#include "core/util/CommonUtil.h"
#include "engine/Layers.h"
#include "engine/Templates.h"
#include "engine/physics/Collider.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(BossCubeLazer) {
    Field("beam", &BossCubeLazer::m_OffsetTrans);
    Field("way", &BossCubeLazer::way);
    Field("nextWay", &BossCubeLazer::nextWay);
    Field("growth", &BossCubeLazer::m_EnlargePerFrame);
}

static constexpr float LongestBeam = 100;

// Gives the length.
static float LayStrip(SceneObject& strip, const Vec3& from, const Vec3& direction) {
    float length = CommonUtil::CheckIfMovementHitWall(from, direction, LongestBeam, 0);
    strip.SetActive(true);
    strip.SetPosition(Flat(from));
    strip.SetForward(direction);
    strip.SetLocalScale({1, 1, std::max(length, 0.01f)});
    return length;
}

Ref<BossCubeLazer> BossCubeLazer::Fire(const Vec3& place, const Vec3& direction, int attack) {
    constexpr int Unbreakable = 100000;
    Ref<BossCubeLazer> beam = Instantiate<BossCubeLazer>("BossCubeLazer", place);
    beam->object->SetForward(direction);
    beam->ResetDefaultStatus(Unbreakable, attack);
    return beam;
}

void BossCubeLazer::OnStart() {
    UnitCore::OnStart();
    // Killed in the frame in which it was made: nobody would end a chain that began now.
    if (IsDead()) return;
    Ref<AtkActionController> attacks = object->GetBelow<AtkActionController>(Which::All);
    attacks->SetIn(this);
    attacks->DoAtk("Lazer");
    StartRoutine(Launch());
}

Ref<Collider> BossCubeLazer::GetWallCollider(const Vec3& startPos, const Vec3& dir) {
    return Physics::Raycast(startPos, dir, LongestBeam, Layers::Mask({"AirWall"})).collider;
}

Routine BossCubeLazer::Launch() {
    constexpr float Gap = 0.05f;   // the next leg must not begin inside the wall
    Vec3 forward = object->Forward();
    float fullLength = LayStrip(*way, Position(), forward);
    Vec3 end = Position() + forward * (fullLength - Gap), reflected = Zero;
    Ref<Collider> wall = GetWallCollider(Position(), forward);
    if (wall) {
        Vec3 normal = wall->object->Forward();
        reflected = forward - normal * (2 * Dot(forward, normal));
        LayStrip(*nextWay, end, reflected);
    }
    for (float length = 1; length < fullLength; length += m_EnlargePerFrame * Time::Delta()) {
        m_OffsetTrans->SetLocalScale({1, 1, length});
        co_await NextFrame();
    }
    m_OffsetTrans->SetLocalScale({1, 1, std::max(fullLength, Gap)});
    nextWay->SetActive(false);
    if (wall) m_ReflectionLazer = Fire(end, reflected, statusBase.AttackMax);
}

void BossCubeLazer::DeadAction() {
    constexpr float Remains = 2;   // seconds
    UnitCore::DeadAction();
    StopAllRoutines();
    for (const Ref<SceneObject>& part : object->Children()) part->SetActive(false);
    if (m_ReflectionLazer) m_ReflectionLazer->KillSelf();
    object->DestroyAfter(Remains);
}
