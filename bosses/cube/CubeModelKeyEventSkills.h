#pragma once

#include "engine/Component.h"
#include "engine/graphics/models/Material.h"

class AtkActionController;
class GunBase;

// Green heals, red explodes, yellow shoots, blue is a sword.
enum class CubeType { Green = 0, Red = 1, Yellow = 2, Blue = 3 };

// The small copy of the cube boss that fights for the player. It plays one animation, whose key events are
// these, and vanishes.
class CubeModelKeyEventSkills : public Component {
public:
    Ref<SceneObject> cubeModelTrans;       // the whole model
    Ref<SceneObject> m_CubeElementsRoot;   // with 27 cubes, the middle one in the middle
    MaterialPointer brokenCubeTransparentMaterial;
    Ref<GunBase> lightBallGun;
    Ref<SceneObject> m_ExplosionCubePrefab;
    float m_HeavySwordAttackTime = 6.5f, m_LightBallCannonTime = 5.5f;   // scaled seconds

    void SetEffectType(CubeType type) { color = type; }   // before its first frame
    // Lets each child glow in that colour.
    static void InitCubeEffect(Ref<SceneObject> cubes, CubeType type);

    void KeyEvent_HeavySwordAttackStart();
    void KeyEvent_HeavySwordAttack1() { Strike("HeavySwordAttack1"); }
    void KeyEvent_HeavySwordAttack2() { Strike("HeavySwordAttack2"); }
    void KeyEvent_HeavySwordAttack3() { Strike("HeavySwordAttack3"); }
    void KeyEvent_Recover() { StartRoutine(Recover()); }
    void KeyEvent_StartRotate();
    void KeyEvent_Explode() { StartRoutine(Scatter()); }
    void KeyEvent_LightBallGunStart() { StartRoutine(FollowBoss(m_LightBallCannonTime, 0)); }
    void KeyEvent_LightBallGunShoot();

    void OnStart() override;

private:
    void InitCubeMaterial();
    void Strike(const char* hitBox);
    Routine FollowBoss(float seconds, float speed);
    Routine Recover();
    Routine Scatter();
    Routine CubeAction(Ref<SceneObject> cube);

    CubeType color = CubeType::Blue;
    Ref<AtkActionController> m_AtkActionController;
    std::vector<Ref<SceneObject>> unbrokenCubes;   // around the middle one
};
