#pragma once

#include "engine/Component.h"

class Image;

// The player's hit points in three layers: what there is, behind it what was just lost, and in between what
// is being healed. The last two close up the faster the longer nothing happens.
class PlayerHpBar : public Component {
public:
    Ref<Image> RealHpSlider, DamageHpSlider, RecoverHpSlider;
    float damageLerpSpeed = 2, recoverLerpSpeed = 2;

    void SetValue(float value);   // 0 to 1

    void OnStart() override;
    void OnUpdate() override;

private:
    float current = 1;
    float timer = 0;   // scaled seconds since the last change
};
