#pragma once

#include "units/actions/ActionManagerBase.h"

class BossCubeController;
class GunBase;
class PlayerUnit;
class SelfExplosion;

// What the key events of the cube boss's moves set going.
class BossCubeActionManager : public ActionManagerBase {
public:
    Ref<SceneObject> explosionCubePrefab;
    Ref<GunBase> m_LightBallCannon;
    Ref<SceneObject> m_LaserCannonLauncherPosition;
    std::string m_MagicPropConfigData;    // a file in assets
    Ref<SceneObject> m_EndingFlowchart;   // off until the gate has swallowed the player
    float m_TargetHeight = 5;             // from where it swings the sword
    float pullStrength = 60;              // of the gate
    // --- Seconds
    float m_TimeForActiveCollider = 0.5f, m_TimeForActiveScript = 1,
          m_TimeForGoBack = 2;     // of a bomb, in turn
    float m_IntervalTime = 0.1f;   // from bomb to bomb
    float m_DimensionGateOpenDuration = 8;

    int m_ExplodeCubeCount = 0;   // of the next scatter

    void StopMoves();

    void KeyEvent_SFX_RandomSpin();
    void KeyEvent_SFX_ShootLaser();
    void KeyEvent_Explode();
    void KeyEvent_DrillAttackStart();
    void KeyEvent_HeavySwordAttack1() { ActiveAttackObj("HeavySwordAttack1"); }
    void KeyEvent_HeavySwordAttack2() { ActiveAttackObj("HeavySwordAttack2"); }
    void KeyEvent_HeavySwordAttack3() { ActiveAttackObj("HeavySwordAttack3"); }
    void KeyEvent_HeavySwordAttackEnd();
    void KeyEvent_LightBallCannonEffectStart();
    void KeyEvent_LightBallCannonFire();
    void KeyEvent_LazerCannonEffectStart();
    void KeyEvent_LaserCannon();
    void KeyEvent_MagicStart();
    void KeyEvent_MagicDrop();
    void KeyEvent_MagicEnd();
    void KeyEvent_DimensionGate();
    void KeyEvent_Recover();
    void KeyEvent_RecoverEnd();

    void OnSetIn() override;
    void OnStateEnterEvent(const std::string& eventName) override;
    void OnStep() override;

private:
    void Hover(float height, float cameraRadius);
    Routine ScatterAndBack(std::vector<int> pickedIndexList);
    Routine CubeAction(Ref<SceneObject> cube);
    Routine CentripetalForce();
    Routine Swallow();
    void CloseGate();

    Ref<BossCubeController> boss;
    std::vector<Ref<SelfExplosion>> bombs;
    Ref<PlayerUnit> m_PlayerUnit;
    Vec3 m_Force{0};
    bool m_IsAddForce = false;
};
