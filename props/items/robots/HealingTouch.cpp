#include "props/items/robots/HealingTouch.h"

#include "engine/physics/Collider.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectFactory.h"

void HealingTouch::OnEnter(Ref<Collider> other) {
    if (other->Get<PlayerUnit>()) m_Timer = 0;
}

void HealingTouch::OnStay(Ref<Collider> other) {
    constexpr float Interval = 0.5f, Share = 0.1f;
    Ref<PlayerUnit> player = other->Get<PlayerUnit>();
    if (!player || player->IsDead()) return;
    if (m_Timer > Interval) {
        player->Heal(Share, true);
        if (Ref<EffectBase> effect = EffectFactory::CreateEffect("HpUp"))
            effect->SetToTarget(player->object, true);
        m_Timer = 0;
    }
    m_Timer += Time::StepLength;
}
