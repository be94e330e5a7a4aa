#pragma once

// The guns that are aimed over the shoulder. What they shoot is said by their units.
#include "props/items/weapons/BossPartShootItemSkillBase.h"

// The player and the gun turn with the point that the camera looks at.
class TpsBossPartItemSkillBase : public BossPartShootItemSkillBase {
public:
    TpsBossPartItemSkillBase() { CommentaryPropName = "Shoot"; }

    void OnStarting() override;
    void OnStartEffect() override;
    void OnUpdate() override;

protected:
    void SetGun(std::string model, Anchor heldAt, float endTime);

private:
    void LookOverShoulder();
    static void LookNormally(bool isCheered);
};

class GatlinSkill : public TpsBossPartItemSkillBase {
public:
    GatlinSkill();
};

class SinperSkill : public TpsBossPartItemSkillBase {
public:
    SinperSkill();
};

class BossCMissileSkill : public TpsBossPartItemSkillBase {
public:
    BossCMissileSkill();
};

class BossDEnergyGunSkill : public TpsBossPartItemSkillBase {
public:
    BossDEnergyGunSkill();
};

class Boss13LazerGunSkill : public TpsBossPartItemSkillBase {
public:
    Boss13LazerGunSkill();
};

class I1BossLaserGunSkill : public TpsBossPartItemSkillBase {
public:
    I1BossLaserGunSkill();
};

class EasterEggBubbleGunSkill : public TpsBossPartItemSkillBase {
public:
    EasterEggBubbleGunSkill();
};

class BossGShotSkill : public TpsBossPartItemSkillBase {
public:
    BossGShotSkill();

protected:
    std::string GetHoldAnimationStateName() const override { return "GatlinSkill"; }
};

// Each shot rocks the player and the camera.
class CannonSkill : public TpsBossPartItemSkillBase {
public:
    CannonSkill();
    void OnInit() override;
};

// Time goes on with the shot: marbles are to be watched rolling.
class Boss6LauncherSkill : public TpsBossPartItemSkillBase {
public:
    Boss6LauncherSkill();
    void OnStartEffect() override;
};
