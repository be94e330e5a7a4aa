#pragma once

#include "units/SummonedUnitBase.h"

class G1BossActionMgrComponent;
class SimpleEnemyAiBase;

// One of the peddler's robots. It is a ghost while it is held and thrown; then its simple AI begins.
class G1Boss_SummonedUnitBase : public SummonedUnitBase {
public:
    float DelayActiveAi = 2;   // seconds
    float hpShare = 0.01f;     // of its master's hit points, if it has a master; his attack is its own

    virtual void StartWork();

    void OnBeSummoned() override;
    void Damaged(const UnitDamageInfo& info) override;
    void OnGetGrounded(bool isHitFlyGetGrounded) override;
    void DeadAction() override;
    void DeadOver() override;
    void OnUpdate() override;

private:
    Ref<SimpleEnemyAiBase> _simpleAi;
    Ref<G1BossActionMgrComponent> m_G1BossActionMgrComponent;
    bool _waitGetGroundAndKillSelf = false;   // the boss himself has struck it
    bool m_HasGetGround = false;
};

// The same in a performance match, where it counts as a kill.
class G1BossRobot_PM : public G1Boss_SummonedUnitBase {
public:
    int emotionDelta = 1;

    void OnBeSummoned() override;
    void DeadOver() override;
};
