#pragma once

// Hats. One that is worn takes the next blow for the player.
#include "props/items/ItemSkillBase.h"

class HatSkillBase : public ItemSkillBase {
public:
    void OnKeyEventHatOnHead();   // by the player's animation

    void OnStarting() override;
    void OnStartEffect() override;
    void OnEndding() override;

protected:
    void SetHat(const char* model, Anchor onHead, const char* timeKey);

    const char* pose = "Boss5HatSkill";
    float excitement = 20;   // when it is on

private:
    Anchor worn = nullptr;
    bool isOnHead = false;
    const char* timeScaleKey = "";
};

class J1BossHatSkill : public HatSkillBase {
public:
    J1BossHatSkill();
};

class Boss5HatBrownSkill : public HatSkillBase {
public:
    Boss5HatBrownSkill();
};

class Boss5HatGreenSkill : public HatSkillBase {
public:
    Boss5HatGreenSkill();
};

// The one that the audience throws, for a joke.
class EasterEggHatGreenSkill : public HatSkillBase {
public:
    EasterEggHatGreenSkill();
    void OnStartEffect() override;
};
