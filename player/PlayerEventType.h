#pragma once

// What the player has done or met with. In brackets: what comes with it.
enum class PlayerEventType {
    Dead = 0,
    Damaged = 1,   // (UnitDamageInfo)
    StartJump = 2,
    JumpAttack = 3,
    GetGrounded = 4,
    RoteOneRound = 5,   // (bool: clockwise)
    AttackDamage = 6,   // (Ref<UnitBase>)
    AttackEnd = 7,
    RenaAttackDamage = 8,
    Dash = 9,
    DashWithDirection = 10,
    UltimateDodge = 11,
    HitFly = 12,             // (UnitDamageInfo)
    StartPerformance = 13,   // (FansDirection)
    PerformanceSuccess = 14,
    UseChargeSkill = 15,
    GetBossItem = 16,
    UseBossItem = 17,        // (int: the reward, std::string: its name)
    UseEasterEggItem = 18,   // (std::string)
    PokemonBallHitUnit = 19,
    BubbleGunHitUnit = 20,
    InsideEasterEggFishPool = 21,
    OutsideEasterEggFishPool = 22,
    KillChickenGod = 23,
    StandOnBossHeadArea = 24,
    HugWithAudience = 25,
    BreakBossPart = 26,   // (int: the reward, std::string: the part's name key)
    PickedProp = 27,      // (Ref<PickableProp>)
    PickedRubbish = 28,
    MissionComplete = 29,
    RemoveItemSkill = 30,
};
