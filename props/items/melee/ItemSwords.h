#pragma once

// The swords that bosses leave. Their blows are hit boxes of the player, in templates/player/item_rig.json.
#include "engine/Color.h"
#include "props/items/ItemSkillBase.h"

// Sends all flying swords that he has won at their boss; the key event of the pose throws them.
class Prop_AddFlySwordSkill : public ItemSkillBase {
public:
    Prop_AddFlySwordSkill() { SetTexts("飞剑"); }
    void OnStarting() override;
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;

private:
    Ref<UnitBase> boss;
};

// A blow from above and one from the side.
class Prop_AddHeavySwordSkill : public ItemSkillBase {
public:
    Prop_AddHeavySwordSkill();
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;
};

// Five lunges through a boss.
class Prop_AddLongSwordSkill : public ItemSkillBase {
public:
    Prop_AddLongSwordSkill();
    void OnStartEffect() override;

private:
    Routine Lunge(Ref<UnitBase> boss);

    Tween lunge;
};

// One very wide cut.
class LightSwordSkill : public ItemSkillBase {
public:
    LightSwordSkill();
    void OnStartEffect() override;
    void OnEndding() override;

protected:
    Color tint{0, 1, 1, 0.5f};
};

class LightSwordRedSkill : public LightSwordSkill {
public:
    LightSwordRedSkill();
};

// The same cut; afterwards it takes the place of his own sword for good, with more reach and more damage.
class Boss13SwordSkill : public ItemSkillBase {
public:
    float ColliderSizeMultiply = 1.5f;

    Boss13SwordSkill();
    void OnStartEffect() override;
    void OnEndding() override;

private:
    void SwitchSword();
};
