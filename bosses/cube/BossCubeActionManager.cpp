#include "bosses/cube/BossCubeActionManager.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/cube/BossCubeController.h"
#include "bosses/cube/BossCubeLazer.h"
#include "bosses/cube/BossCubeSingleCubeAttack.h"
#include "bosses/guns/GunBase.h"
#include "bosses/skybastion/SelfExplosion.h"
#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/Scenes.h"
#include "engine/Shared.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "frontend/LoadingPanel.h"
#include "player/PlayerUnit.h"
#include "player/camera/TargetGroupSet.h"
#include "player/input/PlayerInputManager.h"
#include "props/MagicPropConfigData.h"
#include "skills/SkillManager.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

REGISTER_COMPONENT(BossCubeActionManager) {
    using Self = BossCubeActionManager;
    Field("bomb", &Self::explosionCubePrefab);
    Field("cannon", &Self::m_LightBallCannon);
    Field("laserMuzzle", &Self::m_LaserCannonLauncherPosition);
    Field("magic", &Self::m_MagicPropConfigData);
    Field("ending", &Self::m_EndingFlowchart);
    Field("pull", &Self::pullStrength);
    Field("gateTime", &Self::m_DimensionGateOpenDuration);
    Operation("KeyEvent_SFX_RandomSpin", &Self::KeyEvent_SFX_RandomSpin);
    Operation("KeyEvent_SFX_ShootLaser", &Self::KeyEvent_SFX_ShootLaser);
    Operation("KeyEvent_Explode", &Self::KeyEvent_Explode);
    Operation("KeyEvent_DrillAttackStart", &Self::KeyEvent_DrillAttackStart);
    Operation("KeyEvent_HeavySwordAttack1", &Self::KeyEvent_HeavySwordAttack1);
    Operation("KeyEvent_HeavySwordAttack2", &Self::KeyEvent_HeavySwordAttack2);
    Operation("KeyEvent_HeavySwordAttack3", &Self::KeyEvent_HeavySwordAttack3);
    Operation("KeyEvent_HeavySwordAttackEnd", &Self::KeyEvent_HeavySwordAttackEnd);
    Operation("KeyEvent_LightBallCannonEffectStart", &Self::KeyEvent_LightBallCannonEffectStart);
    Operation("KeyEvent_LightBallCannonFire", &Self::KeyEvent_LightBallCannonFire);
    Operation("KeyEvent_LazerCannonEffectStart", &Self::KeyEvent_LazerCannonEffectStart);
    Operation("KeyEvent_LaserCannon", &Self::KeyEvent_LaserCannon);
    Operation("KeyEvent_MagicStart", &Self::KeyEvent_MagicStart);
    Operation("KeyEvent_MagicDrop", &Self::KeyEvent_MagicDrop);
    Operation("KeyEvent_MagicEnd", &Self::KeyEvent_MagicEnd);
    Operation("KeyEvent_DimensionGate", &Self::KeyEvent_DimensionGate);
    Operation("KeyEvent_Recover", &Self::KeyEvent_Recover);
    Operation("KeyEvent_RecoverEnd", &Self::KeyEvent_RecoverEnd);
}

static void CommentOnCubes(const char* behaviour) {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment(behaviour);
}

void BossCubeActionManager::OnSetIn() {
    ActionManagerBase::OnSetIn();
    boss = MasterUnit()->Get<BossCubeController>();
}

void BossCubeActionManager::StopMoves() {
    StopAllRoutines();
    CloseGate();
    m_LightBallCannon->object->SetActive(false);
    for (const Ref<SelfExplosion>& bomb : std::exchange(bombs, {})) {
        if (bomb) bomb->object->Destroy();
    }
}

void BossCubeActionManager::KeyEvent_SFX_RandomSpin() { Sound::Post("Play_BOSS_Cube_RandomSpin", object); }
void BossCubeActionManager::KeyEvent_Recover() { boss->PropAddCubeRecover(); }
void BossCubeActionManager::KeyEvent_RecoverEnd() {
    boss->ShowOrHideParticularEffect(CubeEffect::Recover, false);
}

// --- Sword and drill

void BossCubeActionManager::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "HeavySwordAttackStart") Hover(m_TargetHeight, 6);
}

void BossCubeActionManager::KeyEvent_HeavySwordAttackEnd() {
    Hover(0, 3.9f);
    boss->ShowOrHideParticularEffect(CubeEffect::Sword, false);
}

void BossCubeActionManager::Hover(float height, float cameraRadius) {
    boss->ChangeAgentBaseOffset(0.25f, height);
    if (auto group = Scenes::Find<TargetGroupSet>()) group->SetTransformRadius(boss->object, cameraRadius);
}

void BossCubeActionManager::KeyEvent_DrillAttackStart() {
    constexpr float WallDistance = 2.5f, Duration = 1;
    CommentOnCubes("UseSkill");
    ActiveAttackObj("DrillAttack");
    Vec3 ahead = Flat(boss->object->Forward());
    const Vec3 start = boss->Footing();
    float distance = CommonUtil::CheckIfMovementHitWall(start, ahead, 999, WallDistance);
    auto end = [this] {
        UsedAnimator()->SetTrigger("DrillAttackEnd");
        DeactiveAttackObj("DrillAttack");
        boss->ShowOrHideParticularEffect(CubeEffect::Drill, false);
    };
    // Also when something throws it back meanwhile: it would drill on for ever.
    Tween::MoveTo(boss->object, start + ahead * distance, Duration).OnComplete(end).OnKill(end);
}

// --- Cannons and magic

void BossCubeActionManager::KeyEvent_LightBallCannonEffectStart() {
    boss->lightCannonFireEffect->SetActive(true);
}
void BossCubeActionManager::KeyEvent_LightBallCannonFire() { m_LightBallCannon->StartFire(); }
void BossCubeActionManager::KeyEvent_LazerCannonEffectStart() {
    boss->lazerCannonFireEffect->SetActive(true);
}
void BossCubeActionManager::KeyEvent_SFX_ShootLaser() { Sound::Post("Play_BOSS_Cube_ShootLaser", object); }

void BossCubeActionManager::KeyEvent_LaserCannon() {
    // A boss that was frozen may come to this when its time is over, and nothing would end the beam.
    if (!boss->lazerCannonFireEffect->IsActive()) return;
    boss->lazer = BossCubeLazer::Fire(m_LaserCannonLauncherPosition->Position(), boss->object->Forward(),
                                      MasterUnit()->statusBase.AttackMax);
}

void BossCubeActionManager::KeyEvent_MagicStart() { CommentOnCubes("UseMagic"); }
void BossCubeActionManager::KeyEvent_MagicEnd() {
    boss->ShowOrHideParticularEffect(CubeEffect::Magic, false);
}

void BossCubeActionManager::KeyEvent_MagicDrop() {
    Shared<MagicPropConfigData>(m_MagicPropConfigData)->CreateMagicProp(this);
}

// --- Bombs

void BossCubeActionManager::KeyEvent_Explode() {
    Sound::Post("Play_BOSS_Cube_ShootCube_Rotate", object);
    std::vector<int> candidates, picked;
    for (int index = 0; index < BossCubeController::CubeCount; ++index) {
        bool isAxle = index == 10 || index == BossCubeController::Centre || index == 16;
        if (!isAxle) candidates.push_back(index);
    }
    // The last one always stays.
    while (std::ssize(picked) < m_ExplodeCubeCount && candidates.size() > 1) {
        auto drawn = candidates.begin() + Random::Range(0, static_cast<int>(candidates.size()) - 1);
        picked.push_back(*drawn);
        candidates.erase(drawn);
    }
    StartRoutine(ScatterAndBack(picked));
}

Routine BossCubeActionManager::ScatterAndBack(std::vector<int> pickedIndexList) {
    if (pickedIndexList.empty()) {
        UsedAnimator()->SetTrigger("ExplodeEnd");
        boss->ShowOrHideParticularEffect(CubeEffect::Explode, false);
    }
    for (int index : pickedIndexList) {
        StartRoutine(CubeAction(boss->cubes[index]->object));
        co_await Seconds(m_IntervalTime);
    }
}

Routine BossCubeActionManager::CubeAction(Ref<SceneObject> cube) {
    constexpr int Unbreakable = 100000;
    constexpr float Below = 1.5f, Radius = 150, WayBack = 1;
    Vec3 offset = cube->Position() - boss->Position();
    cube->SetActive(false);
    auto bomb = Instantiate<SelfExplosion>(explosionCubePrefab, cube->Position(), cube->Rotation());
    bombs.push_back(bomb);
    Sound::Post("Play_BOSS_Cube_ShootCube_Shoot", object);
    bomb->ResetDefaultStatus(Unbreakable, MasterUnit()->statusBase.Attack);
    bomb->Rigidbody()->AddExplosion(static_cast<float>(Random::Range(250, 500)), Position() - Up * Below,
                                    Radius);
    co_await Seconds(m_TimeForActiveCollider);
    bomb->Get<Collider>()->SetEnabled(true);
    co_await Seconds(m_TimeForActiveScript);
    bomb->SetEnabled(true);
    co_await Seconds(m_TimeForGoBack);

    bomb->Get<Collider>()->SetEnabled(false);
    bomb->Rigidbody()->isKinematic = true;
    UsedAnimator()->SetTrigger("ExplodeEnd");
    Tween::MoveTo(bomb->object, boss->Position() + offset, WayBack);
    co_await Seconds(WayBack);
    std::erase(bombs, bomb);
    bomb->object->Destroy();
    cube->SetActive(true);
    boss->ShowOrHideParticularEffect(CubeEffect::Explode, false);
}

// --- The gate

void BossCubeActionManager::KeyEvent_DimensionGate() {
    CommentOnCubes("UseDimensionDoor");
    Sound::Post("Play_BOSS_Cube_BlackHole", object);
    boss->blackHoleEffect->SetActive(true);
    for (const Ref<BossCubeSingleCubeAttack>& cube : boss->cubes) cube->DoDimensionGateAttack();
    m_PlayerUnit = PlayerUnit::Current();
    StartRoutine(CentripetalForce());
}

Routine BossCubeActionManager::CentripetalForce() {
    constexpr float Turn = 45, Stiffness = 1.1f, LeastPull = 10, Mouth = 1.5f;
    for (float timer = 0; timer < m_DimensionGateOpenDuration; timer += Time::Delta()) {
        bool isOver = BattleManager::instance && BattleManager::instance->hasEnd;
        if (isOver || !m_PlayerUnit) break;
        boss->object->Rotate({0, Turn * Time::Delta(), 0});
        Vec3 pull = Flat(-m_PlayerUnit->Position()) * Stiffness;
        m_Force = Normalized(pull) * std::max(Length(pull), LeastPull) * std::min(timer, 1.0f);
        m_IsAddForce = true;
        if (Length(m_PlayerUnit->Position()) < Mouth && m_PlayerUnit->IsAlive() && !Time::IsPaused()) {
            co_await Swallow();
            co_return;
        }
        co_await NextFrame();
    }
    CloseGate();
    UsedAnimator()->SetTrigger("DimensionGateEnd");
    co_await Seconds(1);
    for (const Ref<BossCubeSingleCubeAttack>& cube : boss->cubes) cube->object->SetActive(true);
}

void BossCubeActionManager::CloseGate() {
    m_IsAddForce = false;
    boss->ShowOrHideParticularEffect(CubeEffect::BlackHole, false);
    boss->blackHoleEffect->SetActive(false);
    for (const Ref<BossCubeSingleCubeAttack>& cube : boss->cubes) cube->EndDimensionGateAttack();
}

Routine BossCubeActionManager::Swallow() {
    constexpr float Fade = 1;
    m_IsAddForce = false;
    // Whoever aims or performs has slowed time down, and would lie in the dark for long.
    if (Ref<SkillManager> skills = m_PlayerUnit->SkillManager(); skills->IsCasting())
        skills->InterruptCurrentSkill();
    PlayerInputManager::SetPlayerActionEnabled(false);   // a menu would open behind the dark, where nothing closes it
    MasterUnit()->InvincibleState.SetState(true);        // no shot that is still under way may win the fight now
    m_PlayerUnit->ForbidUnitAllActionState(true);
    m_PlayerUnit->object->SetActive(false);
    boss->StopAI();
    Ref<LoadingPanel> dark = UIManager::Instance()->ShowUIForm<LoadingPanel>();
    dark->ShowOrHideLoadingIcon(false);
    dark->DoFade(0, 1, Fade);
    co_await Seconds(Fade);
    m_EndingFlowchart->SetActive(true);
}

void BossCubeActionManager::OnStep() {
    if (m_IsAddForce && m_PlayerUnit) m_PlayerUnit->Rigidbody()->AddForce(m_Force * pullStrength);
}
