#pragma once

#include "engine/Event.h"
#include "units/UnitBase.h"

// What the player does and suffers, for the audience, requests, swords and tutorials.
enum class PlayerEventType {
    Dead = 0, Damaged, StartJump, JumpAttack, GetGrounded, RoteOneRound, AttackDamage, AttackEnd, RenaAttackDamage,
    Dash, DashWithDirection, UltimateDodge, HitFly, StartPerformance, PerformanceSuccess, UseChargeSkill,
    GetBossItem, UseBossItem, UseEasterEggItem, PokemonBallHitUnit, BubbleGunHitUnit, InsideEasterEggFishPool,
    OutsideEasterEggFishPool, KillChickenGod, StandOnBossHeadArea, HugWithAudience, BreakBossPart, PickedProp,
    PickedRubbish, MissionComplete, RemoveItemSkill,
};

// Knows the player's unit.
class PlayerManager : public Component {
public:
    static inline Ref<PlayerManager> instance;
    Event<PlayerEventType> PlayerEvent;
    static void TriggerPlayerEvent(PlayerEventType eventType) {
        if (instance) instance->PlayerEvent(eventType);
    }

    // On the object with the tag "Player"; absent without one.
    Ref<UnitBase> PlayerUnit();

    void OnCreate() override;

private:
    Ref<UnitBase> playerUnit;
};
