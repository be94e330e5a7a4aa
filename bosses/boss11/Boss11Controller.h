#pragma once

#include "bosses/BossControllerBase.h"

#include <array>

class Boss11Core;
class GunBase;
class PickableProp;

// The boss who fights with one kind of sword after another: each stagger costs him the one in his hand.
class Boss11Controller : public BossControllerBase {
public:
    enum Stage { LongSword = 0, HeavySword = 1, FlySwords = 2, LightSwords = 3 };
    static constexpr int MostFlySwords = 5;

    int currentTransferState = LongSword;
    Ref<GunBase> leftGun1, rightGun1, leftGun2, rightGun2;   // send out his shadows
    Ref<SceneObject> dashEffect, heavyAttackGroundEffect;

    int flySwordUsableByPlayerCount = 0;          // flying ones that he has lost and the player not thrown
    std::vector<Ref<SceneObject>> flySwordList;   // those that follow him
    std::vector<Ref<PickableProp>> m_PropFlySwordList;   // those that lie in the arena

    Ref<Boss11Core> boss11Core() const { return m_Boss11Core; }
    int FlySwordCount() const { return static_cast<int>(flySwordList.size()); }
    int FlySwordsWithPlayer() const;   // without those that still lie about

    // --- With the long sword; the three cuts also with a flying one
    void Spike() { SetAnimatorTrigger("Spike"); }
    void TripleAttack() { SetAnimatorTrigger("TripleAttack"); }

    // --- With the heavy sword
    void DoubleAttack() { SetAnimatorTrigger("DoubleAttack"); }
    void HeavyAttack();

    // --- With the flying swords
    void AddAnotherFlySword();
    void FlySwordSurroundingAttack() { SetAnimatorTrigger("FlySwordSurroundingAttack"); }
    void FlySwordAttack() { SetAnimatorTrigger("FlySwordAttack"); }

    // --- With the light swords
    void ConsistentAttack() { SetAnimatorTrigger("ConsistentAttack"); }
    void StarDashAttack() { SetAnimatorTrigger("StarDashAttack"); }
    void ShadowAttack();

    // --- With any
    void LeftSlide() { Slide(false); }
    void RightSlide() { Slide(true); }
    void BeingHit();
    void Stiff();   // and on to the next stage
    void Dead();
    void Dash(const Vec3& way, float seconds);   // in a cloud of dust

    void BreakOff() override;
    void OnStart() override;

private:
    std::array<Ref<GunBase>, 4> ShadowGuns() const { return {leftGun1, rightGun1, leftGun2, rightGun2}; }
    void Slide(bool toRight);

    Ref<Boss11Core> m_Boss11Core;
};
