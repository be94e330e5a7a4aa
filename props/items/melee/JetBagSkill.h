#pragma once

#include "props/items/ItemSkillBase.h"

// A jet pack that rams the player into a boss. Where there is none, he steers it himself.
class JetBagSkill : public ItemSkillBase {
public:
    JetBagSkill();
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;
    void OnEndding() override;

private:
    void Dash();
    void OnRam(Ref<UnitBase> target, Vec3 hitPoint);
    void Crash();

    Ref<UnitBase> boss;
    bool hasCrashed = false;
};
