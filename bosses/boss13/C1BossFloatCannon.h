#pragma once

#include "core/config/ConfigValues.h"
#include "units/SummonedUnitBase.h"
#include "units/actions/ActionManagerBase.h"

class BehaviourTree;

// A small flying gun with a will of its own, on either side: a boss sends some out, and the player summons one.
// Its first child is what is seen of it.
class C1BossFloatCannon : public SummonedUnitBase {
public:
    RefBossHpFactorFloat OnEnemyUnitHp, OnPlayerUnitHp;
    RefBossHpFactorFloat OnPlayerMasterGunDamRefBossHp;   // of a whole burst
    Ref<SceneObject> enemyOrFriendFrame, hpBar;
    float m_HeightOffset = 0;   // above the middle of its enemy, when it aims
    float m_TimeBtwMoveYAndFire = 0, m_TimeBtwFireAndMoveYBack = 0;   // scaled seconds
    bool autoInitWhenSummoned = true;

    bool hasInit = false;   // it has settled and fights
    Ref<BehaviourTree> _aiTree;
    Event<Ref<C1BossFloatCannon>> OnFloatCannonDead;

    void Init();
    void ResetStatusDataByMasterEffect();
    void SwitchOnOrOffHpBarAndFrame(bool on);
    void ResumeOrPauseBehaviorTree(bool resume);
    void Fire();   // nothing without a living enemy

    void OnBeSummoned() override;
    void DeadAction() override;
    void OnCreate() override;

private:
    void ChooseEnemy();
    void StartFighting();
    Routine RiseAndFire();
    void SetWatched(bool watched);

    Ref<GunBase> _gun;
    Ref<UnitBase> m_Enemy;
};

class C1BossFloatCannonActionMgrComponent : public ActionManagerBase {
public:
    Ref<GunBase> FloatGun;

    void OnKeyEventFloatCannonFire();
};
