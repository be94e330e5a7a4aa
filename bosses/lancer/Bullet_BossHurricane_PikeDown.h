#pragma once

#include "bosses/lancer/BossHurricaneActionManager.h"
#include "units/bullets/Bullet_SingleTarget.h"

class EffectBase;

// A pike thrown into the sky. It drops onto a marked place near the player, and flies back to its boss from
// there; its death has to last as long as that takes.
class Bullet_BossHurricane_PikeDown : public Bullet_SingleTarget {
public:
    using PikeColor = BossHurricaneActionManager::PikeColor;

    std::vector<Ref<SceneObject>> m_PikeModelList, m_PikeAttackEffectList;   // by colour
    float randomRange = 2.5f;   // how far to each side of the player it may come down

    // Right after the launch.
    void SetPikeColor(PikeColor color) { m_PikeColor = static_cast<size_t>(color); }
    void SetStartRotation(const Vec3& forward) { m_StartRotation = forward; }

    void OnSetDefaultData() override;
    void SetBirth() override;
    void Move(float dealtTime) override;
    void OnHitObstacle(Ref<Collider> wall) override;
    void OnDeadOver() override;

private:
    Routine TurnUpward();
    void ChooseLockPoint();
    void Drop();
    void EndMark();
    Routine FlyHome();
    Ref<BossHurricaneActionManager> Boss() const;
    void GiveBack();

    size_t m_PikeColor = 0;
    Vec3 m_StartRotation{0};
    bool m_StartMove = false, m_IsDropping = false;
    float m_MovingTimer = 0;   // seconds of the global time group
    Vec3 m_DownPosition{0};
    Ref<EffectBase> m_LockEffect;
};
