#pragma once

#include "units/bullets/Bullet_SingleTarget.h"

// Flies for a while, and then bursts into six bullets that go to all sides.
class Bullet_DelaySpread : public Bullet_SingleTarget {
public:
    float spreadDelay = 2;      // seconds
    std::string spreadBullet;   // a template of the bullet pool
    Ref<SceneObject> boomFX;

    void Init() override;
    void OnSetDefaultData() override;
    void UpdateBullet(float deltaTime) override;

private:
    void Spread();
};
