#include "bosses/e1/E1BossShieldPart.h"

#include "bosses/e1/E1BossController.h"
#include "engine/animation/Animator.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "ui/hud/FloatingTextCreater.h"

#include <utility>

REGISTER_COMPONENT(E1BossShieldPart) {
    Field("openEffect", &E1BossShieldPart::openEffect);
    Field("hitEffect", &E1BossShieldPart::hitEffect);
    Field("model", &E1BossShieldPart::shieldModel);
    Field("blockSound", &E1BossShieldPart::shieldAudio);
}

void E1BossShieldPart::OnCreate() {
    UnitPart::OnCreate();
    m_HitCollider = Get<BoxCollider>();
    m_HitParticles = hitEffect->GetAllBelow<ParticleSystem>(Which::All);
    SetIsDefending(false);
}

void E1BossShieldPart::OnStart() {
    UnitPart::OnStart();
    if (Core) m_E1BossController = Core->Get<E1BossController>();
}

bool E1BossShieldPart::canDefence() const {
    constexpr const char* Tag = "CanDefendState";
    if (!m_E1BossController) return false;
    const ::Animator& moves = *m_E1BossController->BaseAnimator;
    StateInfo coming = moves.Next();   // who is leaving his guard is busy already
    return moves.Current().HasTag(Tag) && (!coming || coming.HasTag(Tag));
}

void E1BossShieldPart::SetIsDefending(bool value) {
    m_HitCollider->SetEnabled(value);
    openEffect->SetActive(value && IsAlive());
    if (std::exchange(m_IsDefending, value) == value || !Core) return;
    Core->Animator()->SetBool("Defence", value);
    Core->InvincibleState.SetState(value);
    if (m_E1BossController) m_E1BossController->AIScript()->SetVariable("IsDefending", value);
}

bool E1BossShieldPart::OnBeingHit(const UnitDamageInfo& info) {
    if (IsAlive() && canDefence()) ShowBlock();
    return UnitPart::OnBeingHit(info);
}

void E1BossShieldPart::ShowBlock() {
    constexpr int FontSize = 50;
    hitEffect->SetActive(true);
    for (const Ref<ParticleSystem>& sparks : m_HitParticles) sparks->Restart();
    Sound::Post(shieldAudio, object);
    Ref<FloatingText> text = FloatingTextCreater::CreateWithRandomDirection(-30, 30);
    if (!text) return;
    text->SetFontSize(FontSize).SetColor(FloatingText::hasSuperArmorColor).SetTarget(object, true);
    text->SetIntegerTextType(FloatingText::TextType::Dodged).Show("0");
}

void E1BossShieldPart::DeadAction() {
    UnitPart::DeadAction();
    shieldModel->SetActive(false);
    if (m_IsDefending) SetIsDefending(false);
}
