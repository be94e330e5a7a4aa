/*
 * Carries out what the cube model does for the player: sword blows, light balls, healing or
 * scattered bombs. OnStart dresses the cubes, picks the unbroken ones and gives the hit boxes to
 * the player; after that the key events of the animation drive everything. Longer actions run as
 * routines, and FollowBoss, Recover and Scatter each end by destroying the whole model. Scatter
 * lives on the list that InitCubeMaterial leaves behind, so it has to come after OnStart.
 */
#include "bosses/cube/CubeModelKeyEventSkills.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "bosses/skybastion/SelfExplosion.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/effects/EffectFactory.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(CubeModelKeyEventSkills) {
    using Self = CubeModelKeyEventSkills;
    Field("model", &Self::cubeModelTrans);
    Field("cubes", &Self::m_CubeElementsRoot);
    Field("brokenLook", &Self::brokenCubeTransparentMaterial);
    Field("gun", &Self::lightBallGun);
    Field("bomb", &Self::m_ExplosionCubePrefab);
    Field("swordTime", &Self::m_HeavySwordAttackTime);
    Field("cannonTime", &Self::m_LightBallCannonTime);
    Operation("KeyEvent_HeavySwordAttackStart", &Self::KeyEvent_HeavySwordAttackStart);
    Operation("KeyEvent_HeavySwordAttack1", &Self::KeyEvent_HeavySwordAttack1);
    Operation("KeyEvent_HeavySwordAttack2", &Self::KeyEvent_HeavySwordAttack2);
    Operation("KeyEvent_HeavySwordAttack3", &Self::KeyEvent_HeavySwordAttack3);
    Operation("KeyEvent_Recover", &Self::KeyEvent_Recover);
    Operation("KeyEvent_StartRotate", &Self::KeyEvent_StartRotate);
    Operation("KeyEvent_Explode", &Self::KeyEvent_Explode);
    Operation("KeyEvent_LightBallGunStart", &Self::KeyEvent_LightBallGunStart);
    Operation("KeyEvent_LightBallGunShoot", &Self::KeyEvent_LightBallGunShoot);
}

void CubeModelKeyEventSkills::OnStart() {
    InitCubeEffect(m_CubeElementsRoot, color);
    InitCubeMaterial();
    m_AtkActionController = cubeModelTrans->GetBelow<AtkActionController>(Which::All);
    // Strike goes through these hit boxes, so they need the player as their master before the
    // first sword event.
    m_AtkActionController->SetIn(PlayerManager::instance->PlayerUnit());
}

void CubeModelKeyEventSkills::InitCubeEffect(Ref<SceneObject> cubes, CubeType type) {
    // Indexed by the value of CubeType, so the order has to match the enum: green 0 recovers, red
    // 1 explodes, yellow 2 shoots, blue 3 is the sword.
    constexpr const char* Effects[] = {
        "CUBE-recover-0.5-add-01-small-effectbase", "CUBE-explode-0.3-add-01-small-effectbase",
        "CUBE-lightcannon-0.25-add-01-small-effectbase", "CUBE-sword-0.5-add-01-small-effectbase"};
    for (const Ref<SceneObject>& cube : cubes->Children()) Instantiate(Effects[static_cast<int>(type)], cube);
}

// It is made of the eight cubes that the player has won; the others are only hinted at.
void CubeModelKeyEventSkills::InitCubeMaterial() {
    constexpr int Middle = 13;
    constexpr size_t Unbroken = 7;
    unbrokenCubes = m_CubeElementsRoot->Children();
    // The middle cube leaves the list but keeps its look. Of 27 cubes 26 remain; 19 of them get
    // the broken look and 7 stay, which makes eight whole ones with the middle. The list is a
    // copy, so erasing takes nothing out of the scene.
    unbrokenCubes.erase(unbrokenCubes.begin() + Middle);
    while (unbrokenCubes.size() > Unbroken) {
        auto broken = unbrokenCubes.begin() + Random::Range(0, static_cast<int>(unbrokenCubes.size()) - 1);
        (*broken)->Get<MeshRenderer>()->SetMaterial(brokenCubeTransparentMaterial);
        // Erasing makes the iterator invalid, which is why each round picks a new one. It also
        // keeps a cube from being drawn twice.
        unbrokenCubes.erase(broken);
    }
}

// --- Sword and cannon

void CubeModelKeyEventSkills::KeyEvent_HeavySwordAttackStart() {
    constexpr float Speed = 5;
    StartRoutine(FollowBoss(m_HeavySwordAttackTime, Speed));
}

void CubeModelKeyEventSkills::Strike(const char* hitBox) { m_AtkActionController->DoAtk(hitBox); }

void CubeModelKeyEventSkills::KeyEvent_LightBallGunShoot() {
    lightBallGun->SetMasterUnit(PlayerManager::instance->PlayerUnit());
    lightBallGun->StartFire();
}

// Turns the model to the boss and brings it nearer until the time is up, then removes it. The
// cannon passes speed 0, so it turns on the spot; the sword moves 5 units a second.
Routine CubeModelKeyEventSkills::FollowBoss(float seconds, float speed) {
    constexpr float Reach = 4;
    Ref<UnitBase> boss = BattleManager::FirstBoss();
    for (float timer = 0; !Time::HasCome(timer, seconds); timer += Time::Delta()) {
        // Without a boss the model stands still but still lives out its time, so it is removed all
        // the same.
        if (boss) {
            Vec3 way = boss->Position() - cubeModelTrans->Position();
            cubeModelTrans->SetForward(Flat(way));
            Vec3 step = Normalized(Flat(way)) * (speed * Time::Delta());
            // The distance counts height as well, but the step is level: the model keeps its own
            // height and stops once it is within 4 units.
            if (Length(way) > Reach) cubeModelTrans->SetPosition(cubeModelTrans->Position() + step);
        }
        co_await NextFrame();
    }
    cubeModelTrans->Destroy();
}

// --- Healing

Routine CubeModelKeyEventSkills::Recover() {
    constexpr int Heals = 5;
    constexpr float Plenty = 666, Interval = 0.4f, Lingers = 1;
    Ref<UnitBase> player = PlayerManager::instance->PlayerUnit();
    // The player's life is checked before each heal, so a death between two heals ends the series.
    // In full it takes 5 times 0.4 seconds, and the model goes one second later, 3 seconds after
    // the first heal.
    for (int i = 0; i < Heals && player->IsAlive(); ++i) {
        player->Heal(Plenty, true);
        if (Ref<EffectBase> effect = EffectFactory::CreateEffect("HpUp"))
            effect->SetToTarget(player->object, true);
        Sound::Post("Play_BOSS_Cube_Recover", object);
        co_await Seconds(Interval);
    }
    cubeModelTrans->DestroyAfter(Lingers);
}

// --- Bombs

void CubeModelKeyEventSkills::KeyEvent_StartRotate() {
    Sound::Post("Play_BOSS_Cube_ShootCube_Rotate_RE", object);
}

// Sends the unbroken cubes off one by one without waiting for their flights. With seven cubes the
// last leaves after 0.6 seconds and the loop ends at 0.7.
Routine CubeModelKeyEventSkills::Scatter() {
    constexpr float Interval = 0.1f, Lingers = 1.5f;
    for (const Ref<SceneObject>& cube : unbrokenCubes) {
        StartRoutine(CubeAction(cube));
        co_await Seconds(Interval);
    }
    // These 1.5 seconds outlast the half second of flight that the last CubeAction still has to
    // wait for, so it can arm its bomb before the model goes.
    cubeModelTrans->DestroyAfter(Lingers);
}

Routine CubeModelKeyEventSkills::CubeAction(Ref<SceneObject> cube) {
    constexpr float Force = 350, Radius = 100;
    constexpr float Flight = 0.5f, Warning = 0.5f, Remains = 1;   // scaled seconds
    // The cube is hidden, not destroyed, and the bomb appears with its position and rotation, so
    // it looks as if the cube itself flew off.
    cube->SetActive(false);
    auto bomb = Instantiate<SelfExplosion>(m_ExplosionCubePrefab, cube->Position(), cube->Rotation());
    Sound::Post("Play_BOSS_Cube_ShootCube_Shoot_RE", object);
    // The centre of the blast lies one unit below this object, so the push has an upward share
    // besides the outward one.
    bomb->Rigidbody()->AddExplosion(Force, Position() - Up, Radius);
    bomb->object->DestroyAfter(Flight + Remains);
    co_await Seconds(Flight);
    // The collider comes on after the flight, half a second after the launch. The warning time is
    // set before the component is enabled, so that it holds from the bomb's first active moment.
    // The bomb object is removed at 1.5 seconds, which leaves one second for the warning of 0.5
    // and the explosion.
    bomb->Get<Collider>()->SetEnabled(true);
    bomb->m_TimeForWarning = Warning;
    bomb->SetEnabled(true);
}
