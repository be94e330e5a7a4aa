#include "bosses/cube/BossCubeController.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/cube/BossCubeActionManager.h"
#include "bosses/cube/BossCubeSingleCubeAttack.h"
#include "core/config/BattleFieldSize.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/effects/EffectFactory.h"
#include "props/PickablePropManager.h"
#include "props/actions/BossPropActions.h"
#include "units/flash/UnitAction_ChangeGroupRendererColor.h"

#include <algorithm>

REGISTER_COMPONENT(BossCubeController) {
    using Self = BossCubeController;
    Field("cubes", &Self::m_CubeElementsRoot);
    Field("looseCube", &Self::m_PropAddCubePrefab);
    Field("greenReward", &Self::m_GreenRewardPrefab);
    Field("redReward", &Self::m_RedRewardPrefab);
    Field("yellowReward", &Self::m_YellowRewardPrefab);
    Field("blueReward", &Self::m_BlueRewardPrefab);
    Field("lightCannonEffect", &Self::lightCannonFireEffect);
    Field("laserCannonEffect", &Self::lazerCannonFireEffect);
    Field("blackHoleEffect", &Self::blackHoleEffect);
    Field("magicSound", &Self::magicDropAudio);
    Field("lightBallTime", &Self::m_LightBallFireDuration);
    Field("laserTime", &Self::m_LazerFireDuration);
    Field("ghostInterval", &Self::m_TimeBtwTwoAttacks);
    Operation("UnbrokenCubeCount", &Self::unbrokenCubeCount);
    Operation("LyingCubeCount", &Self::LyingCubeCount);
    Operation("BossCubeGetBroken", &Self::BossCubeGetBroken);
    Operation("Virtualize", &Self::Virtualize);
    Operation("Dead", &Self::Dead);
    Operation("RandomlyRotate", &Self::RandomlyRotate);
    Operation("FastMove", &Self::FastMove);
    Operation("Explode", &Self::Explode);
    Operation("DrillAttack", &Self::DrillAttack);
    Operation("HeavySwordAttack", &Self::HeavySwordAttack);
    Operation("LightBallCannon", &Self::LightBallCannon);
    Operation("LaserCannon", &Self::LaserCannon);
    Operation("Magic", &Self::Magic);
    Operation("DimensionGate", &Self::DimensionGate);
    Operation("Recover", &Self::Recover);
    Operation("VirtualCubeAttack", &Self::VirtualCubeAttack);
}

void BossCubeController::OnCreate() {
    // In the order of CubeEffect.
    constexpr const char* Effects[] = {
        "CUBE-blackhole-0.15-add-01",   "CUBE-drill-0.3-add-01",        "CUBE-explode-0.3-add-01",
        "CUBE-lasercannon-0.25-add-01", "CUBE-lightcannon-0.25-add-01", "CUBE-magic-0.5-add-01",
        "CUBE-move-0.5-add-01",         "CUBE-recover-0.5-add-01",      "CUBE-sword-0.5-add-01"};
    BossControllerBase::OnCreate();
    m_BossCubeActionManager = object->GetBelow<BossCubeActionManager>(Which::All);
    cubes = m_CubeElementsRoot->GetAllBelow<BossCubeSingleCubeAttack>(Which::All);
    for (int index = 0; index < std::ssize(cubes); ++index) {
        if (index != Centre) m_TotalUnbrokenIndexList.push_back(index);
        for (size_t effect = 0; effect < effectLists.size(); ++effect) {
            effectLists[effect].push_back(cubes[index]->object->FindChild(Effects[effect]));
        }
    }
    // Ghosts and glows don't flash.
    Ref<UnitAction_ChangeGroupRendererColor> flash = Get<UnitAction_ChangeGroupRendererColor>();
    flash->renderers.clear();
    for (const Ref<BossCubeSingleCubeAttack>& cube : cubes) flash->renderers.push_back(cube->solid);
    flash->Init();
}

void BossCubeController::ShowOrHideParticularEffect(CubeEffect effect, bool show) {
    for (const Ref<SceneObject>& glow : effectLists[static_cast<size_t>(effect)]) glow->SetActive(show);
}

// --- Breaking

void BossCubeController::BossCubeGetBroken() {
    if (!std::exchange(m_HasAnyCubeBroken, true)) {
        if (auto desk = CommentaryDeskControl::Current()) desk->OnBossPartBreakComment("Cube");
    }
    if (m_TotalUnbrokenIndexList.empty()) return;
    Vec3 reference = (TargetEnemy ? TargetEnemy->Position() : Position()) + Up * 4.0f;
    int index = std::ranges::min(m_TotalUnbrokenIndexList, {},
                                 [&](int one) { return Distance(cubes[one]->Position(), reference); });
    FeelBreak(TimeScaleKeyConfig::BOSS_CUBE_CUBEBROKEN);
    Ref<PickableProp> prop = BreakOff(index);
    if (BattleManager::challengeBattleIndex == 1) return MakeRubble(*prop);
    prop->showArrow = true;
    m_PropAddCubeDict.push_back(prop->Get<PropAction_AddCube>());
    m_PropAddCubeDict.back()->index = index;
}

void BossCubeController::Virtualize() {
    FeelBreak(TimeScaleKeyConfig::BOSS_CUBE_VIRTUALIZE);
    while (!m_TotalUnbrokenIndexList.empty())
        MakeRubble(*BreakOff(std::ranges::min(m_TotalUnbrokenIndexList)));
}

void BossCubeController::MakeRubble(PickableProp& cube) {
    constexpr float LifeTime = 10;
    cube.ForbidPlayerPick = true;
    cube.LifeTime = LifeTime;
}

Ref<PickableProp> BossCubeController::BreakOff(int index) {
    constexpr float Toss = 4;        // units a second: out of the block, to where it can be reached
    constexpr float Flight = 1.5f;   // seconds, at most
    std::erase(m_TotalUnbrokenIndexList, index);
    m_BrokenCubeIndexList.push_back(index);
    cubes[index]->Break();
    Vec3 place = cubes[index]->Position();
    Ref<PickableProp> prop = PickablePropManager::instance->CreatePickableProp(m_PropAddCubePrefab, place);
    prop->object->SetRotation(object->Rotation());
    Vec3 outward = Normalized(Flat(place - Position())) * Toss;
    bool isOverFence = Length(Flat(place) + outward * Flight) > BattleFieldSize::MAX_RADIUS;
    prop->Rig()->velocity = isOverFence ? Normalized(Flat(-place)) * Toss : outward;
    return prop;
}

void BossCubeController::FeelBreak(const char* timeScaleKey) {
    constexpr float Scale = 0.3f, Duration = 0.1f;
    if (CameraController::instance) CameraController::instance->DoShake(0.5f, Duration);
    EngineExtendAPI::SlowDown(timeScaleKey, Scale, Duration);
    Sound::Post("Play_BOSS_Cube_CubeBreak", object);
}

// --- Collecting

void BossCubeController::ChangeBrokenCubeTypeCount(const std::string& extraModelName, CubeType type,
                                                   bool add) {
    if (!extraModelName.empty())
        PlayerUnit::Current()->AddBossCubeSurroundings(extraModelName, ++circlingCubes);
    auto entry = std::ranges::find(m_BrokenCubeTypeList, type, &BrokenCube::cubeType);
    if (entry != m_BrokenCubeTypeList.end()) {
        entry->count += add ? 1 : -1;
    } else if (add) {
        m_BrokenCubeTypeList.push_back({type, 1});
    } else {
        return Log::Error("Broken Cube List Error");
    }
    CheckAndDropReward();
}

void BossCubeController::CheckAndDropReward() {
    constexpr int Needed = 8;
    int sum = 0;
    for (const BrokenCube& entry : m_BrokenCubeTypeList) sum += entry.count;
    if (sum > Needed) Log::Error("TotalBrokenCubeCount Error");
    if (sum != Needed) return;

    BrokenCube best{CubeType::Blue, 0};
    for (BrokenCube& entry : m_BrokenCubeTypeList) {
        if (entry.count >= best.count) best = entry;
        entry.count = 0;
    }
    PlayerUnit::Current()->SurroundCubesGathering();
    circlingCubes = 0;
    const Ref<SceneObject> rewards[] = {m_GreenRewardPrefab, m_RedRewardPrefab, m_YellowRewardPrefab,
                                        m_BlueRewardPrefab};
    StartRoutine(DropReward(rewards[static_cast<int>(best.cubeType)]));
}

Routine BossCubeController::DropReward(Ref<SceneObject> reward) {
    constexpr float Merging = 0.5f;   // seconds
    co_await Seconds(Merging);
    Vec3 place = PlayerUnit::Current()->surroundingCubeTransPostion() + Up;
    Ref<PickableProp> prop = PickablePropManager::instance->CreatePickableProp(reward, place);
    prop->showArrow = true;
    prop->object->SetRotation(object->Rotation());
}

// --- Calling back

void BossCubeController::PropAddCubeRecover() {
    std::erase_if(m_PropAddCubeDict, [](const Ref<PropAction_AddCube>& lying) { return !lying; });
    for (const Ref<PropAction_AddCube>& lying : m_PropAddCubeDict) {
        Ref<PickableProp> prop = lying->Get<PickableProp>();
        prop->Interactable = false;
        prop->Rig()->isKinematic = true;
        prop->Get<Collider>()->SetEnabled(false);
        Tween::MoveTo(prop->object, Position(), m_RecoverMoveTime);
    }
    StartRoutine(DelayRecover(std::exchange(m_PropAddCubeDict, {})));
}

Routine BossCubeController::DelayRecover(std::vector<Ref<PropAction_AddCube>> props) {
    constexpr int Heals = 3;
    constexpr float HealInterval = 0.5f;
    if (props.empty()) {
        float share = bossUnit->HpPercent();
        HealBy(static_cast<float>(Truncate(share * CubeCount) + 1) / CubeCount - share);
    } else {
        co_await Seconds(m_RecoverMoveTime);
        for (const Ref<PropAction_AddCube>& prop : props) {
            if (!prop) continue;
            cubes[prop->index]->Restore();
            std::erase(m_BrokenCubeIndexList, prop->index);
            m_TotalUnbrokenIndexList.push_back(prop->index);
            PickablePropManager::instance->RemoveProp(prop->Get<PickableProp>());
        }
        for (int i = 0; i < Heals; ++i) {
            HealBy(static_cast<float>(props.size()) / CubeCount / Heals);
            co_await Seconds(HealInterval);
        }
    }
    if (Ref<EffectBase> effect = EffectFactory::CreateEffect("HpUp")) effect->SetToTarget(object, true);
}

void BossCubeController::HealBy(float share) {
    if (bossUnit->IsDead()) return;
    bossUnit->Heal(share, true);
    Sound::Post("Play_BOSS_Cube_Recover", object);
}

// --- Death

void BossCubeController::Dead() { bossUnit->SetDead(); }

void BossCubeController::DeadAction() {
    StopMoves();
    // What it leaves, and the cameras, belong on the ground; the cubes fall from where they are.
    Vec3 block = m_CubeElementsRoot->Position();
    agent()->SetBaseOffset(0);
    m_CubeElementsRoot->SetPosition(block);
    Get<Collider>()->SetEnabled(false);
    Vec3 centre = cubes[Centre]->Position();
    for (const Ref<BossCubeSingleCubeAttack>& cube : cubes) cube->FallApart(centre);
}
