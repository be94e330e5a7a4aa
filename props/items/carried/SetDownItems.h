#pragma once

// Things that the player sets down before him.
#include "props/items/ItemSkillBase.h"

// Opens to a part of a sword that he lacks, or else to gold.
class PropChestSkill : public ItemSkillBase {
public:
    PropChestSkill();
    void OnStarting() override;
    void OnStartEffect() override;

private:
    static int ChooseSwordPart();   // -1: he has them all
    static void SpillGold(const Vec3& place);

    Ref<SceneObject> m_PropChestItem;
};

// He lifts it with both hands and brings it down.
class SlammedItemSkillBase : public ItemSkillBase {
public:
    void OnStartEffect() override;
};

class PropDrillSkill : public SlammedItemSkillBase {
public:
    PropDrillSkill();
    void OnEndding() override;
};

class PropFireworkSkill : public SlammedItemSkillBase {
public:
    PropFireworkSkill();
    void OnStartEffect() override;
};

// The smith's box, which bursts into gold and health.
class Boss1BreakBoxSkill : public SlammedItemSkillBase {
public:
    Boss1BreakBoxSkill();
    void OnStartEffect() override;
};

// The firework where it stands.
class PropFireworkItem : public Component {
public:
    Ref<SceneObject> fx;

    void OnCreate() override { StartRoutine(Burn()); }

private:
    Routine Burn();
};

// On the model of the box. Its children that have a body are the boards.
class Boss1BoxExplose : public Component {
public:
    int goldNum = 20;
    float exploseForce = 100, exploseRadius = 5;
    Ref<SceneObject> explosePosition, GoldPosition;
    Ref<SceneObject> GoldPrefab, HpPrefab;
    float RandomPowerPositionRadius = 0.1f;   // by which each piece of gold is off the one before

    void Explose();

private:
    Ref<SceneObject> ThrowOut(Ref<SceneObject> original);
};
