/*
 * Makes a unit invincible for a limited time, while being an invincible unit itself that shows
 * each hit as a zero. Switching it on restarts the timer and shows the screen effect; when the
 * time is up, the object is destroyed. OnDisable undoes both the protection and the effect. The
 * target to follow and the unit to protect are set separately.
 */
#include "skills/units/ShieldItem.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/effects/ScreenEffectController.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(ShieldItem) {
    Field("model", &ShieldItem::shieldModel);
    Field("hitEffect", &ShieldItem::hitEffect);
    Field("time", &ShieldItem::lastTime);
    Field("rotateSpeed", &ShieldItem::rotateSpeed);
    Field("hitSound", &ShieldItem::hitShieldAudio);
}

void ShieldItem::OnStart() {
    UnitBase::OnStart();
    InvincibleState.SetState(true);
}

void ShieldItem::OnEnable() {
    m_Timer = 0;
    auto panel = UIManager::Instance()->GetUIForm<PlayerStatusPanel>();
    screenEffect = panel ? panel->propEffect : nullptr;
    if (screenEffect) screenEffect->Show();
}

void ShieldItem::OnDisable() {
    if (m_ProtectUnit) m_ProtectUnit->InvincibleState.SetState(false);
    // Forgotten so that the shield can take another unit when it is switched on again;
    // SetProtectUnit ignores calls while it has one.
    m_ProtectUnit = nullptr;
    if (screenEffect) screenEffect->Hide();
}

void ShieldItem::SetProtectUnit(Ref<UnitBase> unit) {
    if (m_ProtectUnit) return;
    m_ProtectUnit = unit;
    unit->InvincibleState.SetState(true);
}

void ShieldItem::OnUpdate() {
    UnitBase::OnUpdate();
    if (m_Target) {
        shieldModel->SetPosition(m_Target->Position());
        // The spin slows down evenly to a stop. With the defaults it starts at 200 * 6 = 1200
        // degrees a second and is at 600 after three seconds.
        shieldModel->RotateAround(m_Target->Position(), Up,
                                  rotateSpeed * Time::Delta() * (lastTime - m_Timer));
    }
    m_Timer += Time::Delta();
    if (Time::HasCome(m_Timer, lastTime)) object->Destroy();
}

bool ShieldItem::OnBeingHit(const UnitDamageInfo& info) {
    constexpr int FontSize = 50;
    EngineExtendAPI::ReActive(hitEffect);
    Sound::Post(hitShieldAudio, object);
    if (Ref<FloatingText> text = FloatingTextCreater::CreateWithRandomDirection(-30, 30)) {
        text->SetIntegerTextType(FloatingText::TextType::Dodged)
            .SetFontSize(FontSize)
            .SetColor(FloatingText::hasSuperArmorColor)
            .SetTarget(object, true)
            .Show("0");
    }
    // The base class still decides the result; the "0" is shown whatever the damage info says.
    return UnitBase::OnBeingHit(info);
}
