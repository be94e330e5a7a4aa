#pragma once

// Things that the player holds up for all to see.
#include "props/items/ItemSkillBase.h"

class HeldUpItemSkillBase : public ItemSkillBase {
public:
    void OnStartEffect() override;

protected:
    static constexpr Vec3 Upright{90, 0, 0};   // for a model that stands, in a hand that points at the sky

    void SetThing(const char* name, const char* description, const char* model, const char* timeKey);

    Vec3 anglesInHand{0};

private:
    const char* timeScaleKey = nullptr;   // none: the world goes on at its pace
};

// A fifth more attack for good, and a smell.
class PropFishEggFishSkill : public HeldUpItemSkillBase {
public:
    PropFishEggFishSkill();
    void OnStartEffect() override;
};

// Draws all gold in the arena to him.
class PropMagnetSkill : public HeldUpItemSkillBase {
public:
    PropMagnetSkill();
    void OnStartEffect() override;
    void OnEndding() override { DrawGold(); }

private:
    void DrawGold() const;
};

// The audience asks for something else.
class PropMissionBoardSkill : public HeldUpItemSkillBase {
public:
    PropMissionBoardSkill();
    void OnStartEffect() override;
};

// Two ad boards attack the boss.
class Prop_AddBossCommentaryDeskAntennaSkill : public HeldUpItemSkillBase {
public:
    Prop_AddBossCommentaryDeskAntennaSkill();
    void OnStartEffect() override;
};
