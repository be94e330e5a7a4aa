#pragma once

// The four things that eight cubes of the cube boss may become. The cubes on the player's back glow in the colour
// of the one that he carries.
#include "props/items/weapons/ThrownWeapons.h"

enum class CubeType;

// The cubes unfold into a small copy of the boss, which does the rest by itself.
class CubePowerSkillBase : public ItemSkillBase {
public:
    void OnInit() override;
    void OnStarting() override;

protected:
    CubePowerSkillBase(const char* name, CubeType color, const char* trigger);

private:
    CubeType color;
    const char* trigger;   // of the copy's animator
};

class Prop_AddBossCubeSwordSkill : public CubePowerSkillBase {
public:
    Prop_AddBossCubeSwordSkill();
};

class Prop_AddBossCubeRecoverSkill : public CubePowerSkillBase {
public:
    Prop_AddBossCubeRecoverSkill();
};

class Prop_AddBossCubeLightBallGunSkill : public CubePowerSkillBase {
public:
    Prop_AddBossCubeLightBallGunSkill();
};

// This one unfolds where it is thrown.
class Prop_AddBossCubeExplodeSkill : public ThrowTypeBossPartItemSkillBase {
public:
    Prop_AddBossCubeExplodeSkill();
    void OnInit() override;
};

// On the prop that the cubes merge into: draws which of the four it gives.
class PropBossCubeSkill : public Component {
public:
    void OnCreate() override;
};
