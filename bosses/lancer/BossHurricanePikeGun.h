#pragma once

#include "bosses/guns/GunBase.h"
#include "bosses/lancer/BossHurricaneActionManager.h"
#include "units/bullets/PathBullets.h"

struct PikeThrow {
    float m_MoveToHandTime = 0.417f;   // and back into its place
    float m_DelayStartMove = 0.667f;   // real seconds in the hand
    BossHurricaneActionManager::PikeColor m_PikeColor{};
};

// Tells each of its pikes how it is thrown.
class BossHurricanePikeGun : public GunBase {
public:
    void SetPrepareTime(float moveToHandTime, float delayStartMove) {
        next.m_MoveToHandTime = moveToHandTime;
        next.m_DelayStartMove = delayStartMove;
    }
    void SetPikeColor(BossHurricaneActionManager::PikeColor color) { next.m_PikeColor = color; }

    void OnCreate() override;

private:
    PikeThrow next;
};

// Goes into the boss's hand, chases the player, and returns to its place. Whoever it strikes without having dodged
// at the last moment drops his sword.
class Bullet_BossHurricane_Pike : public Bullet_FollowTarget {
public:
    PikeThrow how;
    std::vector<Ref<SceneObject>> m_PikeModelList, m_PikeAttackEffectList;   // by colour
    Ref<SceneObject> m_PlayerSwordPropPrefab;
    float m_ChasingTime = 3;   // from its birth

    void Init() override;
    void OnSetDefaultData() override;
    void SetBirth() override;
    void Move(float dealtTime) override;
    void OnHitUnit(Ref<UnitBase> hitUnit) override;

private:
    Routine Fly();
    Routine WaitInHand(Ref<SceneObject> hand);
    Routine Chase();
    Routine ReturnTo(Ref<SceneObject> pike);
    Routine GlideTo(Ref<SceneObject> place, float seconds);

    bool m_StartMove = false, m_IsReturning = false, m_IsDodged = false;
};
