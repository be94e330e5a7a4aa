#include "arena/commentary/Commentator.h"

#include "engine/Random.h"
#include "engine/animation/Animator.h"

REGISTER_COMPONENT(Commentator) { Field("ways", &Commentator::SpeakAniNum); }

void Commentator::Speak(bool startSpeak) {
    Ref<Animator> animator = object->GetBelow<Animator>();   // none while it is hidden
    if (!animator) return;
    if (startSpeak) animator->SetFloat("SpeakIndex", static_cast<float>(Random::Range(0, SpeakAniNum)));
    animator->SetBool("Speaking", startSpeak);
}
