#include "ui/battlehud/PlayerHpBar.h"

#include "engine/ui/drawing/Image.h"

#include <algorithm>

REGISTER_COMPONENT(PlayerHpBar) {
    Field("real", &PlayerHpBar::RealHpSlider);
    Field("damage", &PlayerHpBar::DamageHpSlider);
    Field("recover", &PlayerHpBar::RecoverHpSlider);
    Field("damageSpeed", &PlayerHpBar::damageLerpSpeed);
    Field("recoverSpeed", &PlayerHpBar::recoverLerpSpeed);
}

void PlayerHpBar::OnStart() {
    for (const Ref<Image>& layer : {RealHpSlider, DamageHpSlider, RecoverHpSlider}) layer->SetFill(current);
}

void PlayerHpBar::SetValue(float value) {
    current = Clamp01(value);
    RealHpSlider->SetFill(current);
    RecoverHpSlider->SetFill(std::min(RecoverHpSlider->Fill(), current));
    timer = 0;
}

void PlayerHpBar::OnUpdate() {
    timer += Time::Delta();
    DamageHpSlider->SetFill(Lerp(DamageHpSlider->Fill(), current, timer * damageLerpSpeed * Time::Delta()));
    RecoverHpSlider->SetFill(
        Lerp(RecoverHpSlider->Fill(), current, timer * recoverLerpSpeed * Time::Delta()));
}
