// Skills with which a unit glows red for a moment and blows itself up.
#pragma once

#include "skills/automatic/AutoSkill.h"

// Beside an enemy that it faces.
class Skill_AutoBoom : public AutoSkill {
public:
    float boomRange = 2.2f;

    Skill_AutoBoom();
    bool CheckAutoStart() override;
    void OnStarting() override;
    void OnStartEffect() override;
    void OnEndding() override;
    void OnAffectingInterrupt() override;

private:
    Ref<EffectBase> chargeFx;
};

// Cast by the spider robot's AI; the damage is that of its hit box "Boom". Killing it doesn't stop the fuse.
class Skill_SpiderRoboteBoom : public PlainSkill {
public:
    Ref<SceneObject> boomEffect;   // a child that is off
    std::string warningAudioID, boomAudioID;

    Skill_SpiderRoboteBoom();
    void OnStarting() override;
    void OnStartEffect() override;
    void OnEndding() override;
    void OnAffectingInterrupt() override;

private:
    Ref<EffectBase> chargeFx;
};
