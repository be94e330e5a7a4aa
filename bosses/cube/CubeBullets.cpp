/*
 * Settles the flight of the bouncing light ball and the landing of the thrown red cube. The ball
 * uses its base class's bounces with gravity off, while the cube hands its damage over to a cube
 * model that it places and sets off.
 */
#include "bosses/cube/CubeBullets.h"

#include "battle/BattleManager.h"
#include "bosses/cube/CubeModelKeyEventSkills.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/sound/SoundSource.h"
#include "player/PlayerUnit.h"

REGISTER_COMPONENT(Bullet_BossCubeLightBall) {}
REGISTER_COMPONENT(Bullet_BossCubeThrowExplode) {}

Bullet_BossCubeLightBall::Bullet_BossCubeLightBall() {
    max_HitWallCount = 3;
    m_DelayUseColliderTime = 0.01f;
}

void Bullet_BossCubeLightBall::Init() {
    BouncingBullet::Init();
    SelfRig()->useGravity = false;
}

Vec3 Bullet_BossCubeLightBall::LaunchVelocity() {
    constexpr float LevelSpeed = 10;
    // Stays null for a boss's ball, and for the player's when there is no boss; both then take the
    // master's forward.
    Ref<UnitBase> boss = MasterUnit->IsPlayerUnit() ? BattleManager::FirstBoss() : nullptr;
    return Normalized(Flat(boss ? boss->Position() - Position() : MasterUnit->object->Forward())) *
           LevelSpeed;
}

void Bullet_BossCubeLightBall::OnHitObstacle(Ref<Collider>) {
    if (Ref<SoundSource> bounce = Get<SoundSource>()) bounce->Play();
    CountWall();
}

void Bullet_BossCubeThrowExplode::DoDamageWork() {
    Ref<Animator> model = PlayerUnit::Current()->TransferToCubeModel(CubeType::Red, false);
    // The model goes to the landing place before the trigger, so that its bombs start from there.
    model->Get<CubeModelKeyEventSkills>()->cubeModelTrans->SetPosition(Position());
    model->SetTrigger("Explode");
}
