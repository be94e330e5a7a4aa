#include "bosses/BossCoreBase.h"
#include "bosses/cube/BossCubeActionManager.h"
#include "bosses/cube/BossCubeController.h"
#include "bosses/cube/BossCubeLazer.h"
#include "bosses/cube/BossCubeSingleCubeAttack.h"
#include "bosses/moves/EndBlows.h"
#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "player/camera/TargetGroupSet.h"
#include "units/hitboxes/HitBoxMark.h"

#include <algorithm>

// The name of all routines that end with its death.
static constexpr const char* CubeMoveRoutine = "Move";

void BossCubeController::Begin(CubeEffect effect, const char* trigger) {
    ShowOrHideParticularEffect(effect, true);
    SetAnimatorTrigger(trigger);
}

void BossCubeController::StopMoves() {
    StopRoutine(CubeMoveRoutine);
    StopRoutine("CubeRotating");
    Tween::Kill(object);
    m_BossCubeActionManager->StopMoves();
    BaseAnimator->SetEnabled(false);
    if (lazer && lazer->IsAlive()) lazer->KillSelf();
    lightCannonFireEffect->SetActive(false);
    lazerCannonFireEffect->SetActive(false);
    for (size_t i = 0; i < effectLists.size(); ++i)
        ShowOrHideParticularEffect(static_cast<CubeEffect>(i), false);
    EndBlows(*object);
    for (const Ref<HitBoxMark>& mark : object->GetAllBelow<HitBoxMark>()) mark->Hide();
    if (auto group = Scenes::Find<TargetGroupSet>()) group->RemoveUnit(cubes.front()->object);
}

void BossCubeController::Explode(int count) {
    m_BossCubeActionManager->m_ExplodeCubeCount = count;
    BaseAnimator->ResetTrigger("ExplodeEnd");   // every bomb of the last time has set it
    Begin(CubeEffect::Explode, "Explode");
}

void BossCubeController::Magic() {
    Sound::Post(magicDropAudio, object);
    Begin(CubeEffect::Magic, "Magic");
}

void BossCubeController::DimensionGate() {
    Begin(CubeEffect::BlackHole, "DimensionGate");
    Tween::MoveTo(object, Zero, m_TimeToMoveToOrigin);
}

// --- Cannons

void BossCubeController::LightBallCannon() {
    Begin(CubeEffect::LightCannon, "LightBallCannon");
    StartRoutine(LightBallCannonStop(), CubeMoveRoutine);
}

Routine BossCubeController::LightBallCannonStop() {
    co_await Seconds(m_LightBallFireDuration);
    SetAnimatorTrigger("LightBallCannonEnd");
    lightCannonFireEffect->SetActive(false);
    ShowOrHideParticularEffect(CubeEffect::LightCannon, false);
}

void BossCubeController::LaserCannon() {
    Begin(CubeEffect::LaserCannon, "LaserCannon");
    StartRoutine(LazerStop(), CubeMoveRoutine);
}

Routine BossCubeController::LazerStop() {
    co_await Seconds(m_LazerFireDuration);
    SetAnimatorTrigger("LaserCannonEnd");
    lazerCannonFireEffect->SetActive(false);
    ShowOrHideParticularEffect(CubeEffect::LaserCannon, false);
    if (lazer && lazer->IsAlive()) lazer->KillSelf();
}

// --- Across the arena, cube by cube

void BossCubeController::FastMove() {
    ShowOrHideParticularEffect(CubeEffect::Move, true);
    Sound::Post("Play_BOSS_Cube_FastMove", object);
    StartRoutine(FastMoveCoroutine(GetRandomPosition()), CubeMoveRoutine);
}

Vec3 BossCubeController::GetRandomPosition() const {
    constexpr float Shortest = 10, WallDistance = 5;
    constexpr int Draws = 200;
    for (int i = 0; i < Draws; ++i) {
        float x = Random::Range(-20.0f, 20.0f), z = Random::Range(-20.0f, 20.0f);
        Vec3 direction = Normalized(Vec3(x, 0, z));
        float allowed = CommonUtil::CheckIfMovementHitWall(Footing(), direction, 999, WallDistance);
        if (allowed > Shortest) return Footing() + direction * Random::Range(Shortest, allowed);
    }
    return Footing();
}

Routine BossCubeController::FastMoveCoroutine(Vec3 target) {
    BaseAnimator->SetEnabled(false);
    Ref<TargetGroupSet> group = Scenes::Find<TargetGroupSet>();
    if (group) group->AddNewUnit(cubes.front()->object);
    std::vector<Vec3> places;
    float wait = 0;   // one after the other, however long the frames are
    for (const Ref<BossCubeSingleCubeAttack>& cube : cubes) {
        places.push_back(cube->object->LocalPosition());
        Tween::MoveTo(cube->object, target + cube->Position() - Position(), m_MovingTime).Delay(wait);
        wait += m_Interval;
    }
    co_await Seconds(wait + m_MovingTime);
    object->SetPosition(target);
    for (size_t i = 0; i < cubes.size(); ++i) {
        Tween::Kill(cubes[i]->object);
        cubes[i]->object->SetLocalPosition(places[i]);
    }
    if (group) group->RemoveUnit(cubes.front()->object);
    BaseAnimator->SetEnabled(true);
    ShowOrHideParticularEffect(CubeEffect::Move, false);
}

// --- Hovering

void BossCubeController::ChangeAgentBaseOffset(float duration, float targetHeight) {
    StartRoutine(ChangeAgentBaseOffsetCoroutine(duration, targetHeight), CubeMoveRoutine);
}

Routine BossCubeController::ChangeAgentBaseOffsetCoroutine(float duration, float targetHeight) {
    for (float timer = 0; timer < duration; timer += Time::Delta()) {
        agent()->SetBaseOffset(Lerp(agent()->BaseOffset(), targetHeight, timer / duration));
        co_await NextFrame();
    }
    agent()->SetBaseOffset(targetHeight);
}

// --- The ghosts of the broken cubes fly at the player

void BossCubeController::VirtualCubeAttack() {
    constexpr float Height = 5;
    hasLastVirtualCubeAttackHasDone = false;
    ChangeAgentBaseOffset(m_IncreaseAgentBaseOffsetDuration, Height);
    BaseAnimator->Play("Haunting");
    StartRoutine(CubeRotating(), "CubeRotating");
    StartRoutine(VirtualCubeAttackStartAttack(), CubeMoveRoutine);
}

Routine BossCubeController::CubeRotating() {
    constexpr float Speed = 720;   // degrees a second
    while (true) {
        for (int index : m_BrokenCubeIndexList) cubes[index]->object->Rotate({0, Speed * Time::Delta(), 0});
        co_await NextFrame();
    }
}

Routine BossCubeController::VirtualCubeAttackStartAttack() {
    co_await NextFrame();   // the animator has left its rest by then
    BaseAnimator->SetEnabled(false);
    std::vector<Ref<BossCubeSingleCubeAttack>> ghosts;
    std::vector<Vec3> places;
    for (int index : m_BrokenCubeIndexList) ghosts.push_back(cubes[index]);
    if (!ghosts.empty()) co_await Seconds(m_IncreaseAgentBaseOffsetDuration);
    for (const Ref<BossCubeSingleCubeAttack>& ghost : ghosts) {
        places.push_back(ghost->object->LocalPosition());
        ghost->DoVirtualAttack();
        co_await Seconds(m_TimeBtwTwoAttacks);
    }
    co_await VirtualCubeAttackEnd(ghosts, places);
}

Routine BossCubeController::VirtualCubeAttackEnd(std::vector<Ref<BossCubeSingleCubeAttack>> ghosts,
                                                 std::vector<Vec3> places) {
    constexpr float Pause = 1, Landing = 1;   // seconds
    if (!ghosts.empty()) {
        while (
            !std::ranges::all_of(ghosts, [](const auto& ghost) { return ghost->hasFinishedVirtualAttack; }))
            co_await NextFrame();
        std::vector<Tween> ways;
        for (size_t i = 0; i < ghosts.size(); ++i) {
            ways.push_back(Tween::MoveLocalTo(ghosts[i]->object, places[i], PerSecond(m_CubeMoveBackSpeed))
                               .Ease(Ease::InSine));
        }
        while (std::ranges::all_of(ways, [](const Tween& way) { return bool(way); })) co_await NextFrame();
        co_await Seconds(Pause);
    }
    ChangeAgentBaseOffsetBack(Landing);
    co_await Seconds(Landing);
    StopRoutine("CubeRotating");
    for (const Ref<BossCubeSingleCubeAttack>& cube : cubes) {
        Tween::Complete(cube->object);
        cube->object->SetLocalRotation(NoRotation);
    }
    BaseAnimator->SetEnabled(true);
    hasLastVirtualCubeAttackHasDone = true;
}
