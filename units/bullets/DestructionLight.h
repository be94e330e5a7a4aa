#pragma once

#include "engine/ResetAtStop.h"
#include "units/attributes/BaseCountState.h"
#include "units/bullets/PathBullets.h"

// A very fast light that bounces off walls, the ground and the enemies that survive it. It hits each enemy
// once between two walls, always critically, and leaves a LightBall where it dies.
class DestructionLight : public PiercingBullet {
public:
    static constexpr const char* Template = "Bullet_DestructionLight";
    static constexpr float DefaultSpeed = 100;

    static inline std::vector<Ref<DestructionLight>> AllDestructionLightList;   // those in the pool too
    static inline const ResetAtStop reset{AllDestructionLightList};

    LayerMask HitLayerMask{0};           // that throw it back
    bool ActiveBirthOnHitSkill = true;   // a skill may split it
    BaseCountState ThroughEnemyOnHitState;

    struct Enchantment {
        float speed = 0;
        int damage = 0;
        bool pierces = false;
    };
    void Enchant(const Enchantment& enchantment, float seconds);

    float GetCriChance() override;
    void Init() override;
    void Move(float dealtTime) override;
    void DeadAction() override;
    void ResetToDefault() override;
    void OnUpdate() override;
    void OnDestroy() override;

protected:
    void Hurt(Ref<UnitBase> unit) override;

private:
    bool BounceOffWall();
    void BounceOff(UnitBase& unit);
};
