// What General Flotilla does with his float cannons.
#include "bosses/boss13/Boss13Controller.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/boss13/C1BossFloatCannon.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Templates.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "player/camera/TargetGroupSet.h"

#include <array>
#include <cmath>

// Whether it moves and fires by itself. Whatever was carrying it somewhere ends.
static void SetOwnWill(C1BossFloatCannon& cannon, bool hasWill) {
    Tween::Kill(cannon.object);
    cannon.Agent()->SetEnabled(hasWill);
    cannon.SetEnabled(hasWill);
    cannon.ResumeOrPauseBehaviorTree(hasWill);
}

// --- Out and back

static void ReleaseCannon(C1BossFloatCannon& cannon) {
    cannon.object->SetParent(nullptr);
    if (cannon.hasInit) {
        SetOwnWill(cannon, true);
    } else {
        cannon.SetEnabled(true);
        cannon.Init();
    }
    cannon.object->SetForward(Flat(cannon.object->Forward()));
    cannon.SwitchOnOrOffHpBarAndFrame(true);
}

void Boss13Controller::FloatCannonAttack() {
    SetAnimatorBool("FloatCannonAttack", true);
    Sound::Post("Play_BOSS13_ControlFloatCannon", object);
    EngineExtendAPI::ReActive(m_FloatCannonOnControlFx);
    StopRoutine(sortie);
    sortie = StartRoutine(SendOutCannons());
}

Routine Boss13Controller::SendOutCannons() {
    constexpr float Gap = 0.2f, TimeOut = 9;   // seconds
    co_await Seconds(0.5f);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Funnel");
    ForgetCannonsInPicture();
    m_FloatCannonIsAttacking = true;
    for (const Ref<C1BossFloatCannon>& cannon : floatingCannons)
        m_FloatingCannonTrans.push_back(cannon->object);
    if (m_TargetGroupSet) m_TargetGroupSet->AddNewUnit(m_FloatingCannonTrans);

    // A copy: some may be shot down before their turn.
    for (const Ref<C1BossFloatCannon>& cannon :
         std::vector(floatingCannons.rbegin(), floatingCannons.rend())) {
        if (!m_FloatCannonIsAttacking) co_return;
        if (cannon->IsDead()) continue;
        ReleaseCannon(*cannon);
        co_await Seconds(Gap);
    }
    co_await Seconds(TimeOut);
    if (m_FloatCannonIsAttacking) AllFloatCannonBackToBoss();
}

void Boss13Controller::AllFloatCannonBackToBoss() {
    SetAnimatorBool("FloatCannonAttack", false);
    m_FloatCannonOnControlFx->SetActive(false);
    for (size_t i = 0; i < floatingCannons.size(); ++i) SingleFloatCannonBackToBoss(i);
    ForgetCannonsInPicture();
}

void Boss13Controller::SingleFloatCannonBackToBoss(size_t index) {
    constexpr float WayTime = 1;
    Ref<C1BossFloatCannon> cannon = floatingCannons[index];
    SetOwnWill(*cannon, false);
    cannon->object->SetParent(weaponHelperTransform);
    cannon->SwitchOnOrOffHpBarAndFrame(false);
    Tween::LookAt(cannon->object, Position(), WayTime);
    Tween::MoveLocalTo(cannon->object, m_FloatingCannonsLocalPosition[index], WayTime).OnComplete([cannon] {
        cannon->object->SetLocalRotation(NoRotation);
    });
}

void Boss13Controller::ForgetCannonsInPicture() {
    if (m_TargetGroupSet && m_FloatCannonIsAttacking) m_TargetGroupSet->RemoveUnit(m_FloatingCannonTrans);
    m_FloatingCannonTrans.clear();
    m_FloatCannonIsAttacking = false;
}

// --- The fence of lasers

void Boss13Controller::FloatCannonLazer() {
    constexpr std::array<Vec3, 4> Standby{{{-20, 0.7f, -4}, {20, 0.7f, 4}, {4, 0.7f, 20}, {-4, 0.7f, -20}}};
    SetAnimatorTrigger("FloatCannonLaser");
    for (size_t i = 0; i < floatingCannons.size(); ++i) {
        Ref<C1BossFloatCannon> cannon = floatingCannons[i];
        StartRoutine(FireAcrossArena(cannon, i < Standby.size() ? Standby[i] : cannon->Position()));
    }
}

static Vec3 PointAcross(const Vec3& place) {
    constexpr float FarOut = 10;
    if (std::abs(place.x) > FarOut) return {-place.x, place.y, place.z};
    if (std::abs(place.z) > FarOut) return {place.x, place.y, -place.z};
    return Zero;
}

Routine Boss13Controller::FireAcrossArena(Ref<C1BossFloatCannon> cannon, Vec3 standby) {
    constexpr float TurnTime = 0.5f;
    Vec3 aim = PointAcross(standby);
    SetOwnWill(*cannon, false);
    cannon->object->SetParent(nullptr);
    cannon->SwitchOnOrOffHpBarAndFrame(true);
    Tween::MoveTo(cannon->object, standby, m_MoveToStandbyPositionDuration);
    co_await Seconds(m_MoveToStandbyPositionDuration / 2);
    if (cannon->IsDead()) co_return;

    Ref<SceneObject> lane = Instantiate(m_LaserLanePrefab, Flat(standby));
    lane->SetForward(Flat(aim - standby));
    lane->DestroyAfter(m_MoveToStandbyPositionDuration / 2 + TurnTime);
    co_await Seconds(m_MoveToStandbyPositionDuration / 2);

    Tween::LookAt(cannon->object, aim, TurnTime).OnComplete([cannon] {
        if (cannon->IsAlive()) cannon->ActionManager()->ActiveAttackObj("LazerAttack");
    });
}

// --- Their end

void Boss13Controller::OnCannonDead(Ref<C1BossFloatCannon> cannon) {
    std::erase(floatingCannons, cannon);
    if (m_TargetGroupSet && m_FloatCannonIsAttacking) m_TargetGroupSet->RemoveUnit(cannon->object);
    if (cannon->hpBar) cannon->hpBar->Destroy();
}

void Boss13Controller::KillCannons() {
    StopRoutine(sortie);
    ForgetCannonsInPicture();
    m_FloatCannonOnControlFx->SetActive(false);
    for (const Ref<C1BossFloatCannon>& cannon :
         std::vector(floatingCannons.rbegin(), floatingCannons.rend())) {
        cannon->SetDead();
    }
}
