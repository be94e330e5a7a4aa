#pragma once

#include "bosses/BossCoreBase.h"

class E1BossShieldPart;

// Decides with each hit whether the fencer parries, staggers or flies, and tells its tree.
class E1BossCore : public BossCoreBase {
public:
    Ref<E1BossShieldPart> shield;
    std::string normalHitAudio;   // of a hit that the shield has not stopped

    bool isStiff() const { return m_IsStiff; }
    bool isHitFly() const { return m_IsHitFly; }
    void SetIsStiff(bool value) { SetFlag(m_IsStiff, "IsStiff", value); }
    void SetIsHitFly(bool value) { SetFlag(m_IsHitFly, "IsHitFly", value); }

    // Neither while it flies nor in its rage.
    void Stiff();
    void HitFly(const UnitDamageInfo& info);   // onto its back
    void HitFly(const Vec3& hitFlyPower) override;
    void NoticeHitFly() override;

    bool OnBeingHit(const UnitDamageInfo& info) override;

private:
    void SetFlag(bool& flag, const char* variable, bool value);
    bool Parries();
    void Suffer(const UnitDamageInfo& info);
    bool CanBeShaken() const { return !m_IsHitFly && bossStatus != BossStatus::Rampage; }

    bool m_IsStiff = false, m_IsHitFly = false;
};
