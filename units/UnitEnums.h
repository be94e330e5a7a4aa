#pragma once

#include <cstdint>

enum class UnitForce { Enemy = 0, Player = 1, Npc = 2, Victim = 3 };

enum class DamageType { Physical = 0, Magic = 1, Fixed = 2 };
enum class AtkType { WeaponAtk = 0, BulletAtk = 1, SkillAtk = 2, UnavoidableAtk = 3 };

// What kinds of effect a buff has; a set of flags.
enum class BuffFactor {
    None = 0,
    Invincible = 1,
    Slow = 4,
    SpdUp = 8,
    Stun = 16,
    HitDefUp = 32,
    AttributeUp = 64,
};
constexpr BuffFactor operator|(BuffFactor a, BuffFactor b) {
    return static_cast<BuffFactor>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr BuffFactor operator&(BuffFactor a, BuffFactor b) {
    return static_cast<BuffFactor>(static_cast<int>(a) & static_cast<int>(b));
}
constexpr BuffFactor operator~(BuffFactor a) { return static_cast<BuffFactor>(~static_cast<int>(a)); }
constexpr bool Overlap(BuffFactor a, BuffFactor b) { return (a & b) != BuffFactor::None; }

// What has changed in a unit's attributes; a set of flags.
enum class StatusChangeType {
    None = 0,
    Hp = 1,
    Mp = 2,
    HpMax = 4,
    MpMax = 8,
    HitDefend = 16,
    HitDefendMax = 32,
    MoveSpdMax = 64,
};
constexpr StatusChangeType operator|(StatusChangeType a, StatusChangeType b) {
    return static_cast<StatusChangeType>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(StatusChangeType set, StatusChangeType flag) {
    return (static_cast<int>(set) & static_cast<int>(flag)) != 0;
}
