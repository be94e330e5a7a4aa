#pragma once

#include "bosses/BossControllerBase.h"
#include "bosses/cube/CubeModelKeyEventSkills.h"
#include "engine/Random.h"

#include <array>

class BossCubeActionManager;
class BossCubeLazer;
class BossCubeSingleCubeAttack;
class PickableProp;
class PropAction_AddCube;

// How many cubes of one colour the player has collected since the last reward.
struct BrokenCube {
    CubeType cubeType;
    int count;

    static CubeType GetRandomCubeType() { return static_cast<CubeType>(Random::Range(0, 4)); }
};

// Every cube glows in the colour of the move that is being made.
enum class CubeEffect {
    BlackHole,
    Drill,
    Explode,
    LaserCannon,
    LightCannon,
    Magic,
    Move,
    Recover,
    Sword,
    Count
};

// Twenty-Seven, a block of cubes that rearrange themselves into weapons. For each 27th of its hit points a cube
// breaks off and leaves a ghost. Eight of them make a power for the player; those left lying it calls back.
// BossCubeController.cpp has this cycle, BossCubeMoves.cpp the moves.
class BossCubeController : public BossControllerBase {
public:
    static constexpr int CubeCount = 27, Centre = 13;

    Ref<SceneObject> m_CubeElementsRoot;
    Ref<SceneObject> m_PropAddCubePrefab;
    Ref<SceneObject> m_GreenRewardPrefab, m_RedRewardPrefab, m_YellowRewardPrefab, m_BlueRewardPrefab;
    Ref<SceneObject> lightCannonFireEffect, lazerCannonFireEffect, blackHoleEffect;
    std::string magicDropAudio;
    // --- Seconds
    float m_RecoverMoveTime = 1;
    float m_Interval = 0.02f, m_MovingTime = 0.4f;   // of the fast move: from cube to cube, and for each
    float m_LightBallFireDuration = 4, m_LazerFireDuration = 7;
    float m_TimeToMoveToOrigin = 0.5f;
    float m_IncreaseAgentBaseOffsetDuration = 1;
    float m_TimeBtwTwoAttacks = 0.25f;
    float m_CubeMoveBackSpeed = 12;   // units a second

    std::vector<Ref<BossCubeSingleCubeAttack>> cubes;
    std::vector<Ref<PropAction_AddCube>> m_PropAddCubeDict;   // those that lie in the arena
    Ref<BossCubeLazer> lazer;                                 // the first beam of the chain
    bool hasLastVirtualCubeAttackHasDone = true;

    // --- Breaking, collecting, calling back
    int unbrokenCubeCount() const { return static_cast<int>(m_TotalUnbrokenIndexList.size()); }
    int LyingCubeCount() const { return static_cast<int>(m_PropAddCubeDict.size()); }
    void BossCubeGetBroken();   // the one nearest to the player
    void Virtualize();          // all at once, and none for the player
    // The player has collected a cube, or has to give one back.
    void ChangeBrokenCubeTypeCount(const std::string& extraModelName, CubeType type, bool add);
    void RemovePropFromPropAddCubeList(Ref<PropAction_AddCube> prop) { std::erase(m_PropAddCubeDict, prop); }
    void PropAddCubeRecover();
    void Dead();
    void DeadAction();

    // --- Moves
    void RandomlyRotate() { SetAnimatorTrigger("RandomlyRotate"); }
    void FastMove();
    void Explode(int count);
    void DrillAttack() { Begin(CubeEffect::Drill, "DrillAttack"); }
    void HeavySwordAttack() { Begin(CubeEffect::Sword, "HeavySwordAttack"); }
    void LightBallCannon();
    void LaserCannon();
    void Magic();
    void DimensionGate();
    void Recover() { Begin(CubeEffect::Recover, "Recover"); }
    void VirtualCubeAttack();

    void ShowOrHideParticularEffect(CubeEffect effect, bool show);
    void ChangeAgentBaseOffset(float duration, float targetHeight);
    void ChangeAgentBaseOffsetBack(float duration) { ChangeAgentBaseOffset(duration, 0); }

    void OnCreate() override;

private:
    Ref<PickableProp> BreakOff(int index);
    static void MakeRubble(PickableProp& cube);   // of no use to anybody, and gone after a while
    void FeelBreak(const char* timeScaleKey);
    void CheckAndDropReward();
    Routine DropReward(Ref<SceneObject> reward);
    Routine DelayRecover(std::vector<Ref<PropAction_AddCube>> props);
    void HealBy(float share);

    void Begin(CubeEffect effect, const char* trigger);
    void StopMoves();
    Vec3 GetRandomPosition() const;
    Routine FastMoveCoroutine(Vec3 target);
    Routine LightBallCannonStop();
    Routine LazerStop();
    Routine ChangeAgentBaseOffsetCoroutine(float duration, float targetHeight);
    Routine CubeRotating();
    Routine VirtualCubeAttackStartAttack();
    Routine VirtualCubeAttackEnd(std::vector<Ref<BossCubeSingleCubeAttack>> ghosts, std::vector<Vec3> places);

    Ref<BossCubeActionManager> m_BossCubeActionManager;
    std::array<std::vector<Ref<SceneObject>>, static_cast<size_t>(CubeEffect::Count)> effectLists;
    std::vector<int> m_TotalUnbrokenIndexList;
    std::vector<int> m_BrokenCubeIndexList;         // in the order of their breaking
    std::vector<BrokenCube> m_BrokenCubeTypeList;   // in the order of each colour's first pick
    int circlingCubes = 0;                          // around the player
    bool m_HasAnyCubeBroken = false;
};
