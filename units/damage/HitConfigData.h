#pragma once

#include <string>

// What strikes and what is struck decide together how a hit looks and sounds.
enum class AttackMaterial { None = 0, Metal = 1, Bullet = 2 };
enum class UnitMaterial { None = 0, Metal = 1, Meat = 2, Slime = 3 };

// A row of cfg_HitBehaviour: the names of effects and sound events.
struct HitConfigData {
    AttackMaterial AtkMaterial = AttackMaterial::None;
    ::UnitMaterial UnitMaterial = ::UnitMaterial::None;
    std::string NormHitEffName, CriticalEffName;
    std::string NormAudioName, CriticalAudioName;

    const std::string& GetEffectName(bool isCritical) const {
        return isCritical ? CriticalEffName : NormHitEffName;
    }
    const std::string& GetAudioName(bool isCritical) const {
        return isCritical ? CriticalAudioName : NormAudioName;
    }
};
