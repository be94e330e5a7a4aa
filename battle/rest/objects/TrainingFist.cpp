#include "battle/rest/objects/TrainingFist.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "player/PlayerEventType.h"
#include "player/PlayerManager.h"
#include "ui/hud/FloatingText.h"
#include "ui/hud/FloatingTextCreater.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(TrainingFist) {
    Field("hint", &TrainingFist::hintObject);
    Field("niceColor", &TrainingFist::niceColor);
    Field("perfectColor", &TrainingFist::perfectColor);
    Field("chargeAudio", &TrainingFist::chargeAudio);
    Field("punchAudio", &TrainingFist::punchAudio);
}

void TrainingFist::OnCreate() {
    UnitBase::OnCreate();
    m_AttackActionController = object->GetBelow<AtkActionController>(Which::All);
    m_AttackActionController->SetIn(this);
    hintObject->SetActive(false);
}

void TrainingFist::OnStart() {
    UnitBase::OnStart();
    PlayerManager::instance->PlayerEvent.Add(this, &TrainingFist::OnPlayerEvent);
}

void TrainingFist::OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) {
    if (own->IsTrigger() && other->object->Tag() == "Player" && !punch) punch = StartRoutine(PunchProgress());
}

void TrainingFist::OnTriggerExit(Ref<Collider> own, Ref<Collider> other) {
    if (!own->IsTrigger() || other->object->Tag() != "Player" || !punch || m_IsReadyForPunch) return;
    Animator()->SetTrigger("Reset");
    StopRoutine(punch);
}

Routine TrainingFist::PunchProgress() {
    m_HasShowText = m_IsReadyForPunch = m_HasDamaged = false;
    Animator()->SetTrigger("Ready");
    Sound::Post(chargeAudio, object);
    co_await Seconds(0.85);
    m_IsReadyForPunch = true;
    hintObject->SetActive(true);
    co_await Seconds(0.1);
    Animator()->Play("Punch");
    m_AttackActionController->DoAtk("Punch");
    Sound::Post(punchAudio, object);
    co_await Seconds(0.1);
    hintObject->SetActive(false);
    if (!m_HasDamaged) Praise("Good!", niceColor);
    co_await Seconds(0.3);
}

void TrainingFist::OnPlayerEvent(PlayerEventType event, const std::any& damage, const std::any&) {
    if (!punch) return;
    if (event == PlayerEventType::UltimateDodge) Praise("Perfect!", perfectColor);
    const auto* blow = event == PlayerEventType::Damaged ? std::any_cast<UnitDamageInfo>(&damage) : nullptr;
    if (blow && blow->DamageSource && blow->DamageSource->GetOwner().Get() == this) m_HasDamaged = true;
}

void TrainingFist::Praise(const char* words, const Color& color) {
    if (std::exchange(m_HasShowText, true)) return;
    if (auto text = FloatingTextCreater::Create()) {
        text->SetTarget(PlayerManager::instance->PlayerUnit()->AttachPoints.Overhead, true);
        text->SetFontSize(40).SetColor(color).SetDistance(100).Show(words);
    }
}
