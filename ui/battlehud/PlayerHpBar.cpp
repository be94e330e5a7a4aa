#include "ui/battlehud/PlayerHpBar.h"

#include "engine/ui/drawing/Image.h"

#include <algorithm>

REGISTER_COMPONENT(PlayerHpBar) {
    Field("real", &PlayerHpBar::RealHp);
    Field("damage", &PlayerHpBar::DamageHp);
    Field("recover", &PlayerHpBar::RecoverHp);
    Field("damageSpeed", &PlayerHpBar::damageLerpSpeed);
    Field("recoverSpeed", &PlayerHpBar::recoverLerpSpeed);
}

void PlayerHpBar::OnStart() {
    for (const Ref<Image>& layer : {RealHp, DamageHp, RecoverHp}) layer->SetFill(current);
}

void PlayerHpBar::SetValue(float value) {
    current = Clamp01(value);
    RealHp->SetFill(current);
    RecoverHp->SetFill(std::min(RecoverHp->Fill(), current));
    timer = 0;
}

void PlayerHpBar::OnUpdate() {
    timer += Time::Delta();
    DamageHp->SetFill(Lerp(DamageHp->Fill(), current, timer * damageLerpSpeed * Time::Delta()));
    RecoverHp->SetFill(Lerp(RecoverHp->Fill(), current, timer * recoverLerpSpeed * Time::Delta()));
}
